/*
 * Checks the small rules around starting a game: how a model takes over its settings, how the
 * current model is registered and removed, how menu numbers and enum names convert, and how the
 * rules pack into one number. Model is the least that makes GameModelBase_core concrete, so the
 * tests see the behaviour of the base class. Conversions report bad input by Invalid, an empty
 * name or nullopt, and the rules by IsValid, not by exceptions.
 */
#include <gmock/gmock.h>

#include "game/foundation/EnumNames.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/JsonDictionary.h"
#include "game/foundation/NewGameData_core.h"
#include "game/foundation/PlayerTypes.h"
#include "game/foundation/RulesDataContainer.h"

using namespace game;

namespace {

struct Model : GameModelBase_core {
  using GameModelBase_core::GameModelBase_core;
  explicit Model(const NewGameData_core& data) : GameModelBase_core(data) {}
  // Goes through the copy constructor, so the test on the copy also shows that the base class
  // copies its name, settings and room.
  std::unique_ptr<GameModelBase_core> GetCopy() const override { return std::make_unique<Model>(*this); }
  JsonDictionary toDict() const override { return {}; }
  void FillSavedGameData(SavedGameData&) const override {}
};

}  // namespace

TEST(NewGame, ModelTakesItsSettingsAndANameThatFilesCanHold) {
  NewGameData_core data;
  // The name is cleaned as in RemoveIllegalCharactersFromString: comma, colon and brackets go, the
  // space stays.
  data.GameName = "A,B: [x]";
  data.GameNetworkMode = GameNetworkMode::Online;
  Model model(data);
  model.SetRoomId("room");

  const auto copy = model.GetCopy();
  EXPECT_EQ(copy->GameName(), "AB x");
  EXPECT_EQ(copy->GameNetworkMode(), GameNetworkMode::Online);
  EXPECT_EQ(copy->GameAppVersion(), "2.0.0");
  EXPECT_EQ(copy->RoomId(), "room");
}

TEST(NewGame, OpenGameLeavesItsPlaceWhenItDies) {
  {
    Model model{NewGameData_core()};
    model.SetThisInstanceAsCurrent();
    // Copying must not move the registration. The copy also dies before the model, as locals are
    // destroyed in reverse order.
    const Model copy = model;
    EXPECT_EQ(GameModelBase_core::Instance(), &model);
  }
  // Without this step in the destructor, Instance would return a pointer to a dead object.
  EXPECT_EQ(GameModelBase_core::Instance(), nullptr);
}

TEST(PlayerTypes, MenusOfferFourControllers) {
  EXPECT_EQ(ToPlayerType(4), PlayerType::AIHard);
  EXPECT_EQ(ToPlayerType(0), PlayerType::Invalid);
  EXPECT_EQ(ToPlayerType(5), PlayerType::Invalid);
  // AITest has no place in the menus. It shares 0 with no choice, so converting it to a number and
  // back gives Invalid.
  EXPECT_EQ(ToInt(PlayerType::AITest), 0);
  EXPECT_EQ(ToLowerAIType(PlayerType::AIEasy), PlayerType::Human);
  EXPECT_EQ(ToLowerAIType(PlayerType::Human), PlayerType::Invalid);
  EXPECT_EQ(ToLowerAIType(PlayerType::AITest), PlayerType::Invalid);
  EXPECT_TRUE(IsAI(PlayerType::AITest));
  EXPECT_FALSE(IsAI(PlayerType::Human));
}

TEST(EnumNames, AreThoseOfTheSource) {
  EXPECT_EQ(NameOf(RuleVariantFishMarket::EnabledCaostal), "EnabledCaostal");
  EXPECT_EQ(NameOf(PlayerType::AITest), "AITest");
  // Values between or below the enumerators have an empty name, so the lookup must check its range
  // and its gaps.
  EXPECT_EQ(NameOf(static_cast<PlayerType>(3)), "");
  EXPECT_EQ(NameOf(static_cast<PlayerType>(-1)), "");
  EXPECT_EQ(FromName<MapName>("IoniumSmall"), MapName::IoniumSmall);
  EXPECT_EQ(FromName<MapName>("ioniumsmall"), std::nullopt);
  EXPECT_EQ(FromName<MapName>(""), std::nullopt);
}

TEST(RulesDataContainer, PacksIntoTheNumberThatStoredGamesHold) {
  RulesDataContainer rules;
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  EXPECT_EQ(rules.ruleVariantShowOpponentsCards, RuleVariantShowOpponentsCards::Enabled);
  EXPECT_EQ(rules.ruleVariantLiveVictoryPoints, RuleVariantLiveVictoryPoints::Enabled);
  EXPECT_EQ(rules.ruleVariantAlternativeStart, RuleVariantAlternativeStart::Disabled);
  EXPECT_EQ(rules.ruleVariantAlternativeBankCosts, RuleVariantAlternativeBankCosts::Disabled);

  // The list needs one element type, so the literals carry an L to match DefaultHashedValue.
  for (const int64_t packed : {0L, 699045L, 1398090L, RulesDataContainer::DefaultHashedValue}) {
    rules.SetupFromHashedValue(packed);
    EXPECT_EQ(rules.GetHashedValue(), packed);
    EXPECT_TRUE(rules.IsValid());
  }
  // Unpacking accepts such numbers without complaint, so a caller has to ask IsValid afterwards.
  // 7L << 2 is 28, the number with which a saved record loses its rules.
  for (const int64_t packed : {-1L, 3L, 1L << 40, 7L << 2}) {
    rules.SetupFromHashedValue(packed);
    EXPECT_FALSE(rules.IsValid()) << packed;
  }
}
