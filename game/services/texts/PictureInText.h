#pragma once

#include <string>
#include <string_view>

namespace game {

/// The icon that follows a number of coins.
constexpr std::string_view CoinInText = "<icon=ic_playerspanel_coins>";

/// The tag that shows a picture within a text.
inline std::string PictureInText(std::string_view picture) {
  return std::string("<icon=").append(picture).append(">");
}

}  // namespace game
