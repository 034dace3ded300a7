#include "game/ai/driver/AIMoveCalculation.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/ai/conversion/AIVertexToLogicMoveConverter.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game::ai {
namespace {

constexpr int32_t MaxSafetyLevel = 3;

/// Every failure costs a strength; nothing is searched below the easy one.
PlayerType levelFor(PlayerType seat, int32_t safetyLevel) {
  constexpr PlayerType Levels[] = {PlayerType::AIHard, PlayerType::AIMedium, PlayerType::AIEasy};
  const int32_t first = seat == PlayerType::AIEasy ? 2 : seat == PlayerType::AIMedium ? 1 : 0;
  return first + safetyLevel < 3 ? Levels[first + safetyLevel] : PlayerType::Invalid;
}

bool canPlanHere(const GameModel& model, int32_t playerId) {
  const Entity expected = model.GetExpected(playerId);
  return model.HasComponent<SelectCardFromHandE>(expected) || model.HasComponent<BuyStartingGoodsE>(expected) ||
         model.HasComponent<ShowHintRuleE>(expected) || model.HasComponent<MoveTokenOnFishMarketE>(expected) ||
         model.HasComponent<SelectStartingPlaceForColonistsE>(expected) ||
         model.HasComponent<StartTurnAsAPartnerE>(expected);
}

}  // namespace

std::unique_ptr<GameModel> CopyOf(const GameModel& gameModel) {
  return std::unique_ptr<GameModel>(static_cast<GameModel*>(gameModel.GetCopy().release()));
}

AIMoveCalculation::AIMoveCalculation(const GameModel& gameModel, int32_t playerId)
    : current(CopyOf(gameModel)), playerId(playerId) {}

AIMoveCalculation::DecisionPoint AIMoveCalculation::rewind() const {
  DecisionPoint point{CopyOf(*current), {}};
  GameModel& model = *point.Model;
  while (!canPlanHere(model, playerId)) {
    const auto done = model.GetMoveInfoFromMoveEntity(model.GetLastDoneMoveEntity(-1));
    if (!done || !model.Revert(-1)) break;
    point.DoneSince.insert(point.DoneSince.begin(), *done);
  }
  return point;
}

MoveInfo AIMoveCalculation::attempt(const GameModel& start, int32_t safetyLevel,
                                    const std::atomic<bool>& cancelled) const {
  const PlayerType level = levelFor(start.GetSystem<PlayersSystem>().GetPlayerType(playerId), safetyLevel);
  const bool searches = level != PlayerType::Invalid;
  AIAlgorithmerTolvarine search(start, playerId, searches ? level : PlayerType::AIEasy, cancelled);
  searches ? search.Search() : search.PlayDummyMove();
  const auto copy = CopyOf(start);
  return AIVertexToLogicMoveConverter(search, *copy).Convert();
}

AIAnswer AIMoveCalculation::Run(const std::atomic<bool>& cancelled) const {
  AIAnswer answer;
  try {
    if (IsMicroDecition(*current, playerId)) {
      answer.Move = GenerateMicroDecition(*CopyOf(*current), playerId);
      return answer;
    }
    answer.IsSearch = true;
    const DecisionPoint point = rewind();
    for (; answer.SafetyLevel <= MaxSafetyLevel; ++answer.SafetyLevel) {
      try {
        answer.Move = attempt(*point.Model, answer.SafetyLevel, cancelled);
        // Where the turn had begun, the move must begin the same way.
        auto& actions = answer.Move.Actions;
        const auto [done, next] = std::ranges::mismatch(point.DoneSince, actions);
        if (done != point.DoneSince.end()) throw std::runtime_error("AI: the turn began otherwise");
        actions.erase(actions.begin(), next);
        if (!actions.empty()) return answer;
      } catch (const SearchCancelled&) {
        throw;
      } catch (const std::exception& error) {
        answer.Errors.push_back(
            fmt::format("Error in AIAlghoritmer, safertLevel proceeded {}\n{}", answer.SafetyLevel, error.what()));
      }
    }
  } catch (const SearchCancelled&) {
    throw;
  } catch (const std::exception& error) {
    answer.Errors.emplace_back(error.what());
  }
  answer.IsFallback = true;
  answer.Move = GenerateFallbackMove(*current, playerId);
  return answer;
}

}  // namespace game::ai
