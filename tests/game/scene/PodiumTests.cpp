#include <gmock/gmock.h>

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/scoring/ending/FinalScreenViewController.h"
#include "game/rules/model/State.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/maps/RandomPlayer.h"

using namespace game;

namespace {

/// Returns the places on the podium after a game in which people have reached `placesOfPeople`.
std::vector<int32_t> placesShown(GameModel& model, const std::vector<int32_t>& placesOfPeople) {
  for (const auto& side : RankSides(model)) {
    const bool isPerson = std::ranges::count(placesOfPeople, side.Place) > 0;
    for (const auto& player : side.Players) {
      model.World().Set(model.GetPlayerEntityWithID(player.PlayerID),
                        PlayerTypeComponent{isPerson ? PlayerType::Human : PlayerType::AIEasy});
    }
  }
  std::vector<int32_t> places;
  for (const auto& side : SidesOnPodium(GameplayHelper(model))) places.push_back(side.Place);
  return places;
}

TEST(Podium, ShowsWhoeverPlaysAloneOnlyHimselfBehindTheThirdPlace) {
  const auto model = GameOnBoard(NewGame(5));
  RandomPlayer(1).PlayShortGame(*model);
  EXPECT_THAT(placesShown(*model, {2}), testing::ElementsAre(1, 2, 3));
  EXPECT_THAT(placesShown(*model, {4}), testing::ElementsAre(4));
  EXPECT_THAT(placesShown(*model, {1, 5}), testing::ElementsAre(1, 2, 3, 4, 5)) << "people who share a device";
}

TEST(Podium, ShowsAllTeams) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  const auto model = GameOnBoard(NewGame(6, MapName::Italy, rules));
  RandomPlayer(1).PlayShortGame(*model);
  EXPECT_THAT(placesShown(*model, {3}), testing::ElementsAre(1, 2, 3));
}

}  // namespace
