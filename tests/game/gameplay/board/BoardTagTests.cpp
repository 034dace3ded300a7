#include <gtest/gtest.h>

#include "engine/scene/Scene.h"
#include "game/foundation/JsonDictionary.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/BoardTemplate.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/model/State.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

/// Uses the map Aegyptus, because it has every kind of place.
TEST(BoardTags, HoldThePlacesOfTheGameThatTheyShowLast) {
  engine::Scene scene;
  AddBoardTemplates(scene.GetTemplates());
  BoardTag& board = *scene.Create(BoardPath(MapName::Aegyptus)).Find<BoardTag>();
  const auto expectPlacesOf = [&](const GameModel& model) {
    const auto expectNames = [&](const auto& tags) {
      EXPECT_FALSE(tags.empty());
      for (const auto* tag : tags) {
        EXPECT_EQ(model.GetComponentData<Name>(tag->Entity).Value.View(), tag->GetNode().Name);
      }
    };
    expectNames(board.ProvincesTags());
    expectNames(board.CitiesTags());
    expectNames(board.TradingPostTags());
    for (const LineTag* line : board.LinesTags()) {
      const std::vector<Entity> ends{line->StartLinkedCity->Entity, line->EndLinkedPlace->Entity};
      EXPECT_EQ(model.GetSystem<LinesSystem>().GetEnds(line->Entity), ends);
    }
  };
  GameModel created(NewGame(2, MapName::Aegyptus), 7);
  board.Show(CreateBoard(created, ReadBoard(MapName::Aegyptus), 0));
  expectPlacesOf(created);

  // The places of this game have other entity handles.
  GameModel other(NewGame(4, MapName::Aegyptus), 7);
  board.Show(CreateBoard(other, ReadBoard(MapName::Aegyptus), 0));
  expectPlacesOf(other);
}

}  // namespace
