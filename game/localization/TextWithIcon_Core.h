#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/interface/Label.h"

namespace game {

/// A label for texts of the game. The tag <icon=name> shows a picture within the line, <prefab=name> a small template.
class TextWithIcon_Core : public engine::Label {
public:
  /// The text as it was set, with its tags.
  const std::string& GetText() const { return textWithIcons; }
  void SetText(std::string_view text);

  /// Sets whether icons are kept on one line with the word before them. An icon that a no-break space ties to the word
  /// after it stays with that word.
  void ForbidIconAtStartOfLine(bool forbid);

  /// The areas of the icons and templates, in their order.
  std::vector<engine::Rect> GetIconTransforms();
  /// Sets the colour of the icon with this index. An invalid index is ignored.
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
