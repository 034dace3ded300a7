#include "tools/sounds/Effects.h"

#include <fmt/format.h>

#include <random>
#include <string>
#include <string_view>
#include <vector>

#include "tools/sounds/Recording.h"

namespace sounds {
namespace {

using enum Instrument;

struct Effect {
  std::string_view Name;
  double Loudness;
  std::vector<Note> Notes;
  /// What is heard many times in a row never sounds quite the same.
  int Takes = 1;
};

constexpr Room Chamber{0.25, 0.35};

// What is heard often is soft.
constexpr double Hint = -24;
constexpr double Touch = -21;
constexpr double Move = -18;
constexpr double Call = -16;
constexpr double Feast = -15;

const Effect Effects[] = {
    {"SOUND_CLICK", Touch, {{Wood, 0, 760, 0.12, 1}}, 4},
    {"SOUND_INACTIVE_CLICK", Touch, {{Wood, 0, 240, 0.15, 1}, {Wood, 0.09, 200, 0.15, 0.7}}},
    {"SOUND_POPUP_SHOW", Touch, {{Lyre, 0, 440, 0.7, 0.7}, {Lyre, 0.07, 587.3, 0.9, 0.8}}},
    {"SOUND_POPUP_HIDE", Touch, {{Lyre, 0, 587.3, 0.7, 0.7}, {Lyre, 0.07, 440, 0.8, 0.6}}},
    {"SOUND_POPUP_CLOSE", Touch, {{Lyre, 0, 440, 0.7, 0.7}, {Lyre, 0.07, 293.7, 0.8, 0.7}}},
    {"SOUND_WINDOW_SHOW", Touch, {{Parchment, 0, 1900, 0.2, 1}, {Parchment, 0.1, 2900, 0.22, 0.8}}, 3},
    {"SOUND_WINDOW_HIDE", Touch, {{Parchment, 0, 2700, 0.18, 0.8}, {Parchment, 0.08, 1500, 0.22, 1}}, 3},
    {"SOUND_WINDOW_REPLACE", Touch, {{Parchment, 0, 1700, 0.16, 1}, {Parchment, 0.12, 2300, 0.2, 0.9}}, 3},
    {"SOUND_ON_ENTER_IN_GAMEPAD", Hint, {{Wood, 0, 1150, 0.08, 1}}, 4},
    {"SOUND_LAND_COLONIST_MOVE_START", Touch, {{Wood, 0, 520, 0.12, 0.6}, {Parchment, 0.02, 900, 0.2, 0.4}}, 3},
    {"SOUND_LAND_COLONIST_MOVE_END", Move, {{Wood, 0, 330, 0.15, 1}, {Drum, 0, 110, 0.2, 0.6}}, 4},
    {"SOUND_BUILD_HOUSE",
     Move,
     {{Stone, 0, 620, 0.2, 0.6}, {Stone, 0.16, 560, 0.2, 0.8}, {Drum, 0.34, 95, 0.3, 0.9}, {Stone, 0.34, 410, 0.25, 1}},
     3},
    {"SOUND_PLAY_CARD", Move, {{Parchment, 0, 3200, 0.13, 1}, {Wood, 0.11, 420, 0.15, 0.7}}, 3},
    {"SOUND_PLAY_CARD_OPPONENT", Touch, {{Parchment, 0, 2200, 0.15, 1}, {Wood, 0.13, 300, 0.15, 0.6}}, 3},
    {"SOUND_YOUR_TURN",
     Call,
     {{Lyre, 0, 293.7, 2.2, 0.8, -0.3},
      {Lyre, 0.09, 440, 2.1, 0.7},
      {Lyre, 0.18, 587.3, 2, 0.7, 0.2},
      {Lyre, 0.27, 698.5, 2, 0.6, 0.3}}},
    {"SOUND_COINS",
     Move,
     {{Coin, 0, 3150, 0.4, 0.8, -0.1},
      {Coin, 0.07, 3720, 0.4, 0.9, 0.1},
      {Coin, 0.12, 2890, 0.4, 0.6},
      {Coin, 0.21, 3380, 0.5, 0.7}},
     4},
    {"SOUND_GAIN_GOODS", Move, {{Drum, 0, 130, 0.25, 1}, {Wood, 0.03, 480, 0.12, 0.5}, {Wood, 0.1, 560, 0.12, 0.4}}, 4},
    {"SOUND_BUY_COLONIST",
     Move,
     {{Coin, 0, 3300, 0.4, 0.5}, {Coin, 0.08, 2950, 0.4, 0.5}, {Wood, 0.24, 360, 0.15, 1}},
     2},
    {"SOUND_PUSH", Move, {{Parchment, 0, 480, 0.3, 1}, {Stone, 0.24, 300, 0.2, 0.3}}},
    {"SOUND_FINAL_SCREEN",
     Feast,
     {{Drum, 0, 80, 0.4, 0.6},
      {Lyre, 0, 146.8, 3, 0.9, -0.3},
      {Lyre, 0.15, 220, 3, 0.8, -0.1},
      {Lyre, 0.3, 293.7, 3, 0.8, 0.1},
      {Lyre, 0.45, 440, 3, 0.7, 0.3},
      {Bell, 0.7, 587.3, 2.6, 0.25}}},
    {"SOUND_FINAL_SCREEN_IF_YOU_WIN",
     Feast,
     {{Drum, 0, 80, 0.4, 0.7},
      {Lyre, 0, 146.8, 3.5, 0.9, -0.3},
      {Lyre, 0.12, 220, 3.5, 0.8, -0.1},
      {Lyre, 0.24, 293.7, 3.5, 0.8},
      {Lyre, 0.36, 370, 3.4, 0.8, 0.1},
      {Lyre, 0.48, 440, 3.3, 0.8, 0.2},
      {Drum, 0.72, 80, 0.4, 0.6},
      {Lyre, 0.72, 587.3, 3, 0.9, 0.3},
      {Bell, 0.72, 587.3, 3, 0.3, -0.1},
      {Bell, 0.96, 740, 2.8, 0.25, 0.2}}},
    {"SOUND_TRYBUN_DISCARDED_CARDS_TO_HAND",
     Move,
     {{Parchment, 0, 2500, 0.12, 0.8}, {Parchment, 0.08, 2800, 0.12, 0.9}, {Parchment, 0.16, 3100, 0.14, 1}}},
    {"SOUND_TRYBUN_CARDS_TO_CENTER", Move, {{Parchment, 0, 2100, 0.2, 1}, {Wood, 0.17, 380, 0.12, 0.4}}},
    {"SOUND_TRYBUN_RETURN_TO_HAND", Move, {{Parchment, 0, 3000, 0.12, 1}, {Parchment, 0.09, 2300, 0.16, 0.9}}},
    {"SOUND_BUY_AI_CARD", Move, {{Coin, 0, 3200, 0.4, 0.4}, {Parchment, 0.1, 2600, 0.15, 1}}},
    {"SOUND_CONFIRM_TURN",
     Move,
     {{Wood, 0, 520, 0.12, 0.6}, {Lyre, 0.02, 293.7, 1.2, 0.8}, {Lyre, 0.1, 440, 1.4, 0.8}}},
    {"SOUND_PRODUCTION",
     Move,
     {{Drum, 0, 140, 0.2, 0.8},
      {Wood, 0.02, 390, 0.15, 0.6},
      {Drum, 0.14, 165, 0.2, 0.8},
      {Wood, 0.16, 470, 0.15, 0.6}},
     3},
    {"SOUND_SCORE_COUNTER", Touch, {{Lyre, 0, 880, 0.35, 1}}},
};

/// The same hand once more: never as high, as strong and as quick as before.
std::vector<Note> playAgain(std::vector<Note> notes, int take) {
  std::mt19937 random(take);
  const auto about = [&](double reach) { return 1 + reach * (2. * random() / std::mt19937::max() - 1); };
  for (auto& note : notes) {
    note.Pitch *= about(0.05);
    note.Loudness *= about(0.2);
    note.At *= about(0.12);
  }
  return notes;
}

}  // namespace

void RecordEffects(const std::filesystem::path& folder) {
  for (const auto& effect : Effects) {
    const std::string name(effect.Name);
    Record(effect.Notes, Chamber, effect.Loudness, folder / (name + ".ogg"));
    for (int take = 2; take <= effect.Takes; ++take) {
      Record(playAgain(effect.Notes, take), Chamber, effect.Loudness, folder / fmt::format("{}.{}.ogg", name, take));
    }
  }
}

}  // namespace sounds
