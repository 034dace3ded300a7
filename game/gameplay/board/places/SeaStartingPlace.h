#pragma once

#include <string_view>

#include "game/gameplay/board/places/PlaceView.h"
#include "game/rules/model/CityType.h"

namespace game {

/// A place at sea where ships wait for their first journey.
PlaceView& AddSeaStartingPlace(engine::Node& layer, Entity place, std::string_view name);
/// The end of a ship's journey, with what is traded there.
PlaceView& AddTradingPost(engine::Node& layer, Entity post, std::string_view name, TradingPostType type);

}  // namespace game
