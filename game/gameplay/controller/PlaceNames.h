#pragma once

#include <string>

#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// As people write it: "Gallia Cisalpina". Some maps have it all in capitals.
std::string ProvinceNameOf(const ReadableGame& model, Entity province);
std::string CityNameOf(const ReadableGame& model, Entity city);

}  // namespace game
