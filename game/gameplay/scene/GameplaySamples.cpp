#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/gameplay/controller/windows/IInformationAboutPlayersController.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/rules/model/Expected.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

void finishMap(engine::Node& scene) {
  scene.FindBelow<PaintedBoard>()->Finish();
}

}  // namespace

void AddGameplaySamples(Samples& samples) {
  samples.Add("Scenes/Gameplay", "Cards are bought",
              {.Expects = engine::ComponentTypes::Of<BuyCardsFromBankE>(), .Seats = 4}, finishMap);
  samples.Add("Scenes/Gameplay", "A player's turn",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 6, .Seats = 4}, finishMap);
  samples.Add("Scenes/Gameplay", "Moves colonists",
              {.Expects = engine::ComponentTypes::Of<TriggerMoveColonistsE>(), .Round = 4, .Seats = 4}, finishMap);
  samples.Add("Scenes/Gameplay", "Moves wooden colonists",
              {.Expects = engine::ComponentTypes::Of<TriggerMoveColonistsE>(), .Round = 4, .Seats = 4},
              [](engine::Node& scene) {
                finishMap(scene);
                GlobalPrefsExtensions::Instance().PerspectiveColonistType.Set(PerspectiveColonistType::Meeple3D);
              });
  samples.Add("Scenes/Gameplay", "Builds houses",
              {.Expects = engine::ComponentTypes::Of<BuildHousesE>(), .Round = 4, .Seats = 4}, finishMap);
  samples.Add("Scenes/Gameplay", "Buys colonists",
              {.Expects = engine::ComponentTypes::Of<BuyColonistE>(), .Round = 1, .Seats = 4}, finishMap);
  samples.Add("Scenes/Gameplay", "Sails from the open sea",
              {.Expects = engine::ComponentTypes::Of<TriggerMoveColonistsE>(), .Map = MapName::Balearica}, finishMap);
  samples.Add("Scenes/Gameplay", "Reaches trading posts",
              {.Expects = engine::ComponentTypes::Of<MoveColonistsToTradingPostsE>(), .Map = MapName::Aegyptus},
              finishMap);
  samples.Add("Scenes/Gameplay", "Lands in a harbour",
              {.Expects = engine::ComponentTypes::Of<MoveColonistToHarborCityE>(), .Map = MapName::Gallia}, finishMap);
  samples.Add("Scenes/Gameplay", "Next to a Roman castle",
              {.Expects = engine::ComponentTypes::Of<BuyColonistE>(), .Round = 3, .Map = MapName::Germania}, finishMap);
  samples.Add("Scenes/Gameplay", "The history and everybody's points",
              {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>(), .Round = 6, .Seats = 4},
              [](engine::Node& scene) {
                finishMap(scene);
                scene.FindBelow<TopLeftPanelController>()->ShowPanelAndHideOld(LeftPage::Log);
                scene.FindBelow<IInformationAboutPlayersController>(engine::Search::All)->RequestOpening();
              });
  samples.Add("Scenes/Gameplay", "The end", {.Expects = engine::ComponentTypes::Of<EndGameFlagE>(), .Seats = 4},
              finishMap);
}

}  // namespace game
