#include "game/windows/look/PlayerTint.h"

#include "game/rules/model/EnumsLogic.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

namespace {

glm::vec4 tintOf(const Color32& bytes) {
  return ColorExtender::FromBytes(bytes.R, bytes.G, bytes.B);
}

}  // namespace

glm::vec4 TintOf(PlayerColor color, bool isTeamPlay) {
  return tintOf(isTeamPlay ? EnumsLogic::GetPlayerGroupColor32(color) : EnumsLogic::GetPlayerColor32(color));
}

glm::vec4 TintOfPartner(PlayerColor color) {
  return tintOf(EnumsLogic::GetPartnerGroupColor32(color));
}

}  // namespace game
