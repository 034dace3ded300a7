#include "game/gameplay/board/BoardTag.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/scene/Node.h"
#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/PlaceName.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/board/StartingPlaceSystem.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameModel.h"

namespace game {

namespace {

/// Finds the entity of each tag by its name. Both sides must have the same places.
template <typename Tag>
void link(const GameModel& model, const std::vector<Tag*>& tags, std::vector<Entity> entities) {
  for (Tag* tag : tags) {
    const Name name = PlaceName(tag->GetNode().Name);
    const auto found = std::ranges::find_if(
        entities, [&](Entity entity) { return model.GetComponentData<Name>(entity).Value == name.Value; });
    if (found == entities.end()) throw BoardError(fmt::format("The game has no place named {}.", name.Value.View()));
    tag->Entity = *found;
    entities.erase(found);
  }
  if (entities.empty()) return;
  throw BoardError(
      fmt::format("The board has no place named {}.", model.GetComponentData<Name>(entities.front()).Value.View()));
}

}  // namespace

std::vector<ProvinceTag*> BoardTag::ProvincesTags() const {
  return GetNode().FindAllBelow<ProvinceTag>();
}
std::vector<CityTag*> BoardTag::CitiesTags() const {
  return GetNode().FindAllBelow<CityTag>();
}
std::vector<LineTag*> BoardTag::LinesTags() const {
  return GetNode().FindAllBelow<LineTag>();
}
std::vector<SeaStartingPlaceTag*> BoardTag::SeaStartingPlacesTags() const {
  return GetNode().FindAllBelow<SeaStartingPlaceTag>();
}
std::vector<TradingPostTag*> BoardTag::TradingPostTags() const {
  return GetNode().FindAllBelow<TradingPostTag>();
}

void BoardTag::CreateBoard(GameModel& model, int32_t seedModifier) {
  auto& world = model.World();
  auto& provinces = world.GetSystem<ProvincesSystem>();
  const bool fishMarket = EnumsLogic::IsAnyFishMarketEnabled(model.GetRules().ruleVariantFishMarket);
  for (ProvinceTag* tag : ProvincesTags()) {
    // With the fish market a province of free choice always gives fish.
    tag->Entity = tag->FreeChoiceGood && fishMarket
                      ? provinces.CreateImmutableProvinceEntity(tag->GetNode().Name, tag->TradingPostType,
                                                                {GoodType::FISH, 2}, tag->BonusFoodOrder)
                      : provinces.CrteateProvinceEntity(tag->GetNode().Name, tag->TradingPostType, tag->BonusFoodOrder,
                                                        tag->FreeChoiceGood);
  }

  auto& cities = world.GetSystem<CitiesSystem>();
  for (CityTag* tag : CitiesTags()) {
    const auto* province = tag->GetNode().FindAbove<ProvinceTag>();
    tag->Entity = cities.CreateCityEntity(tag->GetNode().Name,
                                          {tag->ColonistType, tag->CityType, tag->IsHarbor, tag->IsRomanCastle},
                                          province ? province->Entity : Entity());
  }
  for (SeaStartingPlaceTag* tag : SeaStartingPlacesTags()) {
    tag->Entity = world.GetSystem<StartingPlaceSystem>().CreateSeaStartingPlace(tag->GetNode().Name);
  }
  for (TradingPostTag* tag : TradingPostTags()) {
    tag->Entity = world.GetSystem<TradingPostSystem>().CreateTradingPost(tag->GetNode().Name, tag->TradingPostType);
  }
  for (LineTag* tag : LinesTags()) {
    tag->Entity = world.GetSystem<LinesSystem>().CreateLineEntity(
        {tag->ColonistType, tag->OnlyVirtualHolders, tag->AllowMultipleColonists, tag->AllowPassOverIfColonistPresent},
        tag->StartLinkedCity->Entity, tag->EndLinkedPlace->Entity);
  }

  const auto connected = places();
  for (size_t i = 0; i < connected.size(); ++i) world.Put(connected[i], ArrayIndex{static_cast<int32_t>(i)});
  auto& board = world.GetSystem<BoardSystem>();
  board.SetConnections(connect(connected));

  for (const PlaceTag* tag : GetNode().FindAllBelow<PlaceTag>()) {
    if (tag->StartingColonistType) world.Put(tag->Entity, StartingPlace{*tag->StartingColonistType});
  }
  if (const auto status = board.SetupColonists(); status != ActionStatus::OK) {
    throw BoardError(
        fmt::format("The first colonists cannot be placed on {}: {}.", GetNode().Name, static_cast<int32_t>(status)));
  }
  cities.SetupGoodsInCities(seedModifier, model.GameModeType() == GameModeType::Tutorial);
  cities.SetupGoodsInRomanCastles(provinces.SetupGoodsInProvinces(), seedModifier);
}

void BoardTag::LoadBoard(GameModel& model) {
  auto& world = model.World();
  link(model, ProvincesTags(), world.GetSystem<ProvincesSystem>().GetAllProvinces());
  link(model, CitiesTags(), world.GetSystem<CitiesSystem>().GetAllCities());
  link(model, SeaStartingPlacesTags(), world.GetSystem<StartingPlaceSystem>().GetAllSeaStartingPlaces());
  link(model, TradingPostTags(), world.GetSystem<TradingPostSystem>().GetAllTradingPosts());

  // Lines have no names: their ends and their kind tell them apart.
  auto& lines = world.GetSystem<LinesSystem>();
  auto open = lines.GetAllLines();
  for (LineTag* tag : LinesTags()) {
    const std::vector<Entity> ends{tag->StartLinkedCity->Entity, tag->EndLinkedPlace->Entity};
    const bool sea = tag->ColonistType == ColonistType::SeaColonist;
    const auto found = std::ranges::find_if(open, [&](Entity line) {
      return model.HasComponent<SeaColonistHolder>(line) == sea &&
             std::ranges::is_permutation(lines.GetEnds(line), ends);
    });
    if (found == open.end()) throw BoardError(fmt::format("The game has no line {}.", tag->GetNode().Name));
    tag->Entity = *found;
    open.erase(found);
  }
  if (!open.empty()) throw BoardError("The game has lines that the board does not have.");

  auto& board = world.GetSystem<BoardSystem>();
  std::vector<Entity> connected(places().size());
  for (const auto& [place, index] : board.GetAllLinkedEntities()) {
    if (index < 0 || index >= static_cast<int32_t>(connected.size()) || connected[index]) {
      throw BoardError("The places of the game are numbered wrongly.");
    }
    connected[index] = place;
  }
  if (!std::ranges::is_permutation(connected, places())) throw BoardError("A place of the game has no number.");
  board.SetConnections(connect(connected));
}

std::vector<Entity> BoardTag::places() const {
  std::vector<Entity> entities;
  const auto append = [&](const auto& tags) {
    for (const auto* tag : tags) entities.push_back(tag->Entity);
  };
  append(CitiesTags());
  append(LinesTags());
  append(SeaStartingPlacesTags());
  append(TradingPostTags());
  return entities;
}

/// A colonist steps from a place onto its lines, and from a line onto those that meet it at one of its ends. Who may
/// use a link is told by the line that it starts from.
ConnectionMap BoardTag::connect(std::vector<Entity> connectedEntities) const {
  ConnectionMap map(std::move(connectedEntities));
  const auto row = [&](Entity place) {
    return static_cast<int32_t>(std::ranges::find(map.ConnectedEntities, place) - map.ConnectedEntities.begin());
  };
  const auto lines = LinesTags();
  for (const LineTag* line : lines) {
    const PlaceTag* ends[] = {line->StartLinkedCity.Get(), line->EndLinkedPlace.Get()};
    for (const PlaceTag* end : ends) map.SetConnection(row(end->Entity), row(line->Entity), 1, line->ColonistType);
    for (const LineTag* other : lines) {
      const PlaceTag* otherEnds[] = {other->StartLinkedCity.Get(), other->EndLinkedPlace.Get()};
      if (other == line || std::ranges::find_first_of(ends, otherEnds) == std::end(ends)) continue;
      map.SetConnection(row(line->Entity), row(other->Entity), line->Distance, line->ColonistType);
    }
  }
  for (const SeaStartingPlaceTag* start : SeaStartingPlacesTags()) {
    for (const auto& line : start->AdjacentLines) {
      map.SetConnection(row(start->Entity), row(line->Entity), 1, ColonistType::SeaColonist);
    }
  }
  return map;
}

}  // namespace game
