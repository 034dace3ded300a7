#pragma once

#include <string>

#include "game/rules/model/Entity.h"

namespace game {

class GameModel;

/// As people write it: "Gallia Cisalpina". Some maps have it all in capitals.
std::string ProvinceNameOf(const GameModel& model, Entity province);
std::string CityNameOf(const GameModel& model, Entity city);

}  // namespace game
