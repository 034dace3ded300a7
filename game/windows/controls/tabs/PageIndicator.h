#pragma once

#include <vector>

#include "engine/interface/Graphic.h"

namespace game {

/// A dot for each page, the one of the current page brighter.
class PageIndicator : public engine::Element {
public:
  /// Makes one dot.
  engine::Builder BuildDot;
  float Spacing = 0;
  glm::vec4 ActivePageIconColor{1};
  glm::vec4 InactivePageIconColor{1, 1, 1, 0.6f};

  /// There is always one.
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
