#include "game/gameplay/board/BoardTag.h"

#include "engine/scene/Node.h"
#include "game/rules/maps/Board.h"

namespace game {

namespace {

template <typename Tag>
void link(const std::vector<Tag*>& tags, const std::vector<Entity>& entities) {
  for (size_t i = 0; i < tags.size(); ++i) tags[i]->Entity = entities.at(i);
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

void BoardTag::Show(const BoardPlaces& places) {
  link(ProvincesTags(), places.Provinces);
  link(CitiesTags(), places.Cities);
  link(LinesTags(), places.Lines);
  link(SeaStartingPlacesTags(), places.SeaStarts);
  link(TradingPostTags(), places.Posts);
}

}  // namespace game
