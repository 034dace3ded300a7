#include "game/workbench/AITests.h"

#include <algorithm>

#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {
namespace {

template <typename Answer, typename Condition>
bool anyAnswer(const MoveInfo& move, Condition condition) {
  bool found = false;
  for (const ActionInfo& action : move.Actions) {
    action.ForEachAnswer([&](const engine::Record& answer) {
      found = found || (answer.Is<Answer>() && condition(answer.As<Answer>()));
    });
  }
  return found;
}

template <typename Answer>
bool has(const MoveInfo& move) {
  return anyAnswer<Answer>(move, [](const Answer&) { return true; });
}

bool CheckIfSelectedPersonality(const MoveInfo& move, PersonalityType personality) {
  return anyAnswer<SelectPersonalityA>(
      move, [&](const SelectPersonalityA& answer) { return answer.SelectedPersonality == personality; });
}

bool CheckIfSelectedAction(const MoveInfo& move, int32_t action) {
  return anyAnswer<SelectActionA>(move, [&](const SelectActionA& answer) { return answer.SelectedActionID == action; });
}

/// A rule of thumb. Returns a text if the move breaks it, or else an empty one.
using AITest = std::string (*)(const ReadableGame& gameModel, const MoveInfo& move);

/// Choosing goods with a full storehouse is a fault, unless the partner has room for the goods, or the move first makes
/// room at the fish market.
std::string AIInventoryTest(const ReadableGame& gameModel, const MoveInfo& move) {
  const auto& storehouses = gameModel.GetSystem<StorehouseSystem>();
  const auto hasRoom = [&storehouses](int32_t player) {
    return player != -1 && storehouses.GetStorageSpaceLeft(storehouses.GetStorehouseEntityWithPlayerID(player)) > 0;
  };
  const int32_t player = move.Actions.front().PlayerID;
  const int32_t partner = gameModel.GetSystem<PlayersSystem>().GetPartnersId(player);
  const bool isBroken = !hasRoom(player) && !hasRoom(partner) && !has<MoveTokenOnFishMarketA>(move) &&
                        CheckIfSelectedPersonality(move, PersonalityType::Prefect) && CheckIfSelectedAction(move, 0);
  return isBroken ? "AI did prefect -> resources on 0 inventory space" : "";
}

/// Playing an Architect without building or moving is a fault, unless the card is the partner's, because an Architect
/// may have nothing to do in the partner's turn.
std::string AIHaveEmptyArchitectTest(const ReadableGame& /*gameModel*/, const MoveInfo& move) {
  const bool isBroken = CheckIfSelectedPersonality(move, PersonalityType::Architect) &&
                        !has<StartTurnAsAPartnerA>(move) && !has<BuildHousesA>(move) && !has<MoveColonistsA>(move) &&
                        !has<MoveColonistsToTradingPostsA>(move);
  return isBroken ? "AI have empty Architect in move Tree" : "";
}

}  // namespace

std::vector<std::string> TestAIMove(const ReadableGame& gameModel, const MoveInfo& move) {
  std::vector<std::string> broken;
  if (move.Actions.empty()) return broken;
  for (const AITest test : {AIInventoryTest, AIHaveEmptyArchitectTest}) {
    if (const std::string text = test(gameModel, move); !text.empty()) broken.push_back(text);
  }
  return broken;
}

}  // namespace game
