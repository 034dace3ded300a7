#include "game/windows/look/PlayerTint.h"

#include "game/rules/model/EnumsLogic.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

glm::vec4 TintOf(PlayerColor color, bool isTeamPlay) {
  const Color32 bytes = isTeamPlay ? EnumsLogic::GetPlayerGroupColor32(color) : EnumsLogic::GetPlayerColor32(color);
  return ColorExtender::FromBytes(bytes.R, bytes.G, bytes.B);
}

}  // namespace game
