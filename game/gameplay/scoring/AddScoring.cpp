#include "game/gameplay/scoring/AddScoring.h"

#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/gameplay/scoring/ending/FinalScoringController.h"
#include "game/gameplay/scoring/ending/FinalScreenViewController.h"
#include "game/gameplay/scoring/information/InformationAboutPlayersController.h"
#include "game/gameplay/scoring/information/InformationsAboutCardsController.h"
#include "game/gameplay/scoring/personal/PersonalPointsViewController.h"
#include "game/gameplay/scoring/tables/ScoringDetailsController.h"

namespace game {

void AddScoring(engine::Node& screen) {
  AddPersonalPoints(screen.FindBelow<TopLeftPanelController>(engine::Search::All)->AddPage(LeftPage::PersonalPoints));
  AddInformationAboutPlayers(screen);
  AddInformationsAboutCards(screen);
  AddFinalScreen(screen);
  AddScoringDetails(screen);
  AddFinalScoring(screen);
}

}  // namespace game
