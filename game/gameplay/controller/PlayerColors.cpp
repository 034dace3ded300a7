#include "game/gameplay/controller/PlayerColors.h"

#include <fmt/format.h>

#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

bool IsTeamPlay(const ReadableGame& model) {
  return model.GetRules().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
}

glm::vec4 TintOf(const ReadableGame& model, PlayerColor color) {
  return TintOf(color, IsTeamPlay(model));
}

glm::vec4 TintOf(const ReadableGame& model, int32_t playerId) {
  return TintOf(model, model.GetSystem<PlayersSystem>().GetPlayerColor(playerId));
}

std::string FigureInText(std::string_view figure, PlayerColor color, bool isTeamPlay) {
  return fmt::format("<prefab={}{} Variant{}>", figure, isTeamPlay ? "TeamPlay" : "", EnumsLogic::ToIndex(color));
}

}  // namespace game
