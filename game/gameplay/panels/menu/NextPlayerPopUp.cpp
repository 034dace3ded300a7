#include "game/gameplay/panels/menu/NextPlayerPopUp.h"

#include "engine/scene/Templates.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpTemplates.h"

namespace game {

namespace {

constexpr float Width = 640;

void build(engine::Node& node) {
  auto& popUp = node.Add<NextPlayerPopUp>();
  popUp.AppearsAtOnce = true;
  popUp.InterpretBackgroundClickAsCancel = false;
  FurnishPopUp(popUp, Width);
  popUp.Background->Find<engine::PictureView>()->SetColor(look::Ink);
  AddPopUpTitle(popUp, "LKey_Your Turn");
  AddCalledPlayer(*popUp.MainWindow, popUp.Player);
  popUp.ConfirmButton = look::AddButton(*popUp.MainWindow, "Continue", "LKey_Core_Continue");
  look::Emphasise(*popUp.ConfirmButton);
}

}  // namespace

void NextPlayerPopUp::Show(int32_t playerId, CloseHandler onTaken) {
  const auto& model = GameOf(*this);
  const auto summary = Summarise(model, playerId);
  Player.ShowName(summary.Name, summary.Color, summary.Tint);
  showWindow(DefaultAnchorPosition, {}, std::move(onTaken));
}

void AddNextPlayerTemplate(engine::Templates& templates) {
  templates.Add(std::string(PopUpWindow::pathToPopUpPrefabs).append(NextPlayerPopUp::TemplateName), build);
}

}  // namespace game
