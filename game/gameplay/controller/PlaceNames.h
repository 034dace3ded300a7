#pragma once

#include <string>

#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// The name of a province with large first letters, like "Gallia Cisalpina". On a few maps, it stays in capitals.
std::string ProvinceNameOf(const ReadableGame& model, Entity province);
std::string CityNameOf(const ReadableGame& model, Entity city);

}  // namespace game
