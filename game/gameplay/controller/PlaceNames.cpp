#include "game/gameplay/controller/PlaceNames.h"

#include <algorithm>

#include "game/foundation/Enums.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"

namespace game {

namespace {

/// The maps on which the names of provinces stay in capitals.
constexpr MapName MapsInCapitals[] = {MapName::Balearica, MapName::Cyprvs, MapName::Creta, MapName::Corsica};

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
  std::string name = model.GetComponentData<Name>(province).Value.String();
  const bool staysInCapitals = std::ranges::find(MapsInCapitals, model.MapName()) != std::end(MapsInCapitals);
  return staysInCapitals ? name : inSmallLetters(std::move(name));
}

std::string CityNameOf(const ReadableGame& model, Entity city) {
  return inSmallLetters(model.GetComponentData<Name>(city).Value.String());
}

}  // namespace game
