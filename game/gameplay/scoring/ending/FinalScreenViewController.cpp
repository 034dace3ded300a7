#include "game/gameplay/scoring/ending/FinalScreenViewController.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/gameplay/scoring/ending/BannerViewController.h"
#include "game/gameplay/scoring/ending/LaurelsAndCounter.h"
#include "game/rules/model/GameModel.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Controls.h"
#include "game/windows/manager/BaseMinimizedView.h"
#include "game/windows/screen/AdjustToScreen.h"
#include "game/windows/screen/StretchToScreenEdge.h"

namespace game {

namespace {

constexpr double BannerDelay = 0.4;
constexpr float BannerSpacing = 18;
/// The canvas that the podium is made for.
constexpr float PodiumHeight = 740;
constexpr int32_t StepsOfPodium = 3;

bool isLocalHuman(const PlayerScoringData& player) {
  return GameplayHelper::Instance()->IsPlayerLocalAndHuman(player.PlayerID);
}

auto findViewer(const std::vector<ScoredSide>& ranking) {
  const int32_t viewer = GameplayHelper::Instance()->GetLastLocalAndHuman();
  return std::ranges::find_if(ranking, [&](const ScoredSide& side) { return side.Has(viewer); });
}

}  // namespace

std::vector<ScoredSide> SidesOnPodium(const GameModel& model) {
  auto ranking = RankSides(model);
  if (IsTeamPlay(model)) return ranking;
  const auto humans =
      std::ranges::count_if(ranking, [](const ScoredSide& side) { return isLocalHuman(side.Players.front()); });
  if (humans != 1) return ranking;
  const auto viewer = findViewer(ranking);
  if (viewer != ranking.end() && viewer->Place > StepsOfPodium) return {*viewer};
  if (ranking.size() > StepsOfPodium) ranking.resize(StepsOfPodium);
  return ranking;
}

void FinalScreenViewController::OnCreated() {
  IFinalScreenViewController::OnCreated();
  Listen(Background->Clicked, [this] { celebration.IsRunning() ? showPodium() : OnFinalScreenClicked(); });
}

void FinalScreenViewController::Open(bool animating) {
  IFinalScreenViewController::Open(animating);
  StartRoutine(celebrate(), celebration);
}

engine::Routine FinalScreenViewController::celebrate() {
  const auto* model = GameModel::Instance();
  if (!model || !GameplayHelper::Instance()) co_return;
  Stage->SetActive(false);
  Laurels->GetNode().SetActive(true);
  const auto ranking = RankSides(*model);
  if (const auto viewer = findViewer(ranking); viewer != ranking.end()) {
    auto laurels = Laurels->Celebrate(viewer->Points, viewer->Place);
    co_await laurels;
  }
  showPodium();
}

void FinalScreenViewController::showPodium() {
  celebration.Stop();
  Laurels->GetNode().SetActive(false);
  for (engine::Node* banner : Podium->Children()) banner->DestroyNow();
  Stage->SetActive(true);
  const bool usesGamepad = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
  ClickHint->SetText(LocalizationHelper::GetClickAnywhereTooltip(usesGamepad));
  const auto sides = SidesOnPodium(*GameModel::Instance());
  podiumWidth = BannerSpacing;
  for (size_t i = 0; i < sides.size(); ++i) {
    podiumWidth += BannerWidth(sides[i]) + BannerSpacing;
    AddBanner(*Podium, *GameModel::Instance(), sides[i]).Enter(static_cast<double>(i) * BannerDelay);
  }
  FitPodium();
  // The winner stands in the middle.
  if (sides.size() == StepsOfPodium) Podium->Child(0).SetIndex(1);

  auto& sounds = FxSingleton_core::Instance();
  sounds.PlayFx("SOUND_FINAL_SCREEN");
  const auto ranking = RankSides(*GameModel::Instance());
  if (std::ranges::any_of(ranking.front().Players, isLocalHuman)) sounds.PlayFx("SOUND_FINAL_SCREEN_IF_YOU_WIN");
}

void FinalScreenViewController::FitPodium() {
  const auto* canvas = GetNode().FindAbove<MainCanvasManager>();
  if (!canvas || podiumWidth == 0) return;
  const glm::vec2 room = canvas->ReferenceResolution();
  engine::Rectangle::Of(*Podium).SetWidth(podiumWidth);
  Podium->GetTransform().SetLocalScale(glm::vec3(std::min(room.y / PodiumHeight, room.x / podiumWidth)));
}

void FinalScreenViewController::onControllerButtonDown(ActionType buttonType, int /*controllerId*/) {
  if (buttonType != ActionType::Confirm) return;
  celebration.IsRunning() ? showPodium() : OnConfirmClicked();
}

void AddFinalScreen(engine::Node& parent) {
  engine::Node& node = look::AddLayer(parent, "FinalScreen");
  node.SetActive(false);
  auto& view = node.Add<BaseMinimizedView>();
  engine::Node& overlay = look::AddLayer(node, "Overlay");
  view.Overlay = overlay.Add<engine::ElementGroup>();
  auto& window = node.Add<FinalScreenViewController>();

  auto& shade = look::AddSurface(overlay, "Background", look::Shade);
  shade.GetNode().Add<StretchToScreenEdge>();
  auto& background = shade.GetNode().Add<engine::Button>();
  background.SetTransition(engine::Control::Transition::None);
  window.Background = background;

  window.Laurels = AddLaurelsAndCounter(overlay);
  engine::Node& stage = look::AddLayer(overlay, "Stage");
  window.Stage = stage;
  engine::Node& podium = look::AddRow(stage, "Podium", BannerSpacing, {0, 0, 20, 120});
  podium.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0});
  engine::Rectangle::Of(podium).SetPivot({0.5f, 0});
  engine::Rectangle::Of(podium).SetAnchors({0.5f, 0}, {0.5f, 1});
  podium.Add<AdjustToScreen>().Adjust = [&window](const glm::vec2&, bool) { window.FitPodium(); };
  window.Podium = podium;
  auto& hint = look::AddText(stage, "Hint");
  hint.SetColor(look::Parchment);
  hint.GetRectangle().SetAnchors({0, 0}, {1, 0});
  hint.GetRectangle().SetSizeDelta({0, 50});
  hint.GetRectangle().SetAnchoredPosition({0, 60});
  window.ClickHint = hint;
}

}  // namespace game
