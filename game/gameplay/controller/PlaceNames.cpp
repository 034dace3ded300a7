#include "game/gameplay/controller/PlaceNames.h"

#include <string_view>

#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"

namespace game {

namespace {

bool isOneOf(char letter, std::string_view letters) {
  return letters.find(letter) != letters.npos;
}

/// Replaces V by U where it is a vowel. On the boards, names are written like Roman inscriptions, which have only V.
std::string withU(std::string name) {
  for (size_t at = name.size(); at-- > 0;) {
    if (name[at] != 'V') continue;
    const char before = at > 0 ? name[at - 1] : ' ';
    const char after = at + 1 < name.size() ? name[at + 1] : ' ';
    const bool isConsonant = isOneOf(after, "AEIOUY") && isOneOf(before, " AEIOVYLR");
    if (!isConsonant) name[at] = 'U';
  }
  return name;
}

std::string inSmallLetters(const std::string& inCapitals) {
  std::string name = withU(inCapitals);
  bool isFirst = true;
  for (char& letter : name) {
    if (!isFirst && letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
    isFirst = letter == ' ';
  }
  return name;
}

}  // namespace

std::string ProvinceNameOf(const ReadableGame& model, Entity province) {
  return inSmallLetters(model.GetComponentData<Name>(province).Value.String());
}

std::string CityNameOf(const ReadableGame& model, Entity city) {
  return inSmallLetters(model.GetComponentData<Name>(city).Value.String());
}

}  // namespace game
