/*
 * Puts the scoring tables into a window of their own, which shows the points of all players.
 * Opening the window refreshes it, and each refresh reads the game again, fills the tables and
 * then chooses where a gamepad begins. AddScoringDetails() builds the window switched off.
 */
#include "game/gameplay/scoring/tables/ScoringDetailsController.h"

#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/look/Controls.h"
#include "game/windows/manager/WindowFrame.h"
#include "game/windows/screen/AdjustToScreen.h"

namespace game {

namespace {

constexpr float PartOfHeight = 0.86f;

}  // namespace

void ScoringDetailsController::Open(bool animating) {
  ViewController::Open(animating);
  Refresh();
}

void ScoringDetailsController::Refresh() {
  const auto& model = GameOf(*this);
  Tables->Setup(model, true);
  // Has to follow Setup(), which decides which of the two rows of sort buttons is active.
  DefaultSelectable = Tables->SortSelectable();
}

void AddScoringDetails(engine::Node& parent) {
  engine::Node& node = look::AddLayer(parent, "ScoringDetails");
  node.SetActive(false);
  const WindowFrame frame(node, "LKey_Scoring", 600);
  frame.View.MaxWindowWidth = ScoringDetailsController::MostWidth;
  // The sheet is captured by value, because the function is called after the local frame is gone.
  node.Add<AdjustToScreen>().Adjust = [sheet = frame.View.MainWindow](const glm::vec2& canvas, bool) {
    // On a canvas with a height of 1000, the sheet is 860 high.
    engine::Rectangle::Of(*sheet).SetHeight(canvas.y * PartOfHeight);
  };
  auto& window = node.Add<ScoringDetailsController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Scoring Category";
  window.Tables = AddScoringInformation(*frame.Content);
}

}  // namespace game
