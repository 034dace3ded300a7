#include "game/windows/controls/tooltips/TextTooltip.h"

#include "engine/interface/SizeFitter.h"
#include "engine/storage/Utf8.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

// The widths of tooltips, in units of the canvas. Long texts get more room, so that they do not become high and narrow.
constexpr float NormalWidth = 360;
constexpr float SpecialWidth = 520;
constexpr size_t MinCharToChangeWidth = 75;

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

void TextTooltip::Show(std::string_view text, bool hasTags, const TooltipTriggerBase& trigger, double delay) {
  if (hasTags) {
    label->SetText(text);
  } else {
    label->SetPlainText(text);
  }
  sheet->SetMaxSize(engine::Horizontal,
                    engine::ReadLetters(text).size() < MinCharToChangeWidth ? NormalWidth : SpecialWidth);
  TooltipBase::Show(trigger, delay);
}

}  // namespace game
