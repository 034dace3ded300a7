#include "game/foundation/GlobalConsts_core.h"

#include <fmt/core.h>

#include <chrono>
#include <utility>

namespace game {

namespace {

constexpr int64_t Second = 1000;
constexpr int64_t Minute = 60 * Second;
constexpr int64_t Hour = 60 * Minute;
constexpr int64_t Day = 24 * Hour;

constexpr std::pair<int, std::string_view> RomanNumerals[] = {
    {1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"}, {90, "XC"}, {50, "L"},
    {40, "XL"},  {10, "X"},   {9, "IX"},  {5, "V"},    {4, "IV"},  {1, "I"}};

/// A duration in two units, such as "3h 5m". The second one is left out if it is 0.
std::string twoUnits(int64_t first, char firstUnit, int64_t second, char secondUnit) {
  auto text = fmt::format("{}{} ", first, firstUnit);
  if (second != 0) text += fmt::format("{}{}", second, secondUnit);
  return text;
}

}  // namespace

int64_t GlobalConsts_core::NowTimeInMilliseconds() {
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

std::string GlobalConsts_core::GetTimeString(int64_t milliseconds) {
  if (milliseconds < Minute) return fmt::format("{}s", milliseconds / Second);
  if (milliseconds < Hour) return fmt::format("{}m", milliseconds / Minute);
  if (milliseconds < Day) return twoUnits(milliseconds / Hour, 'h', milliseconds % Hour / Minute, 'm');
  return twoUnits(milliseconds / Day, 'd', milliseconds % Day / Hour, 'h');
}

std::string GlobalConsts_core::GetTimeLeftString(int64_t sentTime, std::string_view lessThanMinute) {
  const auto now = NowTimeInMilliseconds();
  if (sentTime <= 0 || sentTime > now - Minute) return std::string(lessThanMinute);
  return GetTimeString(now - sentTime);
}

void GlobalConsts_core::ReplaceLocalCharacters(std::string& text) {
  constexpr std::string_view dottedI = "\u0130";
  for (auto place = text.find(dottedI); place != text.npos; place = text.find(dottedI, place)) {
    text.replace(place, dottedI.size(), "I");
  }
}

std::string GlobalConsts_core::ConvertToRomanNumeral(int value) {
  if (value == 0) return "Nulla";
  std::string numeral;
  for (const auto& [worth, letters] : RomanNumerals) {
    for (; value >= worth; value -= worth) numeral += letters;
  }
  return numeral;
}

}  // namespace game
