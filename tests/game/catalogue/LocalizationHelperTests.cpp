#include <gmock/gmock.h>

#include "game/catalogue/LocalizationHelper.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/rules/cards/PointSources.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/Modules.h"
#include "game/rules/model/ScoringType.h"
#include "game/services/texts/FillText.h"
#include "tests/engine/storage/FailingDisk.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

namespace {

class GameTexts : public testing::Test {
protected:
  GameTexts() { SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path())); }
  ~GameTexts() override { SaveDataHandler_core::SetInstance(nullptr); }

  const engine::TemporaryFolder folder;
  RulesDataContainer rules{};
};

/// Expects a text of its own for every member of an enum, from number `first` on. A missing text would show its key.
template <typename Enum, typename Text>
void expectTexts(const Text& textOf, int first = 1) {
  const auto& names = NamesOf<Enum>();
  for (size_t i = first; i < names.size(); ++i) {
    if (names[i].empty()) continue;
    EXPECT_THAT(textOf(static_cast<Enum>(i)), Not(StartsWith("LKey_"))) << names[i];
  }
}

}  // namespace

TEST_F(GameTexts, EveryValueHasItsNameAndDescription) {
  using Helper = LocalizationHelper;
  expectTexts<MapName>(Helper::GetLocalizedMapName);
  expectTexts<MapName>(Helper::GetLocalizedMapDescription);
  expectTexts<TolvarineDLC>(Helper::GetLocalizedDlcName);
  expectTexts<TolvarineDLC>(Helper::GetLocalizedDlcDescription);
  expectTexts<TolvarineDLC>(Helper::GetLocalizedDlcDescriptionHeader);
  expectTexts<Modules>(Helper::GetLocalizedModuleName);
  expectTexts<Modules>(Helper::GetLocalizedModuleShortName);
  expectTexts<PlayerColor>(Helper::GetLocalizedPlayerName);
  expectTexts<PersonalityType>(Helper::GetLocalizedPersonalityName);
  expectTexts<ScoringType>(Helper::GetLocalizedGroupScoringName);
  expectTexts<ForumTileType>(Helper::GetLocalizedForumTileName);
  expectTexts<ForumTileType>(Helper::GetForumTileDescription);
  expectTexts<ForumTilePlayability>(Helper::GetForumTilePlayabilityDescription);
  expectTexts<CardsGroup>(Helper::GetCardsGroupName, 0);
  expectTexts<PersonalityType>([](PersonalityType personality) {
    const auto lines = Helper::GetLocalizedCardTooltip(personality);
    return lines.empty() ? "LKey_" : lines.front();
  });
  for (const PointSource& source : PointSources()) {
    const std::string rule = source.Description.empty()
                                 ? Helper::GetScoringCardDescription(source.Type, PersonalityType::Weaver, rules)
                                 : Translate(source.Description);
    EXPECT_THAT(rule, Not(StartsWith("LKey_"))) << NameOf(source.Type);
    if (source.Owner.empty()) continue;
    EXPECT_THAT(Translate(source.Owner), Not(StartsWith("LKey_")));
  }
  for (const auto type : {PlayerType::Human, PlayerType::AIEasy, PlayerType::AIMedium, PlayerType::AIHard}) {
    EXPECT_THAT(Helper::GetLocalizedPlayerType(type), Not(StartsWith("LKey_")));
  }
}

TEST_F(GameTexts, CardsSayWhatTheyScore) {
  using enum PersonalityType;
  const auto describe = LocalizationHelper::GetScoringCardDescription;
  auto others = rules;
  others.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  others.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
  EXPECT_THAT(describe(ScoringType::Minerva, Weaver, rules), StartsWith("5 points"));
  EXPECT_NE(describe(ScoringType::Venus, Magister, others), describe(ScoringType::Venus, Magister, rules));
  EXPECT_EQ(describe(ScoringType::Mars, Smith, others), describe(ScoringType::Mars, Tribune, rules));
  EXPECT_THAT(describe(ScoringType::Mercurius, Mercator3, rules), Not(HasSubstr("Salt")));
  EXPECT_THAT(describe(ScoringType::Mercurius, Mercator3, others), HasSubstr("Salt"));
}

TEST_F(GameTexts, WhatGodsCountIsExplained) {
  const auto explain = LocalizationHelper::GetScoringMultiplierTooltip;
  auto teams = rules;
  teams.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  for (auto god = ScoringType::Vesta; god <= ScoringType::Venus; god = static_cast<ScoringType>(int(god) + 1)) {
    EXPECT_THAT(explain(god, PersonalityType::Weaver, rules), Not(StartsWith("LKey_")));
  }
  EXPECT_EQ(explain(ScoringType::Minerva, PersonalityType::Weaver, rules), "Houses in cloth cities");
  EXPECT_THAT(explain(ScoringType::Venus, PersonalityType::NoType, teams), HasSubstr("your team"));
}

TEST_F(GameTexts, ShortTextsAreJoinedAsTheLanguageWritesThem) {
  EXPECT_EQ(LocalizationHelper::GetLocalizedTextWithHyphen("Yes", "LKey_No"), "Yes – No");
  EXPECT_EQ(LocalizationHelper::GetSubsetInSetCountText(3, 5), "3/5");
  EXPECT_EQ(LocalizationHelper::GetLocalizedLogForChooseAction(PersonalityType::Prefect, 1), "collects coins");
}

TEST_F(GameTexts, TooltipsNameAmountsPicturesAndPartners) {
  using enum PersonalityType;
  EXPECT_THAT(LocalizationHelper::GetLocalizedCardTooltip(Mercator5), ElementsAre(StartsWith("Take 5 coins")));
  EXPECT_THAT(
      LocalizationHelper::GetLocalizedCardTooltip(Mason),
      ElementsAre(testing::AllOf(HasSubstr("<icon=ic_good_brick_small>"), HasSubstr("<prefab=Specialist_Mason>"))));
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  EXPECT_THAT(LocalizationHelper::GetLocalizedCardTooltipForMultiplePersonalities({Architect, Prefect}, rules),
              ElementsAre("Choose one: Architect or Prefect.", testing::_));
  EXPECT_EQ(LocalizationHelper::GetLocalizedMessageForChooseAction(Prefect, 1),
            "Collect the coins:\u00a0{0}. Provinces that can then produce again:\u00a0{1}.");
}

TEST_F(GameTexts, SomeTilesWorkOtherwiseWithTheFishMarket) {
  const auto tooltip = [&](ForumTileType tile) {
    return LocalizationHelper::GetLocalizedForumTileTooltip(tile, rules, PersonalityType::Prefect);
  };
  const auto plain = tooltip(ForumTileType::DonatusPompeius);
  rules.ruleVariantFishMarket = RuleVariantFishMarket::EnabledCaostal;
  const auto withFish = tooltip(ForumTileType::DonatusPompeius);
  EXPECT_EQ(withFish[0], "With Prefect: ");
  EXPECT_NE(plain[1], withFish[1]);
  EXPECT_THAT(tooltip(ForumTileType::NoType), ElementsAre("With Prefect: "));
}

TEST_F(GameTexts, ListsOfGoodsLeaveOutWhatThereIsNot) {
  using enum GoodType;
  EXPECT_EQ(LocalizationHelper::GetGoodsList({{BRICK, 2}, {WINE, 0}, {FOOD, 1}}),
            "2 <icon=ic_good_brick_small>, 1 <icon=ic_good_food_small>");
  EXPECT_EQ(LocalizationHelper::GetGoodsList({{WINE, 0}}), "");
}

TEST_F(GameTexts, NewPlayersHaveNamesThatNobodyHas) {
  std::vector<std::string> taken;
  for (int i = 0; i < 6; ++i) {
    const auto name = LocalizationHelper::GetLocalizedUnusedDefaultPlayerName(taken);
    EXPECT_THAT(taken, Not(testing::Contains(name)));
    taken.push_back(name);
  }
  EXPECT_EQ(LocalizationHelper::GetLocalizedUnusedDefaultPlayerName(taken), "AI");
}
