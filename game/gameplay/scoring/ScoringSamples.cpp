#include <fmt/format.h>

#include "engine/interface/Button.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/scoring/AddScoring.h"
#include "game/gameplay/scoring/ending/FinalScoringController.h"
#include "game/gameplay/scoring/ending/FinalScreenViewController.h"
#include "game/gameplay/scoring/information/InformationAboutPlayersController.h"
#include "game/gameplay/scoring/information/InformationsAboutCardsController.h"
#include "game/gameplay/scoring/personal/PersonalPointsViewController.h"
#include "game/gameplay/scoring/tables/ScoringDetailsController.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

SampleGame endOf(int32_t seats, MapName map = MapName::Italy, bool inTeams = false) {
  const int64_t rules = RulesWith([inTeams](auto& rules) {
    if (inTeams) rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  });
  SampleGame game{.Expects = engine::ComponentTypes::Of<EndGameFlagE>(), .Map = map, .Seats = seats, .Rules = rules};
  if (!inTeams) return game;
  // AI players play the whole game, because the partner of a person has additional decisions. Only at the end of the
  // game, the first player becomes a person.
  game.Player = -1;
  game.Change = [](ReadableGame& model) {
    model.World().Set(model.GetPlayerEntityWithID(0), PlayerTypeComponent{PlayerType::Human});
  };
  return game;
}

/// The end of a game among people, one of whom has a long name.
SampleGame endAmongPeople(int32_t seats) {
  SampleGame game = endOf(seats);
  game.Change = [](ReadableGame& model) {
    model.World().Set(model.GetPlayerEntityWithID(1), Name{"Publius Cornelius"});
    for (const Entity player : model.World().Entities(engine::With<PlayerTypeComponent>())) {
      model.World().Set(player, PlayerTypeComponent{PlayerType::Human});
    }
  };
  return game;
}

/// The end of a game with all modules that bring points.
SampleGame endWithAllModules() {
  const int64_t rules = RulesWith([](auto& rules) {
    rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
    rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
    rules.ruleVariantVenusDeck = RuleVariantVenusDeck::Enabled;
  });
  return {.Expects = engine::ComponentTypes::Of<EndGameFlagE>(), .Map = MapName::Aegyptus, .Seats = 5, .Rules = rules};
}

template <typename Window>
void open(engine::Node& view) {
  view.FindBelow<Window>(engine::Search::All)->Open(false);
}

void skipLaurels(engine::Node& view) {
  open<FinalScreenViewController>(view);
  view.FindBelow<FinalScreenViewController>()->Background->Clicked();
}

}  // namespace

void AddScoringSamples(Samples& samples) {
  samples.AddView("Game/Final screen", AddFinalScreen);
  samples.Add("Game/Final screen", "Laurels", endOf(4), open<FinalScreenViewController>);
  for (const int32_t seats : {2, 3, 4, 5, 6}) {
    samples.Add("Game/Final screen", fmt::format("{} players", seats), endOf(seats), skipLaurels);
  }
  samples.Add("Game/Final screen", "People at one device", endAmongPeople(5), skipLaurels);
  samples.Add("Game/Final screen", "Teams", endOf(6, MapName::Italy, true), skipLaurels);

  const auto card = engine::ComponentTypes::Of<SelectCardFromHandE>();
  samples.AddView("Game/Personal points", [](engine::Node& screen) {
    AddPersonalPoints(AddScreenArea(screen, ScreenArea::LeftPanel, "LeftPanel"));
  });
  samples.Add("Game/Personal points", "Late in a game", {.Expects = card, .Round = 14, .Seats = 4},
              [](engine::Node& view) { view.FindBelow<ScoreElement>()->Toggle->SetOn(true); });
  samples.Add("Game/Personal points", "Of partners", endOf(4, MapName::Italy, true));
  samples.AddView("Game/Information", AddInformationAboutPlayers);
  samples.Add("Game/Information", "Points", {.Expects = card, .Round = 10, .Seats = 4},
              open<IInformationAboutPlayersController>);
  samples.Add("Game/Information", "Cards", {.Expects = card, .Round = 10, .Seats = 4}, [](engine::Node& view) {
    open<IInformationAboutPlayersController>(view);
    view.FindBelow<InformationAboutPlayersController>()->Tabs.front().Button->SetOn(true);
  });
  const int64_t withForum = RulesWith([](auto& rules) {
    rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
    rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
  });
  samples.Add("Game/Information", "Forum tiles", {.Expects = card, .Round = 10, .Seats = 6, .Rules = withForum},
              [](engine::Node& view) {
                open<IInformationAboutPlayersController>(view);
                view.FindBelow<InformationAboutPlayersController>()->Tabs[1].Button->SetOn(true);
              });
  samples.AddView("Game/Own cards", AddInformationsAboutCards);
  samples.Add("Game/Own cards", "One is chosen", {.Expects = card, .Round = 10, .Seats = 4}, [](engine::Node& view) {
    open<IInformationsAboutCardsController>(view);
    view.FindBelow<PlayersInformation>()->ChosenItem->Members().at(2)->SetOn(true);
  });

  samples.AddView("Game/Final scoring", AddFinalScoring);
  samples.Add("Game/Final scoring", "4 players", endOf(4), open<FinalScoringController>);
  samples.Add("Game/Final scoring", "With all modules", endWithAllModules(), open<FinalScoringController>);
  samples.Add("Game/Final scoring", "Teams", endOf(6, MapName::Italy, true), open<FinalScoringController>);

  samples.AddView("Game/Scoring details", AddScoringDetails);
  samples.Add("Game/Scoring details", "With all modules", endWithAllModules(), [](engine::Node& view) {
    open<ScoringDetailsController>(view);
    for (auto* group : view.FindAllBelow<GroupPointsElement>()) group->Head->Clicked();
  });
  samples.Add("Game/Scoring details", "Teams", endOf(6, MapName::Italy, true), open<ScoringDetailsController>);
}

}  // namespace game
