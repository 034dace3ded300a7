#include "game/foundation/GlobalPrefsExtensions.h"

#include "game/foundation/Enums.h"

namespace game {

namespace {

constexpr std::pair<MapName, std::string_view> MapHints[] = {
    {MapName::Ionium, "skipIoniumHintNextTime"},       {MapName::Balearica, "skipBalearicaHintNextTime"},
    {MapName::Aegyptus, "skipAegyptusHintNextTime"},   {MapName::Creta, "skipCretaHintNextTime"},
    {MapName::Britannia, "skipBritanniaHintNextTime"}, {MapName::Germania, "skipGermaniaHintNextTime"},
    {MapName::Gallia, "skipGalliaHintNextTime"},       {MapName::Corsica, "skipCorsicaHintNextTime"},
};

const std::pair<MapName, std::string_view>* findHint(MapName mapName) {
  const auto* found = std::ranges::find(MapHints, mapName, &std::pair<MapName, std::string_view>::first);
  return found == std::end(MapHints) ? nullptr : found;
}

}  // namespace

GlobalPrefsExtensions& GlobalPrefsExtensions::Instance() {
  static GlobalPrefsExtensions instance;
  return instance;
}

bool GlobalPrefsExtensions::SkipThisMapHintNextTime(MapName mapName) {
  const auto* hint = findHint(mapName);
  return hint && ReadSetting(hint->second, false);
}

void GlobalPrefsExtensions::SetSkipMapHintNextTime(MapName mapName, bool value) {
  if (const auto* hint = findHint(mapName)) WriteSetting(hint->second, value);
}

RulesDataContainer GlobalPrefsExtensions::GetPrefferedSingleGameData() const {
  RulesDataContainer rules{};
  rules.SetupFromHashedValue(preferredRules.Get());
  return rules.IsValid() ? rules : RulesDataContainer{};
}

}  // namespace game
