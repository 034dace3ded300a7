#include "game/localization/TextWithIcon_Core.h"

#include <algorithm>

#include "game/localization/LanguageFonts.h"

namespace game {

namespace {

constexpr std::string_view NoBreakSpace = "\u00A0";

/// Keeps every icon on one line with the word before it, unless the text ties the icon to the next word.
std::string tieIcons(std::string text) {
  for (size_t tag = text.find(" <icon"); tag != text.npos; tag = text.find(" <icon", tag)) {
    const size_t end = std::min(text.find('>', tag), text.size() - 1);
    const bool belongsToNext = std::string_view(text).substr(end + 1).starts_with(NoBreakSpace);
    if (!belongsToNext && (tag == 0 || text[tag - 1] != ' ')) text.replace(tag, 1, NoBreakSpace);
    ++tag;
  }
  return text;
}

}  // namespace

void TextWithIcon_Core::OnCreated() {
  Label::OnCreated();
  GetScene().Service<LanguageFonts>();
  if (textWithIcons.empty()) textWithIcons = Text();
}

void TextWithIcon_Core::SetText(std::string_view text) {
  textWithIcons = text;
  refresh();
}

void TextWithIcon_Core::ForbidIconAtStartOfLine(bool forbid) {
  forbidIconAtStartOfLine = forbid;
  refresh();
}

std::vector<engine::Rect> TextWithIcon_Core::GetIconTransforms() {
  std::vector<engine::Rect> areas;
  for (const auto& box : Layout().Boxes()) areas.push_back(box.Area);
  return areas;
}

void TextWithIcon_Core::SetIconColor(int iconIndex, const glm::vec4& color) {
  const auto count = static_cast<int>(Layout().Boxes().size());
  if (iconIndex >= 0 && iconIndex < count) TintBox(static_cast<size_t>(iconIndex), color);
}

void TextWithIcon_Core::refresh() {
  Label::SetText(forbidIconAtStartOfLine ? tieIcons(textWithIcons) : textWithIcons);
}

}  // namespace game
