/*
 * Plays one player's turn on a GameModel by way of Play, which records the accepted answers in
 * `result`. While actions of `begun` are left, Play passes them to the rules through Repeat
 * instead. Finish gives out the record as a move. GenerateMicroDecition drives the same class in a
 * loop, for decisions that need no search.
 */
#include "game/ai/conversion/AITurn.h"

#include <fmt/format.h>

#include <stdexcept>

#include "game/foundation/EnumNames.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/GameModel.h"

namespace game::ai {

AITurn::AITurn(GameModel& model, int32_t playerId, std::span<const ActionInfo> begun)
    : Model(model), PlayerId(playerId), game(model), begun(begun) {}

ActionStatus AITurn::Play(const ActionInfo& answer) {
  if (!begun.empty()) {
    Repeat();
    return ActionStatus::OK;
  }
  // A refused answer leaves `result` as it was, so callers can try another one. Repeated actions
  // don't get here, so the finished move holds only what is new.
  const ActionStatus status = game.MakeMove(answer);
  if (status == ActionStatus::OK) result.Actions.push_back(answer);
  return status;
}

void AITurn::Repeat() {
  // Needs a non-empty `begun`; Play and the converter check that first.
  const ActionStatus status = game.MakeMove(begun.front());
  if (status != ActionStatus::OK) {
    throw std::runtime_error(fmt::format("AI: what was done before is refused now with {}", NameOf(status)));
  }
  begun = begun.subspan(1);
}

ActionStatus AITurn::Skip() {
  ActionInfo answer(PlayerId);
  answer.Skipped = true;
  return Play(answer);
}

MoveInfo AITurn::Finish() const {
  // Works on a copy, so it can also be called in mid-turn, as the converter does for its error
  // text.
  MoveInfo move = result;
  move.Map = Model.GetSystem<CustomIDSystem>().GetMap(move);
  return move;
}

bool IsMicroDecision(const ReadableGame& gameModel, int32_t playerID) {
  const Entity expected = gameModel.GetExpected(playerID);
  return gameModel.GetSystem<GameDataSystem>().GetCurrentTurnType() == TurnType::Parallel ||
         gameModel.HasComponent<TriggerEndGameE>(expected) ||
         gameModel.HasComponent<SelectForumTileTypeFromListE>(expected) ||
         gameModel.HasComponent<SelectStartingPlaceForColonistsE>(expected);
}

MoveInfo GenerateMicroDecition(GameModel& gameModel, int32_t playerID) {
  AITurn turn(gameModel, playerID);
  while (turn.ExpectedType() && !turn.Expects<EndGameFlagE>()) {
    // Turns of other players may have been played in between. Stop if this player can now choose a card, which needs a
    // search.
    if (turn.Expects<SelectCardFromHandE>() || turn.Expects<MoveTokenOnFishMarketE>()) break;
    // Both are read before the answer, which changes what the rules expect.
    const bool isEnd = turn.Expects<ConfirmEndTurnE>() || turn.Expects<TriggerEndGameE>();
    const auto expected = turn.ExpectedType();
    const ActionStatus status = turn.AnswerWithFirstAccepted();
    if (status != ActionStatus::OK) {
      throw std::runtime_error(
          fmt::format(">>>>Unknown micro decision {} <<<<", engine::ComponentTypes::Info(expected).Name));
    }
    if (isEnd) break;
  }
  return turn.Finish();
}

}  // namespace game::ai
