#include "game/foundation/PlayerTypes.h"

#include <algorithm>
#include <array>

#include "game/foundation/Enums.h"

namespace game {

namespace {

constexpr std::array ByStrength = {PlayerType::Invalid, PlayerType::Human, PlayerType::AIEasy, PlayerType::AIMedium,
                                   PlayerType::AIHard};

}  // namespace

PlayerType ToPlayerType(int value) {
  return value > 0 && value < std::ssize(ByStrength) ? ByStrength[value] : PlayerType::Invalid;
}

int ToInt(PlayerType playerType) {
  const auto found = std::ranges::find(ByStrength, playerType);
  return found == ByStrength.end() ? 0 : static_cast<int>(found - ByStrength.begin());
}

PlayerType ToLowerAIType(PlayerType playerType) {
  return ToPlayerType(ToInt(playerType) - 1);
}

bool IsAI(PlayerType playerType) {
  return static_cast<uint32_t>(playerType) > static_cast<uint32_t>(PlayerType::Human);
}

}  // namespace game
