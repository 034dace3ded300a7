#include "game/ai/state/AIGameRules.h"

#include "game/rules/model/Expected.h"

namespace game::ai {

AIGameRules::AIGameRules(const ReadableGame& gameModel, const AISearchLimits& limits)
    : rules(gameModel.GetRules()),
      isCurrentExpectedFishmarket(gameModel.Expects<MoveTokenOnFishMarketE>(-1)),
      Limits(limits) {}

}  // namespace game::ai
