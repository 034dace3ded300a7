#include "game/gameplay/scoring/ending/FinalScreenViewController.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/gameplay/scoring/ending/BannerViewController.h"
#include "game/gameplay/scoring/ending/LaurelsAndCounter.h"
#include "game/rules/model/GameModel.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentUI.h"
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

constexpr float VerdictSize = 68;

/// From above the screen.
engine::ParticleSettings fallingLeaves() {
  return {.Picture = "laurel_leaf",
          .PerSecond = 16,
          .Seconds = 20,
          .Lifetime = {5, 8},
          .Speed = {110, 190},
          .Direction = {250, 290},
          .Area = {1900, 0},
          .Pull = {0, -12},
          .Size = {44, 36},
          .Spin = {-160, 160},
          .FirstColor = scoring::ColorOfPlace(1),
          .LastColor = glm::vec4(glm::vec3(scoring::ColorOfPlace(1)), 0)};
}

bool isLocalHuman(const PlayerScoringData& player) {
  return GameplayHelper::Instance()->IsPlayerLocalAndHuman(player.PlayerID);
}

auto findViewer(const std::vector<ScoredSide>& ranking) {
  const int32_t viewer = GameplayHelper::Instance()->GetLastLocalAndHumanOrReplayRequester();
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
  const bool usesFingers = GetScene().Service<engine::Input>().UsesFingers();
  ClickHint->SetText(LocalizationHelper::GetClickAnywhereTooltip(usesGamepad, usesFingers));
  const auto sides = SidesOnPodium(*GameModel::Instance());
  podiumWidth = BannerSpacing;
  for (size_t i = 0; i < sides.size(); ++i) {
    podiumWidth += BannerWidth(sides[i]) + BannerSpacing;
    AddBanner(*Podium, *GameModel::Instance(), sides[i]).Enter(static_cast<double>(i) * BannerDelay);
  }
  FitPodium();
  // The winner stands in the middle.
  if (sides.size() == StepsOfPodium) Podium->Child(0).SetIndex(1);

  const auto ranking = RankSides(*GameModel::Instance());
  const bool isVictory = std::ranges::any_of(ranking.front().Players, isLocalHuman);
  showVerdict(ranking.front(), isVictory);
  auto& sounds = FxSingleton_core::Instance();
  sounds.PlayFx("SOUND_FINAL_SCREEN");
  if (isVictory) sounds.PlayFx("SOUND_FINAL_SCREEN_IF_YOU_WIN");
}

/// Who plays alone needs no name.
void FinalScreenViewController::showVerdict(const ScoredSide& winner, bool isVictory) {
  std::string text = LanguageManager::GetLocalized("LKey_Victory");
  if (!isVictory || GameplayHelper::Instance()->IsLocalMultiplayerGame()) {
    std::string names;
    for (const auto& player : winner.Players) {
      names += (names.empty() ? "" : " & ") + Summarise(*GameModel::Instance(), player.PlayerID).Name;
    }
    text = LocalizationHelper::GetLocalizedStringWithFormatParams("LKey_VictoryOf", {WithoutTags(names)});
  }
  Verdict->SetText(text);
  engine::MoveFrom(engine::AlphaOf(*Verdict), 0, 1, {.Duration = 0.6, .Delay = BannerDelay});
  engine::MoveFrom(engine::LocalScale(Verdict->GetNode()), glm::vec3(1.6f), glm::vec3(1),
                   {.Duration = 0.6, .Delay = BannerDelay, .Curve = engine::Ease::OutBack});
  Leaves->GetNode().SetActive(isVictory);
  Leaves->Emitter.Restart();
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
  // Holds the selection of a gamepad, so that Confirm, which the window itself hears, presses nothing behind it.
  auto& selectable = shade.GetNode().Add<SelectableComponentUI>();
  selectable.CanBeClicked = selectable.HoverEventEnabled = selectable.PlaySoundOnEnter = false;
  window.DefaultSelectable = selectable;

  window.Laurels = AddLaurelsAndCounter(overlay);
  engine::Node& stage = look::AddLayer(overlay, "Stage");
  // A click anywhere leads on.
  stage.Add<engine::ElementGroup>().SetBlocksHits(false);
  window.Stage = stage;
  auto& leaves = look::AddBox(stage, "Leaves").GetNode().Add<engine::ParticleView>();
  leaves.GetRectangle().SetAnchors({0.5f, 1}, {0.5f, 1});
  leaves.GetRectangle().SetAnchoredPosition({0, 40});
  leaves.Emitter = engine::Particles(fallingLeaves());
  window.Leaves = leaves;
  auto& verdict = look::AddTitle(stage, "Verdict");
  verdict.SetColor(scoring::ColorOfPlace(1));
  verdict.GetRectangle().SetAnchors({0, 1}, {1, 1});
  verdict.GetRectangle().SetSizeDelta({-60, 96});
  verdict.GetRectangle().SetAnchoredPosition({0, -76});
  verdict.Restyle([](engine::TextStyle& style) {
    style.Size = style.LargestSize = VerdictSize;
    style.SmallestSize = VerdictSize / 2;
  });
  window.Verdict = verdict;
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
  hint.GetRectangle().SetAnchoredPosition({0, 90});
  window.ClickHint = hint;
}

}  // namespace game
