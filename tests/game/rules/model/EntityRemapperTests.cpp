#include <gtest/gtest.h>

#include "game/rules/model/Answers.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/EntityRemapperSystem.h"
#include "game/rules/model/State.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;
using engine::Record;

TEST(Moves, FollowTheirThingsIntoAnotherWorld) {
  GameModel here(NewGame(2), 7);
  GameModel there(NewGame(3), 7);
  // The games have different numbers of players, so their entity handles differ and only the ids agree.
  const auto makeThings = [](GameModel& model) {
    auto& ids = model.GetSystem<CustomIDSystem>();
    while (ids.GetCustomIDCounter() < 5) ids.CreateEntityWithCustomID<Name>();
  };
  makeThings(here);
  makeThings(there);
  const Entity place = here.GetSystem<CustomIDSystem>().GetEntityForCustomID(3);

  MoveInfo move;
  ActionInfo& action = move.Actions.emplace_back(0);
  action.ComponentDataList = {Record::Of(PlayForumTileA{place}), Record::Of(PlayForumTileA{})};
  move.Map = here.GetSystem<CustomIDSystem>().GetMap(move);
  ASSERT_EQ(move.Map, (std::vector<EntityCustomIDPair>{{3, place}}));

  const MoveInfo corrected = there.GetSystem<EntityRemapperSystem>().GetCorrectedMoveInfo(move);
  EXPECT_EQ(corrected.Actions[0].ComponentDataList[0].As<PlayForumTileA>().ChoosenTile,
            there.GetSystem<CustomIDSystem>().GetEntityForCustomID(3));
  EXPECT_FALSE(corrected.Actions[0].ComponentDataList[1].As<PlayForumTileA>().ChoosenTile);
}

}  // namespace
