#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/interface/Label.h"

namespace game {

/// A label for texts of the game: <icon=name> is a picture in the line, <prefab=name> a small template.
class TextWithIcon_Core : public engine::Label {
public:
  /// The text as it was given.
  const std::string& GetText() const { return textWithIcons; }
  void SetText(std::string_view text);

  /// An icon takes the word before it along into the next line, unless a no-break space ties it to the one behind it.
  void ForbidIconAtStartOfLine(bool forbid);

  /// Where the pictures and templates are, in their order.
  std::vector<engine::Rect> GetIconTransforms();
  /// Ignores a place that no picture has.
  void SetIconColor(int iconIndex, const glm::vec4& color);
  void ResetAllColors() { ResetBoxTints(); }

protected:
  void OnCreated() override;

private:
  void refresh();

  std::string textWithIcons;
  bool forbidIconAtStartOfLine = false;
};

using TextWithIcon = TextWithIcon_Core;

}  // namespace game
