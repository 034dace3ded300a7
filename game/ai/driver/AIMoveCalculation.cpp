#include "game/ai/driver/AIMoveCalculation.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/ai/conversion/AITurn.h"
#include "game/ai/conversion/AIVertexToLogicMoveConverter.h"
#include "game/ai/driver/TutorialMoves.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game::ai {
namespace {

constexpr int32_t MaxSafetyLevel = 3;

/// The strength for the next search after `safetyLevel` failed attempts. Each failure lowers the strength by a level.
/// Invalid if even an easy search has failed.
PlayerType levelFor(PlayerType seat, int32_t safetyLevel) {
  constexpr PlayerType Levels[] = {PlayerType::AIHard, PlayerType::AIMedium, PlayerType::AIEasy};
  const int32_t first = seat == PlayerType::AIEasy ? 2 : seat == PlayerType::AIMedium ? 1 : 0;
  return first + safetyLevel < 3 ? Levels[first + safetyLevel] : PlayerType::Invalid;
}

bool canPlanHere(const ReadableGame& model, int32_t playerId) {
  const Entity expected = model.GetExpected(playerId);
  return model.HasComponent<SelectCardFromHandE>(expected) || model.HasComponent<BuyStartingGoodsE>(expected) ||
         model.HasComponent<ShowHintRuleE>(expected) || model.HasComponent<MoveTokenOnFishMarketE>(expected) ||
         model.HasComponent<SelectStartingPlaceForColonistsE>(expected) ||
         model.HasComponent<StartTurnAsAPartnerE>(expected);
}

/// Plays the turn with plain answers. Returns an empty move if they don't lead to its end.
MoveInfo playPlainly(const ReadableGame& game, int32_t playerId) {
  const auto copy = CopyOf(game);
  AITurn turn(*copy, playerId);
  do {
    const MoveInfo next = GenerateFallbackMove(*copy, playerId);
    if (next.Actions.empty() || turn.Play(next.Actions.front()) != ActionStatus::OK) return {};
  } while (copy->GetExpectedPlayerId() == playerId);
  return turn.Finish();
}

}  // namespace

std::unique_ptr<GameModel> CopyOf(const ReadableGame& gameModel) {
  std::unique_ptr<GameModel> copy(static_cast<GameModel*>(gameModel.GetCopy().release()));
  copy->GetSystem<TimelineTruncateSystem>().SetIsAIThread(true);
  return copy;
}

AIMoveCalculation::AIMoveCalculation(const ReadableGame& gameModel, int32_t playerId, const AIExperiment& experiment)
    : current(CopyOf(gameModel)), playerId(playerId), experiment(experiment) {}

AIMoveCalculation::AIMoveCalculation(AIMoveCalculation&&) noexcept = default;
AIMoveCalculation::~AIMoveCalculation() = default;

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

MoveInfo AIMoveCalculation::attempt(int32_t safetyLevel, const std::atomic<bool>& cancelled) const {
  const DecisionPoint point = rewind();
  const ReadableGame& start = *point.Model;
  const PlayerType level = levelFor(start.GetSystem<PlayersSystem>().GetPlayerType(playerId), safetyLevel);
  const bool searches = level != PlayerType::Invalid;
  // Without a search, the player can only play a Tribune, and only if his turn hasn't begun yet.
  if (!searches && !point.DoneSince.empty()) return {};
  AIAlgorithmerTolvarine search(start, playerId, searches ? level : PlayerType::AIEasy, cancelled, experiment);
  if (searches) {
    search.Search({start, playerId, point.DoneSince});
  } else {
    search.PlayDummyMove();
  }
  const auto copy = CopyOf(start);
  return AIVertexToLogicMoveConverter(search, *copy, point.DoneSince).Convert();
}

/// Runs one attempt and returns whether it found a move. An exception counts as a failed attempt and is noted in the
/// answer. Only SearchCancelled is thrown on.
template <typename Find>
bool AIMoveCalculation::find(AIAnswer& answer, Find move) {
  std::string reason;
  try {
    answer.Move = move();
    return !answer.Move.Actions.empty();
  } catch (const SearchCancelled&) {
    throw;
  } catch (const std::exception& error) {
    reason = error.what();
  } catch (...) {
    reason = "unknown";
  }
  answer.Errors.push_back(
      fmt::format("Error in AIAlghoritmer, safertLevel proceeded {}\n{}", answer.SafetyLevel, reason));
  return false;
}

AIAnswer AIMoveCalculation::Run(const std::atomic<bool>& cancelled) const {
  AIAnswer answer;
  if (find(answer, [&] { return GetTutorialMove(*current, playerId).value_or(MoveInfo()); })) return answer;
  const auto smallDecision = [&] {
    answer.IsSearch = !IsMicroDecision(*current, playerId);
    return answer.IsSearch ? MoveInfo() : GenerateMicroDecition(*CopyOf(*current), playerId);
  };
  if (find(answer, smallDecision)) return answer;
  for (; answer.IsSearch && answer.SafetyLevel <= MaxSafetyLevel; ++answer.SafetyLevel) {
    if (find(answer, [&] { return attempt(answer.SafetyLevel, cancelled); })) return answer;
  }
  answer.IsFallback = true;
  answer.Move = {};
  find(answer, [&] { return playPlainly(*current, playerId); });
  return answer;
}

}  // namespace game::ai
