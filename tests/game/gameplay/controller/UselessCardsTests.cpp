#include <gmock/gmock.h>

#include "game/gameplay/controller/UselessCards.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/cards/SelectCardFromHandSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/cards/Hands.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum PersonalityType;

/// Checks that a card is refused if neither the player nor his partner, who also carries out the card, could use it.
TEST(Cards, AreRefusedWhereNeitherPartnerHasUseForThem) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  const auto model = GameOnBoard(NewGame(4, MapName::Italy, rules));
  const int32_t player = model->GetCurrentPlayerId();
  const int32_t partner = model->GetSystem<PlayersSystem>().GetPartnersId(player);
  const int32_t opponent = model->GetSystem<PlayersSystem>().GetNextPlayerId(player);
  Ask(*model, model->GetSystem<SelectCardFromHandSystem>().CreateSelectCardFromHandExpected(player, NoType));
  const struct {
    PersonalityType Card;
    /// The player who has goods, and a house in a brick city.
    int32_t Rich;
    PersonalityType PlayedOn;
    bool IsOfUse;
  } cases[] = {
      {Senator, player, NoType, true},    {Senator, partner, NoType, true}, {Senator, partner, Zerevod, true},
      {Senator, opponent, NoType, false}, {Praetor, partner, NoType, true}, {Senator, partner, Proconsul, false},
      {Consul, player, NoType, true},     {Consul, partner, NoType, false}, {Mason, player, NoType, true},
      {Mason, partner, NoType, true},     {Mason, opponent, NoType, false},
  };
  auto& cities = model->GetSystem<CitiesSystem>();
  const Entity city = cities.GetCitiesWihoutAHouseOfPlayerWithGivenGood(player, GoodType::BRICK).front();
  for (const auto& c : cases) {
    for (int32_t seat = 0; seat < 4; ++seat) {
      Stock(*model, seat, seat == c.Rich ? Goods{{GoodType::SALT, 9}} : Goods{});
      if (seat == c.Rich) {
        cities.BuildAHouse(city, seat);
      } else {
        cities.RemoveAHouse(city, seat);
      }
    }
    model->World().Put(model->GetExpected(player), PersonalitySource{c.PlayedOn});
    EXPECT_EQ(WhyUseless(*model, player, {c.Card}).empty(), c.IsOfUse) << &c - cases;
  }
}

/// Checks that a Diplomat and a Magister are refused if each would only lead to the other. A Diplomat copies the
/// opponent's last card, and a Magister repeats the player's own.
TEST(Cards, AreRefusedWhereTheyWouldOnlyCopyOrRepeatEachOther) {
  constexpr struct {
    PersonalityType Card, Own, Opponents;
    bool IsOfUse;
  } Cases[] = {
      {Diplomat, NoType, Magister, false},   {Diplomat, Senator, Magister, false},
      {Diplomat, Magister, Magister, false}, {Diplomat, Diplomat, Magister, false},
      {Diplomat, Prefect, Magister, true},   {Diplomat, Magister, Prefect, true},
      {Magister, Magister, Prefect, false},  {Magister, Diplomat, Prefect, true},
      {Magister, Diplomat, Magister, false}, {Magister, Diplomat, Diplomat, false},
      {Magister, Prefect, Prefect, true},
  };
  for (const auto& c : Cases) {
    RulesDataContainer rules = PlainRules();
    rules.ruleVariantVenusDeck = RuleVariantVenusDeck::Enabled;
    const auto model = GameOnBoard(NewGame(2, MapName::Italy, rules));
    const int32_t player = model->GetCurrentPlayerId();
    if (c.Own != NoType) Discard(*model, player, c.Own);
    Discard(*model, 1 - player, c.Opponents);
    EXPECT_EQ(WhyUseless(*model, player, {c.Card}).empty(), c.IsOfUse)
        << NameOf(c.Card) << " after " << NameOf(c.Own) << " and " << NameOf(c.Opponents);
  }
}

/// Tests a Prefect that a forum tile lets the player use as a Diplomat. Whether the Diplomat is refused depends on the
/// player's card below the Prefect, here a Senator.
TEST(Diplomat, IsRefusedByTheCardBelowTheOneWhosePersonalityIsChosen) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantVenusDeck = RuleVariantVenusDeck::Enabled;
  const auto model = GameOnBoard(NewGame(2, MapName::Italy, rules));
  const int32_t player = model->GetCurrentPlayerId();
  Discard(*model, player, Senator);
  Discard(*model, 1 - player, Magister);
  ASSERT_EQ(PlayCard(*model, Prefect), ActionStatus::OK);
  EXPECT_NE(WhyUseless(*model, player, {Diplomat}), "") << "the Magister could only repeat the Senator";
}

TEST(Diplomat, CopiesAConsulOnlyIfThePlayerCanPayForACard) {
  const auto model = GameOnBoard(NewGame(2, MapName::Italy));
  const int32_t player = model->GetCurrentPlayerId();
  const Entity copied = Discard(*model, 1 - player, Prefect);
  model->World().GetBuffer<Personality>(copied)[0].PersonalityType = Consul;
  Stock(*model, player, {});
  EXPECT_NE(WhyUseless(*model, player, {Diplomat}), "");
  Stock(*model, player, {{GoodType::SALT, 9}});
  EXPECT_EQ(WhyUseless(*model, player, {Diplomat}), "");
}

}  // namespace
