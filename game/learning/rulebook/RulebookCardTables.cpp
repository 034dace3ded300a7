/*
 * Holds the fixed tables of cards that the rulebook can show and works out which god scores a card
 * in them. CardsOf uses the number of a CardsType as an index, so the enum and the array have to
 * change together. GodOf needs the deck of a card besides its personalities, because the god of
 * Diplomats depends on it. AddRulebookButton leads from a rule to a table: its click passes the
 * type to the RulebookWindow above it.
 */
#include "game/learning/rulebook/RulebookCardTables.h"

#include <array>

#include "game/learning/rulebook/RulebookWindow.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/CardCreatorSystem.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

using enum PersonalityType;
using Deck = std::vector<PersonalitiesInRulebook>;

constexpr PersonalitiesInRulebook ArchitectPrefect{Architect, Prefect};
constexpr PersonalitiesInRulebook ArchitectMercator{Architect, Mercator5};
constexpr PersonalitiesInRulebook MercatorPrefect{Mercator5, Prefect};

constexpr std::string_view BaseGame = "LKey_DLCName_BaseGame";
constexpr std::string_view VenusAlone = "LKey_Venus Individual Mode Paragraph";
// Besides being a title, this key marks the tables of team play: IsOfTeamPlay compares with it, so
// changing the title of such a table changes that answer, too.
constexpr std::string_view VenusTeams = "LKey_Venus Team Play Paragraph";

/// The tables in the order of CardsType.
const std::array<RulebookCardTable, 10>& tables() {
  // clang-format off
  static const std::array<RulebookCardTable, 10> tables{{
      {},
      {BaseGame, false, {{{Architect}, {Diplomat}, {Mercator5}, {Prefect}, {Senator}, {Tribune}, {Consul}, {Colonist},
                          {Mason}, {Farmer}, {Smith}, {Vintner}, {Weaver}}}},
      {VenusAlone, false, {{{Architect}, {Diplomat}, {Mercator5}, {Prefect}, {Magister}, {Senator}, {Tribune}, {Consul},
                            {Colonist}, ArchitectPrefect, ArchitectMercator, MercatorPrefect, {Mason}, {Farmer}, {Smith},
                            {Vintner}, {Weaver}}}},
      {VenusTeams, false, {{{Architect}, {Diplomat}, {Mercator5}, {Prefect}, {Tribune}, {Praetor}, {Zerevod},
                            {Proconsul}, {Colonist}, ArchitectPrefect, ArchitectMercator, MercatorPrefect, {Mason}, {Farmer},
                            {Smith}, {Vintner}, {Weaver}}}},
      {BaseGame, false, {{{Tribune}, {Architect}, {Prefect}, {Prefect}, {Mercator3}, {Diplomat}, {Senator}}}, true},
      {VenusAlone, false, {{{Tribune}, {Architect}, {Prefect}, {Prefect}, {Mercator3}, {Diplomat}, {Magister},
                            {Senator}}}, true},
      {VenusTeams, false, {{{Tribune}, {Architect}, {Prefect}, {Mercator3}, {Diplomat}, {Praetor}, {Zerevod}}}, true},
      {BaseGame, true, {{{Architect}, {Prefect}, {Mercator5}, {Colonist}, {Diplomat}, {Mason}, {Farmer}, {Smith}},
                        {{Architect}, {Prefect}, {Mercator5}, {Colonist}, {Consul}, {Vintner}, {Weaver}},
                        {{Architect}, {Prefect}, {Mercator5}, {Colonist}, {Diplomat}, {Consul}},
                        {{Architect}, {Prefect}, {Colonist}, {Diplomat}, {Consul}},
                        {{Prefect}, {Mercator5}, {Diplomat}, {Consul}}}},
      {VenusAlone, true, {{{Architect}, {Mercator5}, {Colonist}, {Diplomat}, {Farmer}, {Smith}, ArchitectPrefect},
                          {{Prefect}, {Mercator5}, {Colonist}, {Consul}, {Vintner}, {Weaver}, {Mason},
                           ArchitectMercator},
                          {{Architect}, {Prefect}, MercatorPrefect, {Colonist}, {Diplomat}, {Consul}},
                          {{Prefect}, {Colonist}, {Diplomat}, ArchitectMercator, {Consul}},
                          {{Prefect}, {Mercator5}, {Diplomat}, {Consul}}}},
      {VenusTeams, true, {{{Architect}, {Mercator5}, {Colonist}, {Diplomat}, {Farmer}, {Smith}, ArchitectPrefect},
                          {{Prefect}, {Mercator5}, {Colonist}, {Proconsul}, {Vintner}, {Weaver}, {Mason},
                           ArchitectMercator},
                          {{Architect}, {Prefect}, MercatorPrefect, {Colonist}, {Diplomat}, {Proconsul}},
                          {{Prefect}, {Colonist}, {Diplomat}, ArchitectMercator, {Proconsul}},
                          {{Prefect}, {Mercator5}, {Diplomat}, {Proconsul}}}},
  }};
  // clang-format on
  return tables;
}

}  // namespace

const RulebookCardTable& CardsOf(RulebookCategory::CardsType type) {
  // The cast relies on CardsType counting up from 0 without gaps. Invalid is 0 and yields the
  // empty table at the front; InDeckVenusTeamplay is 9 and yields the last one. For a number
  // outside the array, at() throws.
  return tables().at(static_cast<size_t>(type));
}

bool RulebookCardTable::IsOfTeamPlay() const {
  return Title == VenusTeams;
}

ScoringType RulebookCardTable::GodOf(const PersonalitiesInRulebook& card, size_t deck) const {
  // Diplomats take their god from the deck, except in a first hand. In the table of InDeckBase,
  // the Diplomat of the third group has deck 2 and gets GodOfDiplomatsIn(2). Tables without
  // separate decks have one group at most, so deck is 0 there.
  if (card.Personality1 == Diplomat && !IsFirstHand) return CardBankSystem::GodOfDiplomatsIn(deck);
  std::vector<PersonalityType> personalities{card.Personality1};
  // NoType is left out, so {Mason} is passed on as one personality and ArchitectPrefect as two.
  if (card.Personality2 != PersonalityType::NoType) personalities.push_back(card.Personality2);
  return CardCreatorSystem::GodOf(personalities);
}

void AddRulebookButton(engine::Node& parent, RulebookCategory::CardsType type) {
  auto& button = look::AddButton(parent, "Cards", CardsOf(type).Title, "ic_playerspanel_cards");
  button.Listen(button.Clicked, [&parent, type] {
    // The window is looked up at the click, not while the button is built. Without a
    // RulebookWindow above parent, the click does nothing.
    if (auto* window = parent.FindAbove<RulebookWindow>()) window->ShowCards(type);
  });
}

}  // namespace game
