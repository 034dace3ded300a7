#include "game/catalogue/cards/SpecialistWarning.h"

#include <fmt/format.h>

#include "game/foundation/EnumNames.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/LocalizationHelper_core.h"

namespace game {

SpecialistWarning GetTitleAndTextByProduction(PersonalityType personality) {
  if (!EnumsLogic::IsSpecialistPersonality(personality)) return {};
  const auto name = NameOf(personality);
  return {LanguageManager::GetLocalized(fmt::format("LKey_{}", name)),
          LocalizationHelper_core::GetLocalizedStringWithFormatParams(
              "LKey_SpecialistWarning", {fmt::format("<prefab=Specialist_{}DarkBgVariant>", name)})};
}

}  // namespace game
