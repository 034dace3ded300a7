#include "game/gameplay/panels/menu/YourTurnWindow.h"

#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/controls/tooltips/TextTooltip.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr double FadeTime = 0.2;
constexpr double ShowTime = 1.6;

}  // namespace

bool YourTurnWindow::Open(int32_t playerId) {
  if (playerId == lastPlayerId) return false;
  lastPlayerId = playerId;
  if (const auto* model = GameModel::Instance(); model && model->Exists(model->GetPlayerEntityWithID(playerId))) {
    const auto summary = Summarise(*model, playerId);
    PlayerName->SetPlainText(summary.Name);
    PlayerIconFill->SetPicture(SpritesManager::GetPlayerIconFill(summary.Color));
    PlayerIconFill->SetColor(summary.Tint);
    PlayerIconStroke->SetPicture(SpritesManager::GetPlayerIconStroke(summary.Color));
  }
  Banner->GetNode().SetActive(true);
  // With a gamepad, a card is selected already and explains itself.
  TextTooltip::Instance().Dismiss();
  StartRoutine(show(), animation);
  FxSingleton_core::Instance().PlayFx("SOUND_YOUR_TURN");
  PadlinkDozezInputManager::Instance().VibrateCurrentDefault();
  return true;
}

engine::Routine YourTurnWindow::show() {
  const auto* helper = GameplayHelper::Instance();
  const bool isShared = helper && helper->IsLocalMultiplayerGame();
  Banner->SetAlpha(isShared ? 1.f : 0.f);
  Banner->SetBlocksHits(isShared);
  if (isShared) {
    // It covers all cards at once, until the next player has the device.
    const bool areHandsOpen =
        GameModel::Instance()->GetRules().ruleVariantShowOpponentsCards == RuleVariantShowOpponentsCards::Enabled;
    Shade->SetAlpha(areHandsOpen ? look::Shade.a : 1);
    GetNode().SetLast();
    co_return;
  }
  // One who plays alone sees the board through it, and may already choose.
  Shade->SetAlpha(0);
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
  auto& shade = look::AddSurface(layer, "Shade", look::Shade);
  window.Shade = shade;
  engine::Node& banner = shade.GetNode();
  window.Banner = banner.Add<engine::ElementGroup>();

  engine::Node& sheet = look::AddPanel(banner, "Sheet", {640, 210}).GetNode();
  engine::Node& column = look::AddColumn(sheet, "Column", 6, {36, 36, 24, 24});
  auto& caption = look::AddTitle(column, "Caption", "LKey_Your Turn");
  look::SetSize(caption.GetNode(), -1, 56);
  engine::Node& row = look::AddRow(column, "Player", 14);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  engine::Node& icon = look::AddBox(row, "Icon").GetNode();
  look::SetSize(icon, 72, 72);
  window.PlayerIconFill = panels::AddLayer(icon, "Fill", "ic_player_1_fill");
  window.PlayerIconStroke = panels::AddLayer(icon, "Stroke", "ic_player_1_stroke");
  auto& name = look::AddText(row, "Name", "", look::TitleSize);
  window.PlayerName = name;
  banner.SetActive(false);
}

}  // namespace game
