#include "game/gameplay/panels/menu/YourTurnWindow.h"

#include <utility>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/menu/NextPlayerPopUp.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/controls/tooltips/TextTooltip.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr double FadeTime = 0.2;
constexpr double HalfPulse = 0.8;
constexpr float PulseScale = 1.05f;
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
  const bool isKnown = model.Exists(model.GetPlayerEntityWithID(playerId));
  const bool isHandedOn = playerId != std::exchange(holderId, playerId);
  if (isKnown && isHandedOn && HelperOf(*this).HidesCardsFromNextPlayer()) {
    coverUntilTaken(playerId);
    return true;
  }
  if (isKnown) {
    const auto summary = Summarise(model, playerId);
    Player.ShowName(summary.Name, summary.Color, summary.Tint);
  }
  Banner->GetNode().SetActive(true);
  // With the keyboard, a card is already selected, and its tooltip would cover the banner.
  if (!PadlinkDozezInputManager::Instance().TooltipsAlwaysVisible()) TextTooltip::Instance().Dismiss();
  show();
  return true;
}

void YourTurnWindow::coverUntilTaken(int32_t playerId) {
  isWaiting = true;
  NextPlayerPopUp::Instance().Show(playerId, [this] {
    isWaiting = false;
    OnWindowClosed();
  });
}

void YourTurnWindow::show() {
  engine::Node& caption = Caption->GetNode();
  Banner->SetAlpha(0);
  caption.GetTransform().SetLocalScale(glm::vec3(1));
  animation.Kill();
  animation = engine::Sequence(*this);
  animation.Append(engine::Move(engine::AlphaOf(*Banner), 1, {.Duration = FadeTime}));
  animation.Append(engine::Move(engine::LocalScale(caption), glm::vec3(PulseScale), {.Duration = HalfPulse}));
  animation.Append(engine::Move(engine::LocalScale(caption), glm::vec3(1), {.Duration = HalfPulse}));
  animation.Append(engine::Move(engine::AlphaOf(*Banner), 0, {.Duration = FadeTime}));
  animation.SetCompletion([this] { Close(); });
}

void YourTurnWindow::Close() {
  animation.Kill();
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
  auto& caption = look::AddTitle(column, "Caption", "LKey_Your Turn");
  look::FitText(caption);
  caption.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleCenter; });
  look::SetSize(caption.GetNode(), -1, 56);
  window.Caption = caption;
  AddCalledPlayer(column, window.Player);
  banner.SetActive(false);
}

}  // namespace game
