#pragma once

#include <string_view>

#include "game/gameplay/board/places/PlaceView.h"
#include "game/rules/model/CityType.h"

namespace game {

/// Adds a starting place at sea.
PlaceView& AddSeaStartingPlace(engine::Node& layer, Entity place, std::string_view name);
/// Adds a trading post, with the picture of its kind.
PlaceView& AddTradingPost(engine::Node& layer, Entity post, std::string_view name, TradingPostType type);

}  // namespace game
