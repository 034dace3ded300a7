#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/catalogue/maps/MapDataHelper.h"
#include "game/shell/newgame/ChoiceCard.h"

namespace game {

/// A map in the list of all maps.
class MapListElement : public engine::Component {
public:
  engine::Ref<ChoiceCard> Card;
  engine::Ref<engine::PictureView> Miniature;
  engine::Ref<engine::Label> MapNameText;
  engine::Ref<engine::Label> SizeText;
  engine::Ref<engine::Label> RecommendedPlayersText;

  void Setup(const game::MapData& mapData);
  const game::MapData& MapData() const { return data; }

private:
  game::MapData data;
};

}  // namespace game
