#pragma once

#include <string_view>

#include "game/gameplay/board/places/PlaceView.h"
#include "game/rules/model/CityType.h"

namespace game {

struct SeaStartingPlaceTag;

/// Adds a starting place at sea. If no line begins there, the player can never choose it.
PlaceView& AddSeaStartingPlace(engine::Node& layer, const SeaStartingPlaceTag& tag);
/// Adds a trading post, with the picture of its kind.
PlaceView& AddTradingPost(engine::Node& layer, Entity post, std::string_view name, TradingPostType type);

}  // namespace game
