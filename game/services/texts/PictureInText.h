#pragma once

#include <string>
#include <string_view>

namespace game {

/// Behind a number of coins.
constexpr std::string_view CoinInText = "<icon=ic_playerspanel_coins>";

/// A small picture among the words of a text.
inline std::string PictureInText(std::string_view picture) {
  return std::string("<icon=").append(picture).append(">");
}

}  // namespace game
