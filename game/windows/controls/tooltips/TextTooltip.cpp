#include "game/windows/controls/tooltips/TextTooltip.h"

#include <algorithm>

#include "engine/interface/SizeFitter.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

// The widths of tooltips, in units of the canvas. Long texts get more room, so that they do not become high and narrow.
constexpr float NormalWidth = 360;
constexpr float SpecialWidth = 520;
constexpr int MinCharToChangeWidth = 75;

/// Counts the characters of a text in UTF-8.
int countLetters(std::string_view text) {
  return static_cast<int>(std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

}  // namespace

VerticalLayoutGroupMaxSize_core& AddTooltipSheet(engine::Node& tooltip) {
  auto& background = tooltip.Add<engine::PictureView>();
  background.SetPicture("panel");
  background.SetBorderScale(0.6f);
  background.SetTakesHits(false);
  auto& sheet = tooltip.Add<VerticalLayoutGroupMaxSize_core>();
  sheet.SetPadding({.Left = 20, .Right = 20, .Top = 12, .Bottom = 14});
  auto& fitter = tooltip.Add<engine::SizeFitter>();
  fitter.Set(engine::Horizontal, engine::SizeFitter::Fit::Preferred);
  fitter.Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);
  return sheet;
}

void TextTooltip::build(engine::Node& node) {
  auto& tooltip = node.Add<TextTooltip>();
  tooltip.sheet = AddTooltipSheet(node);
  tooltip.label = look::AddText(node, "Text", "", look::SmallTextSize);
}

void TextTooltip::Show(std::string_view text, bool hasTags, const glm::vec2& position, const glm::vec2& transformPivot,
                       engine::Node& parentObjectTransform, double delay) {
  if (hasTags) {
    label->SetText(text);
  } else {
    label->SetPlainText(text);
  }
  sheet->SetMaxSize(engine::Horizontal, countLetters(text) < MinCharToChangeWidth ? NormalWidth : SpecialWidth);
  TooltipBase::Show(position, transformPivot, parentObjectTransform, delay);
}

}  // namespace game
