/*
 * Maps each sound to the name of its clip through a table indexed by the enum's number.
 */
#include "game/services/media/SoundType.h"

#include <iterator>

namespace game {

namespace {

// Must keep the order of SoundType. Sea moves reuse the clips of land moves, hence the repeated
// names.
constexpr std::string_view Clips[] = {
    "SOUND_CLICK",
    "SOUND_INACTIVE_CLICK",
    "SOUND_POPUP_HIDE",
    "SOUND_POPUP_CLOSE",
    "SOUND_POPUP_SHOW",
    "SOUND_WINDOW_SHOW",
    "SOUND_WINDOW_HIDE",
    "SOUND_WINDOW_REPLACE",
    "SOUND_ON_ENTER_IN_GAMEPAD",
    "SOUND_LAND_COLONIST_MOVE_START",
    "SOUND_LAND_COLONIST_MOVE_END",
    "SOUND_LAND_COLONIST_MOVE_START",
    "SOUND_LAND_COLONIST_MOVE_END",
    "SOUND_BUILD_HOUSE",
    "SOUND_PLAY_CARD",
    "SOUND_PLAY_CARD_OPPONENT",
    "SOUND_YOUR_TURN",
    "SOUND_COINS",
    "SOUND_GAIN_GOODS",
    "SOUND_BUY_COLONIST",
    "SOUND_PUSH",
    "SOUND_FINAL_SCREEN",
    "SOUND_FINAL_SCREEN_IF_YOU_WIN",
    "SOUND_TRYBUN_DISCARDED_CARDS_TO_HAND",
    "SOUND_TRYBUN_CARDS_TO_CENTER",
    "SOUND_TRYBUN_RETURN_TO_HAND",
    "SOUND_BUY_AI_CARD",
    "SOUND_CONFIRM_TURN",
    "SOUND_PRODUCTION",
    "SOUND_SCORE_COUNTER",
};
// Catches an entry missing on one side, as ScoreCounter is 29 and the table has 30 names. Two
// swapped names would go unnoticed.
static_assert(std::size(Clips) == static_cast<size_t>(SoundType::ScoreCounter) + 1);

}  // namespace

std::string_view AudioClipName(SoundType sound) {
  // A negative number becomes a huge unsigned one, so one comparison rejects both ends: -1 and 30
  // give an empty name.
  const auto number = static_cast<size_t>(sound);
  return number < std::size(Clips) ? Clips[number] : std::string_view();
}

}  // namespace game
