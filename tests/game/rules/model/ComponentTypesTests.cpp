#include <gtest/gtest.h>

#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/State.h"

namespace {

using namespace game;

class Components : public testing::Test {
protected:
  Components() { RegisterComponentTypes(); }
};

TEST_F(Components, KeepTheIdsThatSavedGamesHold) {
  const std::pair<int32_t, const char*> known[] = {
      {0, "Dozez.Logic.PlayerID"},
      {30, "Dozez.Logic.BuyGoodFromForumTileA"},
      {128, "Dozez.Logic.SelectGoodFromListToPayE"},
      {266, "Dozez.Logic.TimelineListElement"},
  };
  for (const auto& [id, name] : known) {
    EXPECT_EQ(GetComponentId(engine::ComponentTypes::Find(name)), id) << name;
    EXPECT_EQ(engine::ComponentTypes::Info(GetComponentType(id)).Name, name);
  }
  EXPECT_FALSE(GetComponentType(-1));
  EXPECT_EQ(GetComponentId({}), -1);
}

TEST_F(Components, AreAnswersOnlyWhereAPlayerMayGiveThem) {
  const auto type = [](const char* name) { return engine::ComponentTypes::Find(std::string("Dozez.Logic.") + name); };
  EXPECT_TRUE(IsComponentAnswer(type("ConfirmEndTurnA")));
  EXPECT_TRUE(IsBufferAnswer(type("MoveData")));
  for (const char* name : {"EmptyComponentData", "EmptyBufferType", "Coins", "BuyE", "CurrentActionTag"}) {
    EXPECT_FALSE(IsComponentAnswer(type(name)) || IsBufferAnswer(type(name))) << name;
  }
}

TEST_F(Components, ComeAndGoWithARecordThatTakesThemBack) {
  engine::World world("test");
  auto& changes = world.GetSystem<AddAndRemoveComponentsSystem>();
  const Entity action = world.Create<ResultEntityID>();
  const Entity card = world.Create<Coins>();
  world.Set(card, Coins{5});

  EXPECT_FALSE(changes.AddComponent<Coins>(action, card, true));
  EXPECT_TRUE(changes.RemoveComponent<Coins>(action, card, true));
  EXPECT_TRUE(changes.AddComponent<SecretEntityTag>(action, card, true));
  EXPECT_TRUE(changes.AddComponent<CardInHandTag>(action, card, false));
  const auto results = world.GetBuffer<ResultEntityID>(action);
  ASSERT_EQ(results.Length(), 2);

  world.Remove<SecretEntityTag>(card);  // Revealing a card leaves no undo record.
  for (int32_t i = 1; i >= 0; --i) changes.UndoResult(results[i].Entity);
  EXPECT_EQ(world.Get<Coins>(card).Value, 0) << "structure comes back, contents do not";
  EXPECT_FALSE(world.Has<SecretEntityTag>(card));
  EXPECT_TRUE(world.Has<CardInHandTag>(card));
}

}  // namespace
