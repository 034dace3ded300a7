/*
 * Builds text keys from the name of an enum and the name of its value, such as
 * "TimeLimitForMove_LiveGame", and translates them. A new value therefore needs a text under its
 * key. Live games also get their own icon.
 */
#include "game/online/menus/RoomOptionTexts.h"

#include <fmt/format.h>

#include "game/foundation/EnumNames.h"
#include "game/online/desk/IRooms.h"
#include "game/services/texts/FillText.h"

namespace game {

std::string GetTimeLimitDescription(TimeLimitForMove limit) {
  // NameOf only knows values up to 255, and that of LiveGame is higher.
  const auto name = limit == TimeLimitForMove::LiveGame ? "LiveGame" : NameOf(limit);
  return Translate(fmt::format("TimeLimitForMove_{}", name));
}

std::string_view GetTimeLimitIcon(TimeLimitForMove limit) {
  return limit == TimeLimitForMove::LiveGame ? "ic_clock_synchronous" : "ic_timer";
}

std::string GetCharacterSelectionSettingsDescription(CharacterSelectionSettings settings) {
  return Translate(fmt::format("CharacterSelectionSettings_{}", NameOf(settings)));
}

}  // namespace game
