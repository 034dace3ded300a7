#include "game/gameplay/controller/PlaceNames.h"

#include <algorithm>

#include "game/foundation/Enums.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"

namespace game {

namespace {

/// Maps whose names are written in capitals, as on old stones.
constexpr MapName InCapitals[] = {MapName::Balearica, MapName::Cyprvs, MapName::Creta, MapName::Corsica};

std::string inSmallLetters(std::string name) {
  bool isFirst = true;
  for (char& letter : name) {
    if (!isFirst && letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
    isFirst = letter == ' ';
  }
  return name;
}

}  // namespace

std::string ProvinceNameOf(const ReadableGame& model, Entity province) {
  const std::string name = model.GetComponentData<Name>(province).Value.String();
  return std::ranges::count(InCapitals, model.MapName()) > 0 ? name : inSmallLetters(name);
}

std::string CityNameOf(const ReadableGame& model, Entity city) {
  return inSmallLetters(model.GetComponentData<Name>(city).Value.String());
}

}  // namespace game
