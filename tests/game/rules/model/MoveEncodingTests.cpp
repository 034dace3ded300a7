#include <gtest/gtest.h>

#include <random>

#include "game/rules/model/Answers.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/EntityRemapperSystem.h"
#include "game/rules/model/MoveEncoding.h"
#include "game/rules/model/State.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;
using engine::Record;

MoveInfo sample() {
  RegisterComponentTypes();
  ActionInfo buy(2);
  buy.CantUndo = true;
  buy.ComponentDataList = {Record::Of(BuyColonistA{{12, 1}, ColonistType::SeaColonist})};
  ActionInfo exchange(9999);
  exchange.BufferElementDataList = {
      {Record::Of(ExchangeGoodsA{{GoodType::FOOD, 2}, ExchangedGoodDestiny::ReceiveFromExchange}),
       Record::Of(ExchangeGoodsA{{GoodType::WINE, 2}, ExchangedGoodDestiny::HandedOverInExchange})}};
  ActionInfo end(2);
  end.ComponentDataList = {Record::Of(ConfirmEndTurnA{})};
  return {{buy, exchange, end}, {{40, {12, 1}}}};
}

TEST(Moves, ArriveAsTheyWereSent) {
  EXPECT_EQ(DecodeMove(EncodeMove(sample())), sample());
}

TEST(Moves, HoldOnlyWhatPlayersMayAnswer) {
  MoveInfo move = sample();
  for (const Record& foreign : {Record::Of(Coins{1000}), Record::Of(EmptyComponentData{}), Record::Of(PayGoodsA{})}) {
    move.Actions[0].ComponentDataList = {foreign};
    EXPECT_THROW(DecodeMove(EncodeMove(move)), MoveError);
  }
  move = sample();
  move.Actions[1].BufferElementDataList[0].push_back(Record::Of(PayGoodsA{}));
  EXPECT_THROW(DecodeMove(EncodeMove(move)), MoveError) << "one list holds answers of one kind";
}

TEST(Moves, AreRefusedWhenDamaged) {
  const std::string bytes = EncodeMove(sample());
  std::mt19937 random(1);
  for (int round = 0; round < 20'000; ++round) {
    std::string damaged = bytes.substr(0, round % 3 ? bytes.size() : random() % bytes.size());
    for (int change = 0; change < 3 && !damaged.empty(); ++change) {
      damaged[random() % damaged.size()] = static_cast<char>(random() % 4 ? random() : 0xFF);
    }
    try {
      DecodeMove(damaged);
    } catch (const MoveError&) {
    }
  }
}

TEST(Moves, FollowTheirThingsIntoAnotherWorld) {
  GameModel here(NewGame(2), 7);
  GameModel there(NewGame(3), 7);
  // Other players, other handles: only the ids are the same.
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
