#pragma once

#include "game/gameplay/controller/windows/IFinalWindows.h"
#include "game/localization/TextWithIcon_Core.h"

namespace engine {
class Button;
}

namespace game {

/// The window with the result of the game, and buttons for its details, a new game and the main menu.
class FinalScoringController : public IFinalScoringController {
public:
  // Parts, which are set when the view is built.
  engine::Ref<TextWithIcon_Core> Title, DescriptionText;
  /// The captions of the lines, and beside them a column for each player or team.
  engine::Ref<engine::Node> Table;
  engine::Ref<engine::Node> QuoteContent;
  engine::Ref<engine::Button> ShowDetailsButton, PlayAgainButton, GoToMenuButton;

  void Open(bool animating) override;
  void Refresh() override;
  /// Sets the width of the window for the number of players and the screen. Shows the gods' quotes only if the screen
  /// is high enough.
  void FitToScreen();

protected:
  void OnCreated() override;

private:
  void goToMenu();
};

void AddFinalScoring(engine::Node& parent);

}  // namespace game
