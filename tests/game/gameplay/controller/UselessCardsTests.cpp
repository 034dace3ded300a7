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

/// Checks that a specialist is refused if neither the player nor his partner, who also carries out the card, has a city
/// for him. All other cards can be played without goods.
TEST(Cards, AreRefusedWhereNeitherPartnerHasACityForThem) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  const auto model = GameOnBoard(NewGame(4, MapName::Italy, rules));
  const int32_t player = model->GetCurrentPlayerId();
  const int32_t partner = model->GetSystem<PlayersSystem>().GetPartnersId(player);
  const int32_t opponent = model->GetSystem<PlayersSystem>().GetNextPlayerId(player);
  Ask(*model, model->GetSystem<SelectCardFromHandSystem>().CreateSelectCardFromHandExpected(player, NoType));
  const struct {
    PersonalityType Card;
    /// The player who has a house in a brick city.
    int32_t Owner;
    PersonalityType PlayedOn;
    bool CanPlay;
  } cases[] = {
      {Mason, player, NoType, true},      {Mason, partner, NoType, true},    {Mason, partner, Proconsul, false},
      {Mason, opponent, NoType, false},   {Senator, opponent, NoType, true}, {Consul, opponent, NoType, true},
      {Diplomat, opponent, NoType, true},
  };
  auto& cities = model->GetSystem<CitiesSystem>();
  const Entity city = cities.GetCitiesWihoutAHouseOfPlayerWithGivenGood(player, GoodType::BRICK).front();
  for (const auto& c : cases) {
    for (int32_t seat = 0; seat < 4; ++seat) {
      Stock(*model, seat, {}, 2);
      if (seat == c.Owner) {
        cities.BuildAHouse(city, seat);
      } else {
        cities.RemoveAHouse(city, seat);
      }
    }
    model->World().Put(model->GetExpected(player), PersonalitySource{c.PlayedOn});
    EXPECT_EQ(WhyUseless(*model, player, {c.Card}).empty(), c.CanPlay) << &c - cases;
  }
}

TEST(Magister, IsRefusedWithoutACardThatHeCanRepeat) {
  for (const auto& [last, canPlay] :
       {std::pair(NoType, false), {Tribune, false}, {Senator, false}, {Magister, false}, {Diplomat, true}}) {
    RulesDataContainer rules = PlainRules();
    rules.ruleVariantVenusDeck = RuleVariantVenusDeck::Enabled;
    const auto model = GameOnBoard(NewGame(2, MapName::Italy, rules));
    const int32_t player = model->GetCurrentPlayerId();
    if (last != NoType) Discard(*model, player, last);
    EXPECT_EQ(WhyUseless(*model, player, {Magister}).empty(), canPlay) << NameOf(last);
  }
}

}  // namespace
