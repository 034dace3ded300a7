#include "game/gameplay/scoring/ending/FinalScreenViewController.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/interface/SameTextSize.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/gameplay/scoring/ending/ScoreColumn.h"
#include "game/gameplay/scoring/points/ScoreDetails.h"
#include "game/rules/cards/PointSources.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/LanguageManager.h"
#include "game/shell/menu/HarbourView.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"
#include "game/windows/manager/BaseMinimizedView.h"
#include "game/windows/screen/AdjustToScreen.h"
#include "game/windows/screen/StretchToScreenEdge.h"

namespace game {

namespace {

/// Seconds for each god, and seconds in which his points are added to the columns.
constexpr double StepTime = 1.5;
constexpr double GrowTime = 0.9;
constexpr float Margin = 30;

// Sizes of the texts above the columns.
constexpr float HeadlineRoom = 8;
constexpr float HeadlineHeight = 54;
constexpr float HeadlineSize = 48;
constexpr float ExplanationHeight = 32;
constexpr float WordsHeight = HeadlineRoom + HeadlineHeight + ExplanationHeight;
constexpr float GodSize = 54;
constexpr float ReasonSize = 26;
constexpr size_t MostReasons = 4;
/// The colour of the veil over the painting, which makes the columns stand out.
constexpr glm::vec4 Veil = ColorExtender::FromBytes(250, 236, 205, 70);

/// Leaves that fall from the upper edge of the screen.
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

/// The headline about the winner. His name is left out if he has no partner and is the only player at this device.
std::string verdictOn(const GameplayHelper& helper, const ScoredSide& winner, bool isVictory) {
  if (isVictory && winner.Players.size() == 1 && !helper.IsLocalMultiplayerGame()) {
    return LanguageManager::GetLocalized("LKey_Victory");
  }
  return scoring::DescribeVictory(helper.Game(), winner);
}

}  // namespace

void FinalScreenViewController::OnCreated() {
  IFinalScreenViewController::OnCreated();
  Listen(Background->Clicked, [this] {
    if (celebration.IsRunning()) {
      finish();
    } else {
      OnFinalScreenClicked();
    }
  });
}

void FinalScreenViewController::Open(bool animating) {
  IFinalScreenViewController::Open(animating);
  build();
  StartRoutine(celebrate(), celebration);
}

/// Builds the columns in the order of the player numbers, which doesn't reveal the winner.
void FinalScreenViewController::build() {
  const auto& model = GameOf(*this);
  auto sides = RankSides(model);
  const auto most = static_cast<float>(std::max(1, sides.front().Points));
  std::ranges::sort(sides, {}, [](const ScoredSide& side) { return side.Players.front().PlayerID; });
  sources.clear();
  for (const auto& source : PointSourcesAsCounted()) {
    if (std::ranges::any_of(sides, [&](const ScoredSide& side) { return PointsOf(side, source.Type) > 0; }))
      sources.push_back(source.Type);
  }

  for (engine::Node* column : Podium->Children()) column->DestroyNow();
  columns.clear();
  podiumWidth = 2 * Margin;
  for (const auto& side : sides) {
    podiumWidth += WidthOfColumn(side);
    auto& column = AddScoreColumn(*Podium, model, side, sources);
    column.PointHeight = HighestShaft / most;
    column.Grow(0, 0);
    columns.emplace_back(column);
  }
  FitPodium();
  Reasons->SetActive(false);
  Leaves->GetNode().SetActive(false);
  const bool usesGamepad = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
  const bool usesFingers = GetScene().Service<engine::Input>().UsesFingers();
  ClickHint->SetText(LocalizationHelper::GetClickAnywhereTooltip(usesGamepad, usesFingers));
}

engine::Routine FinalScreenViewController::celebrate() {
  for (size_t step = 0; step < sources.size(); ++step) {
    announce(sources[step]);
    for (const auto& column : columns) column->Grow(step + 1, GrowTime);
    FxSingleton_core::Instance().PlayFx("SOUND_SCORE_COUNTER");
    auto wait = engine::Seconds(StepTime);
    co_await wait;
  }
  finish();
}

void FinalScreenViewController::announce(ScoringType source) {
  const auto& model = GameOf(*this);
  God->GetNode().SetActive(true);
  God->SetPicture(SpritesManager::GetIconForScoringTypeSmall(source, IsTeamPlay(model)));
  Headline->SetText(LocalizationHelper::GetLocalizedGroupScoringName(source));
  std::string rule = DescriptionOf(model, source);
  std::ranges::replace(rule, '\n', ' ');
  Explanation->SetText(rule);
  for (engine::Graphic* part : {static_cast<engine::Graphic*>(God.Get()), static_cast<engine::Graphic*>(Headline.Get()),
                                static_cast<engine::Graphic*>(Explanation.Get())}) {
    engine::MoveFrom(engine::AlphaOf(*part), 0, 1, {.Duration = 0.3});
  }
}

void FinalScreenViewController::finish() {
  celebration.Stop();
  hasNamedWinner = true;
  const auto ranking = RankSides(GameOf(*this));
  for (const auto& column : columns) column->Grow(sources.size(), 0);
  const auto winner = std::ranges::find_if(columns, [&](const auto& column) { return column->IsOf(ranking.front()); });
  if (winner != columns.end()) (*winner)->Crown();
  showVerdict(ranking);
  GetNode().FindAbove<ViewControllersManager>()->PlayersPanelController().AnimateScoreCounter();
}

void FinalScreenViewController::showVerdict(const std::vector<ScoredSide>& ranking) {
  const auto& winner = ranking.front();
  const auto& helper = HelperOf(*this);
  const bool isVictory = std::ranges::any_of(
      winner.Players, [&](const PlayerScoringData& player) { return helper.IsPlayerLocalAndHuman(player.PlayerID); });
  God->GetNode().SetActive(false);
  Headline->SetText(verdictOn(helper, winner, isVictory));
  engine::MoveFrom(engine::AlphaOf(*Headline), 0, 1, {.Duration = 0.4});
  engine::MoveFrom(engine::LocalScale(Headline->GetNode()), glm::vec3(1.5f), glm::vec3(1),
                   {.Duration = 0.6, .Curve = engine::Ease::OutBack});
  Explanation->SetText("");
  if (ranking.size() > 1) {
    const int32_t viewerId = helper.GetLastLocalAndHumanOrReplayRequester();
    const auto viewer = std::ranges::find_if(ranking, [&](const ScoredSide& side) { return side.Has(viewerId); });
    showReasons(winner, viewer == ranking.end() || viewer == ranking.begin() ? ranking[1] : *viewer);
  }
  Leaves->GetNode().SetActive(isVictory);
  Leaves->Emitter.Restart();
  auto& sounds = FxSingleton_core::Instance();
  sounds.PlayFx("SOUND_FINAL_SCREEN");
  if (isVictory) sounds.PlayFx("SOUND_FINAL_SCREEN_IF_YOU_WIN");
}

/// Shows by how many points the winner leads, and which gods have made the difference.
void FinalScreenViewController::showReasons(const ScoredSide& winner, const ScoredSide& other) {
  const auto& model = GameOf(*this);
  const int32_t lead = winner.Points - other.Points;
  if (lead == 0) {
    Explanation->SetText(scoring::DescribeTie(model, winner));
    Explanation->SetAlpha(1);
    return;
  }
  std::vector<std::pair<int32_t, ScoringType>> reasons;
  for (const ScoringType source : sources) {
    const int32_t difference = PointsOf(winner, source) - PointsOf(other, source);
    if (difference != 0) reasons.emplace_back(difference, source);
  }
  // Keeps the largest differences, for and against the winner.
  std::ranges::stable_sort(reasons, std::greater(), [](const auto& reason) { return std::abs(reason.first); });
  if (reasons.size() > MostReasons) reasons.resize(MostReasons);
  std::ranges::stable_sort(reasons, std::greater(), &std::pair<int32_t, ScoringType>::first);

  for (engine::Node* part : Reasons->Children()) part->DestroyNow();
  Reasons->SetActive(true);
  const auto add = [](engine::Node& row, const std::string& text) {
    auto& words = look::AddText(row, "Words", "", ReasonSize);
    words.SetText(text);
    LetterOnPainting(words, ReasonSize, look::Ink);
  };
  add(*Reasons, LocalizationHelper::GetLocalizedStringWithFormatParams(
                    "LKey_Scoring_Lead", {scoring::NamesInText(model, other), std::to_string(lead)}));
  const auto withSign = [](int32_t points) { return fmt::format("{}{}", points > 0 ? "+" : "−", std::abs(points)); };
  int32_t rest = lead;
  for (const auto& [difference, source] : reasons) {
    rest -= difference;
    engine::Node& reason = look::AddRow(*Reasons, "Reason", 6);
    panels::ShowPicture(panels::AddIcon(reason, "God", "White", ReasonSize * 1.2f),
                        SpritesManager::GetIconForScoringTypeSmall(source, IsTeamPlay(model)));
    add(reason, withSign(difference));
  }
  // Add the smaller differences as one number, so that all numbers together are the winner's lead.
  if (rest != 0) add(*Reasons, "… " + withSign(rest));
}

void FinalScreenViewController::FitPodium() {
  const auto* canvas = GetNode().FindAbove<MainCanvasManager>();
  if (!canvas || podiumWidth == 0) return;
  const glm::vec2 room = canvas->ReferenceResolution();
  const float scale = std::min(room.y / PodiumHeight, room.x / podiumWidth);
  auto& podium = engine::Rectangle::Of(*Podium);
  podium.SetSizeDelta({podiumWidth, PodiumHeight});
  podium.SetLocalScale(glm::vec3(scale));
  // The terrace and the texts are as wide as the screen.
  for (const auto& [part, height] : {std::pair(Terrace, TerraceHeight), std::pair(Words, WordsHeight)}) {
    engine::Rectangle::Of(*part).SetSizeDelta({room.x / scale, height});
    engine::Rectangle::Of(*part).SetLocalScale(glm::vec3(scale));
  }
}

void FinalScreenViewController::onControllerButtonDown(ActionType buttonType, int /*controllerId*/) {
  if (buttonType != ActionType::Confirm) return;
  if (celebration.IsRunning()) {
    finish();
  } else {
    OnConfirmClicked();
  }
}

namespace {

/// Places a part across the screen, `drop` below its upper edge.
engine::Rectangle& hang(engine::Rectangle& part, float drop, float height) {
  part.SetAnchors({0, 1}, {1, 1});
  part.SetPivot({0.5f, 1});
  part.SetSizeDelta({-2 * Margin, height});
  part.SetAnchoredPosition({0, -drop});
  return part;
}

}  // namespace

void AddFinalScreen(engine::Node& parent) {
  engine::Node& node = look::AddLayer(parent, "FinalScreen");
  node.SetActive(false);
  auto& view = node.Add<BaseMinimizedView>();
  engine::Node& overlay = look::AddLayer(node, "Overlay");
  view.Overlay = overlay.Add<engine::ElementGroup>();
  auto& window = node.Add<FinalScreenViewController>();

  AddCoveringPicture(overlay, HarbourPicture);
  auto& veil = look::AddSurface(overlay, "Background", Veil);
  veil.GetNode().Add<StretchToScreenEdge>();
  auto& background = veil.GetNode().Add<engine::Button>();
  background.SetTransition(engine::Control::Transition::None);
  window.Background = background;
  // This control only holds the gamepad's selection, so that Confirm doesn't press a control behind the window. The
  // window itself handles Confirm.
  auto& selectable = veil.GetNode().Add<SelectableComponentUI>();
  selectable.CanBeClicked = selectable.HoverEventEnabled = selectable.PlaySoundOnEnter = false;
  window.DefaultSelectable = selectable;

  engine::Node& stage = look::AddLayer(overlay, "Stage");
  // Clicks pass through to the background, which handles them everywhere.
  stage.Add<engine::ElementGroup>().SetBlocksHits(false);
  auto& terrace = look::AddPicture(stage, "Terrace", "terrace");
  terrace.SetFit(engine::PictureView::Fit::Tiled);
  terrace.SetKeepsAspect(false);
  terrace.GetRectangle().SetAnchors({0.5f, 0}, {0.5f, 0});
  terrace.GetRectangle().SetPivot({0.5f, 0});
  terrace.GetRectangle().SetAnchoredPosition({0, 0});
  window.Terrace = terrace.GetNode();
  auto& leaves = look::AddBox(stage, "Leaves").GetNode().Add<engine::ParticleView>();
  leaves.GetRectangle().SetAnchors({0.5f, 1}, {0.5f, 1});
  leaves.GetRectangle().SetAnchoredPosition({0, 40});
  leaves.Emitter = engine::Particles(fallingLeaves());
  window.Leaves = leaves;
  engine::Node& podium = look::AddRow(stage, "Podium", 0, {Margin, Margin, 0, 0});
  engine::Rectangle::Of(podium).SetAnchors({0.5f, 0}, {0.5f, 0});
  engine::Rectangle::Of(podium).SetPivot({0.5f, 0});
  engine::Rectangle::Of(podium).SetAnchoredPosition({0, 0});
  podium.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0});
  podium.Add<engine::SameTextSize>();
  podium.Add<AdjustToScreen>().Adjust = [&window](const glm::vec2&, bool) { window.FitPodium(); };
  window.Podium = podium;

  engine::Node& words = look::AddBox(stage, "Words").GetNode();
  engine::Rectangle::Of(words).SetAnchors({0.5f, 1}, {0.5f, 1});
  engine::Rectangle::Of(words).SetPivot({0.5f, 1});
  engine::Rectangle::Of(words).SetAnchoredPosition({0, 0});
  window.Words = words;
  engine::Node& head = look::AddRow(words, "Head", 18);
  head.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  hang(engine::Rectangle::Of(head), HeadlineRoom, HeadlineHeight);
  window.God = panels::AddIcon(head, "God", "White", GodSize);
  auto& headline = look::AddTitle(head, "Headline");
  LetterOnPainting(headline, HeadlineSize, look::Terracotta);
  window.Headline = headline;
  auto& explanation = look::AddText(words, "Explanation");
  LetterOnPainting(explanation, ReasonSize, look::Ink);
  hang(explanation.GetRectangle(), HeadlineRoom + HeadlineHeight, ExplanationHeight);
  window.Explanation = explanation;
  engine::Node& reasons = look::AddRow(words, "Reasons", 20);
  reasons.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  hang(engine::Rectangle::Of(reasons), HeadlineRoom + HeadlineHeight, ExplanationHeight);
  window.Reasons = reasons;

  auto& hint = look::AddText(stage, "Hint", "", look::SmallTextSize);
  hint.GetRectangle().SetAnchors({0, 0}, {1, 0});
  hint.GetRectangle().SetPivot({0.5f, 0});
  hint.GetRectangle().SetSizeDelta({0, 30});
  hint.GetRectangle().SetAnchoredPosition({0, 4});
  hint.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleCenter; });
  window.ClickHint = hint;
}

}  // namespace game
