#pragma once

#include <vector>

#include "engine/interface/Graphic.h"

namespace game {

/// A row of dots, one for each page. The dot of the current page is brighter.
class PageIndicator : public engine::Element {
public:
  /// Builds one dot.
  engine::Builder BuildDot;
  float Spacing = 0;
  glm::vec4 ActivePageIconColor{1};
  glm::vec4 InactivePageIconColor{1, 1, 1, 0.6f};

  /// Sets the number of dots. A count below 1 is taken as 1.
  void SetNumberOfPages(int count);
  int NumberOfPages() const { return static_cast<int>(dots.size()); }
  int ActivePageId() const { return active; }
  void SetActivePageId(int page);

protected:
  void OnCreated() override;

private:
  void arrange();

  std::vector<engine::Ref<engine::Graphic>> dots;
  int active = 0;
};

}  // namespace game
