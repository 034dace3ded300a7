/*
 * Checks whether a loaded world can be a game at all, before other code relies on it. FaultOf runs
 * a table of checks from the front and returns the text of the first one that fails. The checks
 * build on each other: first the single values, then the components that belong together, then
 * counts, seats, ids, list lengths and the timeline. Later checks read components without asking
 * for them, because an earlier one has proved that they are there.
 */
#include "game/rules/model/SavedWorld.h"

#include <algorithm>

#include "engine/world/World.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"

namespace game {
namespace {

using engine::With;
using engine::World;

/// Whether every entity with the first component has the other components, too.
template <typename First, typename... Others>
bool areWhole(const World& saved) {
  // Entities with all the components are a part of those with First, so equal counts mean that
  // none lacks anything. If 5 entities have Order and only 4 of them also have Coins, 5 == 4
  // fails. No entities at all pass.
  return saved.Count(With<First>()) == saved.Count(With<First, Others...>());
}

// Later checks depend on these pairs. For example, hasSeats reads the PlayerID of everything with
// Order or StorehouseGood, and hasCustomIds needs no such pair because it selects by CustomID
// itself.
bool hasWholeThings(const World& saved) {
  return areWhole<Order, PlayerID, Coins, Name, ColorComponent, PlayerTypeComponent, UnbuiltHouses>(saved) &&
         areWhole<TeamPlayerID, Order>(saved) && areWhole<CurrentPlayerTag, Order>(saved) &&
         areWhole<PraefectusMagnusTag, Order>(saved) &&
         areWhole<StorehouseGood, PlayerID, ColonistsCount, StorageSpace>(saved) &&
         areWhole<ArrayIndex, CustomID>(saved) && areWhole<CityTypeComponent, ArrayIndex, Name, ProvinceID>(saved) &&
         areWhole<HousesHolder, CityTypeComponent, ProductionGood>(saved) &&
         areWhole<RomanCastleComponent, CityTypeComponent>(saved) && areWhole<LinkedCity, ArrayIndex>(saved) &&
         areWhole<StartingPlace, ArrayIndex, Name>(saved) &&
         areWhole<TradingPost, ArrayIndex, Name, SeaColonistHolder>(saved) &&
         areWhole<ProvinceStatus, CustomID, Name, ProductionGood, ProductionCoins>(saved) &&
         areWhole<CardScoring, CustomID, Personality, Cost>(saved) &&
         areWhole<CardInBank, CardScoring, DeckIndex>(saved) && areWhole<CardInHandTag, CardScoring, PlayerID>(saved) &&
         areWhole<DiscardedCard, CardScoring, PlayerID>(saved) && areWhole<ForumTile, CustomID>(saved) &&
         areWhole<ForumTileInBank, ForumTile>(saved) && areWhole<ForumTileInHandTag, ForumTile, PlayerID>(saved) &&
         areWhole<LegalCheck, PlayerID, ResultEntityID, Skippability>(saved) &&
         areWhole<CurrentActionTag, LegalCheck>(saved) && areWhole<TimelineListElement, TimelineList>(saved);
}

template <typename... T>
bool hasOneOfEach(const World& saved) {
  return ((saved.Count(With<T>()) == 1) && ...);
}

/// Whether all lists with elements of this type have from `fewest` to `most` elements.
template <typename T>
bool haveLength(const World& saved, int32_t fewest, int32_t most) {
  // Entities without such a list are not looked at, so this does not prove that any list exists.
  return std::ranges::all_of(saved.Entities(With<T>()), [&](Entity entity) {
    const int32_t length = saved.GetBuffer<T>(entity).Length();
    return length >= fewest && length <= most;
  });
}

/// Whether the values of T on these entities are the numbers from 0 on, each of them once, in any order.
template <typename T>
bool areNumbered(const World& saved, const std::vector<Entity>& entities) {
  std::vector<bool> taken(entities.size());
  return std::ranges::all_of(entities, [&](Entity entity) {
    // A negative number becomes a huge one in this cast, so the comparison with the size rejects
    // it as well. There are as many slots as entities, so without repeats no number can be left
    // out: 2, 0, 1 passes, while 0, 1, 1 and 0, 1, 3 fail.
    const auto number = static_cast<size_t>(saved.Get<T>(entity).Value);
    if (number >= taken.size() || taken[number]) return false;
    taken[number] = true;
    return true;
  });
}

/// Whether the players are complete: ids in the order of creation, different places in the turn order, one storehouse
/// each, and partners that belong together. All other player ids must be those of players or of the game itself.
bool hasSeats(const World& saved) {
  const auto players = saved.Entities(With<Order>());
  const auto count = static_cast<int32_t>(players.size());
  // From here on, a player id can be used as an index into players.
  for (int32_t id = 0; id < count; ++id) {
    if (saved.Get<PlayerID>(players[id]).Value != id) return false;
  }
  const auto isSeated = [&](Entity entity) {
    const int32_t id = saved.Get<PlayerID>(entity).Value;
    return (id >= 0 && id < count) || id == LogicConsts::ControllerActionPlayerID;
  };
  const auto hasPartner = [&](Entity player) {
    const auto partnerOf = [&](Entity one) {
      const int32_t id = saved.Get<TeamPlayerID>(one).PlayerID;
      // The id is checked before it is used as an index, and a player without a TeamPlayerID
      // counts as no partner.
      return id >= 0 && id < count && saved.Has<TeamPlayerID>(players[id]) ? players[id] : Entity();
    };
    const Entity partner = partnerOf(player);
    // The link must lead back: 0 to 2 and 2 to 0 passes, 0 to 2 and 2 to 1 does not. Players
    // without a TeamPlayerID are not checked, so a game without teams passes.
    return partner && partner != player && partnerOf(partner) == player;
  };
  // The storehouses are numbered from 0, and their count equals that of the players, so each
  // player id has exactly one. The colonist lists of each place need one element for each player.
  return count >= LogicConsts::MinPlayersNumber && count <= LogicConsts::MaxPlayersNumber &&
         areNumbered<Order>(saved, players) && std::ranges::all_of(saved.Entities(With<PlayerID>()), isSeated) &&
         std::ranges::all_of(saved.Entities(With<TeamPlayerID>()), hasPartner) &&
         areNumbered<PlayerID>(saved, saved.Entities(With<StorehouseGood>())) &&
         saved.Count(With<StorehouseGood>()) == count && haveLength<LandColonistHolder>(saved, count, count) &&
         haveLength<SeaColonistHolder>(saved, count, count);
}

template <typename... Offers>
bool areFilled(const World& saved, Entity action) {
  // An action without a list of this type passes; only a list that is there but empty fails.
  return ((!saved.Has<Offers>(action) || !saved.GetBuffer<Offers>(action).Empty()) && ...);
}

/// Whether each list of choices in the action has at least one element.
bool offersSomething(const World& saved, Entity action) {
  return areFilled<PayGoodsE, SelectActionE, SelectCardFromListE, SelectCardToReturnE, SelectForumTileTypeFromListE,
                   SelectGoodFromListToGainE, SelectGoodFromListToPayE, SelectPersonalityE,
                   SelectRomanCastleToGetGoodFromE, SelectStartingPlaceForColonistsE>(saved, action);
}

bool hasTimeline(const World& saved) {
  const auto lists = saved.Entities(With<TimelineList>());
  const auto typeOf = [&](Entity list) { return saved.Get<TimelineList>(list).TimelineListType; };
  // With exactly two lists, one of each type, there is no room for a third type.
  if (lists.size() != 2 || std::ranges::count(lists, TimelineListType::Expected, typeOf) != 1 ||
      std::ranges::count(lists, TimelineListType::Done, typeOf) != 1) {
    return false;
  }
  return std::ranges::all_of(lists, [&](Entity list) {
    return std::ranges::all_of(saved.GetBuffer<TimelineListElement>(list), [&](const TimelineListElement& element) {
      // Exactly one expected component makes the kind of an action unambiguous. Empty choices
      // matter only for actions still to come, since a player could not answer them; done actions
      // may have them.
      return saved.Has<LegalCheck>(element.Entity) &&
             std::ranges::count_if(saved.ComponentsOf(element.Entity), IsExpected) == 1 &&
             (typeOf(list) == TimelineListType::Done || offersSomething(saved, element.Entity));
    });
  });
}

/// Whether the custom ids have no gaps. Custom ids are given one after the other, and entities with a custom id are
/// never destroyed.
bool hasCustomIds(const World& saved) {
  const auto numbered = saved.Entities(With<CustomID>());
  const int32_t next = saved.Get<CustomIDSystemCounter>(saved.First(With<CustomIDSystemCounter>())).Value;
  // With ids 0 to 39 the counter must be 40. A lower one would give an id a second time.
  return areNumbered<CustomID>(saved, numbered) && next == static_cast<int32_t>(numbered.size());
}

bool hasWholeLists(const World& saved) {
  return haveLength<StorehouseGood>(saved, LogicConsts::GoodTypesCount, LogicConsts::GoodTypesCount) &&
         haveLength<Personality>(saved, 1, 2) && haveLength<LinkedCity>(saved, 2, 2);
}

bool hasKnownValues(const World& saved) {
  return std::ranges::all_of(saved.Entities(), [&](Entity entity) { return HasKnownValues(saved, entity); });
}

}  // namespace

bool HasKnownValues(const World& world, Entity entity) {
  return std::ranges::all_of(world.ComponentsOf(entity), [&](engine::ComponentType type) {
    // A component is one record, but a buffer has one for each element, and an empty buffer
    // passes.
    if (engine::ComponentTypes::Info(type).Shape != engine::ComponentShape::Buffer) {
      return HasKnownValues(world.GetRecord(entity, type));
    }
    return std::ranges::all_of(world.GetBufferRecords(entity, type),
                               [](const engine::Record& element) { return HasKnownValues(element); });
  });
}

std::string_view FaultOf(const World& saved) {
  // Keep the order when adding a check. For instance, hasCustomIds reads the first
  // CustomIDSystemCounter, which exists only because the check for single things has passed.
  constexpr std::pair<bool (*)(const World&), std::string_view> Needs[] = {
      {hasKnownValues, "a value that does not exist"},
      {hasWholeThings, "a thing that lacks a part"},
      {hasOneOfEach<GameData, RulesData, CustomIDSystemCounter, CurrentPlayerTag>,
       "too much or too little of something that a game has once"},
      {hasSeats, "impossible seats"},
      {hasCustomIds, "wrong ids"},
      {hasWholeLists, "a list of the wrong length"},
      {hasTimeline, "an impossible action"},
  };
  const auto* missing = std::ranges::find_if_not(Needs, [&](const auto& need) { return need.first(saved); });
  // An empty text means that no check failed. The texts are literals, so the returned view stays
  // valid after the call.
  return missing == std::end(Needs) ? std::string_view() : missing->second;
}

}  // namespace game
