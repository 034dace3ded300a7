#include "game/gameplay/panels/menu/YourTurnWindow.h"

#include <utility>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/services/IMultiplayerHelper.h"
#include "game/gameplay/panels/menu/NextPlayerPopUp.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/Moments.h"
#include "game/windows/controls/tooltips/TextTooltip.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr double FadeTime = 0.2;
constexpr double ShowTime = 1.6;
constexpr glm::vec2 SheetSize{560, 150};
/// The height of the banner above the lower edge of the screen. It's just above the cards, so that the middle of the
/// board stays visible.
constexpr float Bottom = 250;

}  // namespace

bool YourTurnWindow::Open(int32_t playerId) {
  if (playerId == lastPlayerId) return false;
  lastPlayerId = playerId;
  FxSingleton_core::Instance().PlayFx("SOUND_YOUR_TURN");
  PadlinkDozezInputManager::Instance().VibrateCurrentDefault();
  const auto& model = GameOf(*this);
  if (waitFor(playerId, [this] { showWhatHeMissed(); })) return true;
  if (model.Exists(model.GetPlayerEntityWithID(playerId))) {
    const auto summary = Summarise(model, playerId);
    Player.ShowName(summary.Name, summary.Color, summary.Tint);
  }
  Caption->SetText(captionNow());
  Banner->GetNode().SetActive(true);
  // With a gamepad, a card is already selected, and its tooltip would cover the banner.
  TextTooltip::Instance().Dismiss();
  StartRoutine(show(), animation);
  return true;
}

bool YourTurnWindow::waitFor(int32_t playerId, std::function<void()> onTaken) {
  const auto& model = GameOf(*this);
  const bool isHandedOn = playerId != std::exchange(holderId, playerId);
  const bool isShared = HelperOf(*this).IsLocalMultiplayerGame();
  if (!isHandedOn || !isShared || !model.Exists(model.GetPlayerEntityWithID(playerId))) return false;
  isWaiting = true;
  NextPlayerPopUp::Instance().Show(playerId, [this, onTaken = std::move(onTaken)] {
    isWaiting = false;
    OnWindowClosed();
    onTaken();
  });
  return true;
}

std::string YourTurnWindow::captionNow() const {
  const std::string call = LanguageManager::GetLocalized("LKey_Your Turn");
  const int64_t until = GetNode().FindAbove<ViewControllersManager>()->MultiplayerHelper().MoveUntil();
  return until == 0 ? call : Enumerate({call, UntilWhen(until)});
}

/// Replays the moves since the player's last turn. A game that was just opened has no input state yet, and starts this
/// replay itself.
void YourTurnWindow::showWhatHeMissed() {
  auto* controller = GetScene().Find<GameplayController>();
  // Before the first turn there are no moves to replay.
  const bool isWanted = GameOf(*this).GetSystem<TimelineSystem>().GetTotalTurnsCount() > 0 &&
                        !GlobalPrefs_core::Instance().SkipOppnentsAnimations.Get();
  if (isWanted && controller && controller->currentState()) controller->PlayReplay();
}

engine::Routine YourTurnWindow::show() {
  Banner->SetAlpha(0);
  // Clicks pass through the banner, so that the player can already choose something.
  Banner->SetBlocksHits(false);
  auto appearing = engine::Move(engine::AlphaOf(*Banner), 1, {.Duration = FadeTime});
  const auto shown = appearing.End().Settled();
  co_await shown;
  co_await engine::Seconds(ShowTime);
  auto leaving = engine::Move(engine::AlphaOf(*Banner), 0, {.Duration = FadeTime});
  const auto gone = leaving.End().Settled();
  co_await gone;
  Close();
}

void YourTurnWindow::Close() {
  animation.Stop();
  Banner->GetNode().SetActive(false);
  OnWindowClosed();
}

void YourTurnWindow::OnPointerClick(engine::Pointer& /*pointer*/) {
  Close();
}

void AddYourTurnWindow(engine::Node& screen) {
  engine::Node& layer = look::AddLayer(screen, "YourTurn");
  auto& window = layer.Add<YourTurnWindow>();
  auto& sheet = look::AddPanel(layer, "Banner", SheetSize);
  sheet.SetAnchors({0.5f, 0}, {0.5f, 0});
  sheet.SetPivot({0.5f, 0});
  sheet.SetAnchoredPosition({0, Bottom});
  engine::Node& banner = sheet.GetNode();
  window.Banner = banner.Add<engine::ElementGroup>();

  engine::Node& column = look::AddColumn(banner, "Column", 0, {30, 30, 14, 14});
  auto& caption = look::AddTitle(column, "Caption");
  look::FitText(caption);
  caption.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleCenter; });
  look::SetSize(caption.GetNode(), -1, 56);
  window.Caption = caption;
  AddCalledPlayer(column, window.Player);
  banner.SetActive(false);
}

}  // namespace game
