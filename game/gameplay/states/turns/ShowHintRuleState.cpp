#include "game/gameplay/states/turns/ShowHintRuleState.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IHintRulesWindowController.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/timeline/HintRuleSystem.h"

namespace game {

namespace {

using Preferences = GlobalPrefsExtensions;

struct Hint {
  HintContent Content;
  bool (*Applies)(const ReadableGame& model);
  /// None for the map, where each one has its own.
  Setting<bool> Preferences::*Skip;
};

constexpr Hint Hints[] = {
    {HintContent::Map,
     [](const ReadableGame& model) {
       return model.MapName() == MapName::Aegyptus || GameplayHelper(model).CurrentMapHasRulesModification();
     },
     nullptr},
    {HintContent::Salt,
     [](const ReadableGame& model) { return model.GetRules().ruleVariantSaltGood == RuleVariantSaltGood::Enabled; },
     &Preferences::SkipSaltHintNextTime},
    {HintContent::ForumTiles,
     [](const ReadableGame& model) {
       return model.GetRules().ruleVariantForumTabelum == RuleVariantForumTabelum::Enabled;
     },
     &Preferences::SkipForumTilesHintNextTime},
    {HintContent::FishMarketCaostal,
     [](const ReadableGame& model) {
       return model.GetRules().ruleVariantFishMarket == RuleVariantFishMarket::EnabledCaostal;
     },
     &Preferences::SkipFishMarketHintNextTime},
    {HintContent::FishMarketMountainside,
     [](const ReadableGame& model) {
       return model.GetRules().ruleVariantFishMarket == RuleVariantFishMarket::EnabledMountainside;
     },
     &Preferences::SkipFishMarketHintNextTime},
    {HintContent::TeamPlay,
     [](const ReadableGame& model) { return model.GetRules().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled; },
     &Preferences::SkipTeamPlayHintNextTime},
    {HintContent::VenusSolo,
     [](const ReadableGame& model) {
       return model.GetRules().ruleVariantVenusDeck == RuleVariantVenusDeck::Enabled &&
              model.GetRules().ruleVariantTeamPlay != RuleVariantTeamPlay::Enabled;
     },
     &Preferences::SkipVenusSoloHintNextTime},
};

bool isSkipped(const Hint& hint, const ReadableGame& model) {
  return hint.Skip ? (Preferences::Instance().*hint.Skip).Get() : Preferences::SkipThisMapHintNextTime(model.MapName());
}

void skipNextTime(HintContent content, const ReadableGame& model) {
  const auto hint = std::ranges::find(Hints, content, &Hint::Content);
  if (hint == std::end(Hints)) return;
  if (hint->Skip) {
    (Preferences::Instance().*hint->Skip).Set(true);
  } else {
    Preferences::SetSkipMapHintNextTime(model.MapName(), true);
  }
}

}  // namespace

/// Of several people at one device, the first reads for all.
std::vector<HintContent> ShowHintRuleState::unread() const {
  const ReadableGame& model = gameModel();
  std::vector<HintContent> contents;
  if (model.GameNetworkMode() == GameNetworkMode::Local &&
      model.GetSystem<HintRuleSystem>().HasAnyHumanPlayerHadShowHintActionAdded()) {
    return contents;
  }
  for (const Hint& hint : Hints) {
    if (hint.Applies(model) && !seen.contains(hint.Content) && !isSkipped(hint, model))
      contents.push_back(hint.Content);
  }
  return contents;
}

bool ShowHintRuleState::RefreshState() {
  const auto contents = unread();
  if (contents.empty()) {
    finish(true);
    return true;
  }
  auto& window = viewControllersManager().Get<IHintRulesWindowController>();
  window.CurrentHintContent = contents.front();
  window.PageNumber = seen.size() + 1;
  window.PageCount = seen.size() + contents.size();
  window.Refresh();
  window.RequestOpening();
  viewControllersManager().SwitchSelectableController().SelectWindow();
  return true;
}

void ShowHintRuleState::OnConfirmButtonClicked() {
  auto& window = viewControllersManager().Get<IHintRulesWindowController>();
  if (window.SkipHintNextTime()) skipNextTime(window.CurrentHintContent, gameModel());
  seen.insert(window.CurrentHintContent);
  if (unread().empty()) return finish(false);
  window.RequestMinimising();
  RefreshState();
}

void ShowHintRuleState::finish(bool automatic) {
  const int32_t player = helper().GetLocalPlayerId();
  const auto status = makeMove(ShowHintRuleA(), player, {.Automatic = automatic});
  if (status == ActionStatus::OK) return decideNextState();
  DebugLogger_core::LogError(fmt::format("The hints cannot be left: {}", NameOf(status)));
}

ViewController* ShowHintRuleState::WhichViewControllerShouldBeActiveNow() {
  const int32_t player = helper().GetLocalPlayerId();
  const bool isReading = gameModel().Expects<ShowHintRuleE>(player);
  return isReading ? viewControllersManager().Find<IHintRulesWindowController>() : nullptr;
}

void ShowHintRuleState::onExit() {
  viewControllersManager().Get<IHintRulesWindowController>().RequestClosing();
}

}  // namespace game
