#pragma once

#include <string>

#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// The name of a province in usual spelling, like "Gallia Cisalpina". Some maps store names in capitals.
std::string ProvinceNameOf(const ReadableGame& model, Entity province);
std::string CityNameOf(const ReadableGame& model, Entity city);

}  // namespace game
