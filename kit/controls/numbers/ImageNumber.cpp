/*
 * Builds picture names from a common prefix: 7 gives num_white_7, and an opening bracket gives
 * num_white_left_bracket.
 */
#include "kit/controls/numbers/ImageNumber.h"

#include <map>

namespace game {

namespace {

constexpr const char* Digits = "num_white_";

}  // namespace

std::string ImageNumber::getNumberSpriteName(int digit) {
  return Digits + std::to_string(digit);
}

std::string ImageNumber::getCharSpriteName(char letter) {
  static const std::map<char, std::string> names = {{'(', "left_bracket"}, {')', "right_bracket"},
                                                    {'+', "plus"},         {'-', "minus"},
                                                    {'/', "slash"},        {'?', "questionmark"}};
  const auto found = names.find(letter);
  // An empty name means that the character has no picture; the base class then leaves the view's
  // picture as it was.
  return found == names.end() ? "" : Digits + found->second;
}

}  // namespace game
