#include "game/gameplay/goods/trade/TradeWindowSextusDescription.h"

#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/goods/trade/TradeTexts.h"
#include "game/services/texts/FillText.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// The smallest font size, on phones.
constexpr float SmallestText = 12;
constexpr double ScaleTime = 1;
constexpr float WarningScale = 1.06f;
constexpr double WarningTime = 3;
constexpr glm::vec4 DefaultColor = look::Ink;

}  // namespace

void TradeWindowSextusDescription::Refresh(int32_t expectedActions, int32_t allActions) {
  const std::string all = std::to_string(allActions);
  Description->SetText(Translate("LKey_Sextus_window", {all}));
  ActionsLeft->SetText(TradesLeftText(expectedActions, allActions));
  if (expectedActions != 0) ReturnWarningToNormal();
}

void TradeWindowSextusDescription::ShowAfterConfirmText() {
  engine::Move(engine::AlphaOf(*AfterConfirm), 1, {.Duration = ScaleTime});
}

void TradeWindowSextusDescription::HideAfterConfirmText() {
  engine::Move(engine::AlphaOf(*AfterConfirm), 0, {.Duration = ScaleTime});
}

void TradeWindowSextusDescription::AnimateWarning() {
  engine::StopMotionsBelow(ActionsLeft->GetNode());
  auto scale = engine::LocalScale(ActionsLeft->GetNode());
  auto pulse = engine::Sequence(*ActionsLeft);
  pulse.Append(engine::Move(scale, glm::vec3(WarningScale), {.Duration = ScaleTime / 2}));
  pulse.Append(engine::Move(scale, glm::vec3(1), {.Duration = ScaleTime / 2}));
  engine::Move(engine::ColorOf(*ActionsLeft), look::Loss, {.Duration = ScaleTime}).SetCompletion([text = ActionsLeft] {
    engine::Move(engine::ColorOf(*text), DefaultColor, {.Duration = ScaleTime, .Delay = WarningTime});
  });
}

void TradeWindowSextusDescription::ReturnWarningToNormal() {
  engine::StopMotionsBelow(ActionsLeft->GetNode());
  engine::Move(engine::LocalScale(ActionsLeft->GetNode()), glm::vec3(1), {.Duration = ScaleTime / 2});
  engine::Move(engine::ColorOf(*ActionsLeft), DefaultColor, {.Duration = ScaleTime});
}

TradeWindowSextusDescription& AddSextusDescription(engine::Node& parent) {
  engine::Node& row = look::AddRow(parent, "Sextus", 14);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  auto& description = row.Add<TradeWindowSextusDescription>();
  description.Description = look::AddText(row, "Description", "", look::SmallTextSize);
  auto& left = look::AddText(row, "Left", "", look::SmallTextSize);
  left.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  description.ActionsLeft = left;
  auto& after = look::AddText(row, "After", "LKey_Sextus_afterconfirm", look::SmallTextSize);
  after.SetAlpha(0);
  description.AfterConfirm = after;
  for (const auto& text : {description.Description, description.ActionsLeft, description.AfterConfirm}) {
    text->Restyle([](engine::TextStyle& style) {
      style.LargestSize = style.Size;
      style.SmallestSize = SmallestText;
    });
  }
  return description;
}

}  // namespace game
