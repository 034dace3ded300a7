#pragma once

#include <optional>
#include <span>

#include "game/rules/model/Answers.h"
#include "game/rules/model/ReadableGame.h"

namespace game {
class GameModel;
}

namespace game::ai {

/// Plays a turn of an AI player on a copy of the game, and collects the answers that the rules accepted.
class AITurn {
public:
  /// Begins a turn on the copy. `begun` holds the actions that were already made in the turn: until all of them are
  /// repeated, Play repeats the next one and ignores its argument.
  AITurn(GameModel& model, int32_t playerId, std::span<const ActionInfo> begun = {});

  /// The action that the rules expect of the player now. Null if other players are to act.
  Entity Expected() const { return Model.GetExpected(PlayerId); }
  engine::ComponentType ExpectedType() const { return Model.GetCurrentExpectedComponentType(PlayerId); }
  template <typename T>
  bool Expects() const {
    const Entity expected = Expected();
    return expected && Model.HasComponent<T>(expected);
  }
  template <typename T>
  std::vector<T> Offered() const {
    return Model.GetBetterList<T>(Expected());
  }

  /// The next action of `begun` to be repeated. Null once all of them are repeated.
  const ActionInfo* NextBegun() const { return begun.empty() ? nullptr : begun.data(); }
  /// Repeats the next action of `begun`. Throws if the rules refuse it this time.
  void Repeat();

  ActionStatus Play(const ActionInfo& answer);
  template <typename T>
  ActionStatus Answer(const T& choice) {
    ActionInfo answer(PlayerId);
    answer.ComponentDataList.push_back(engine::Record::Of(choice));
    return Play(answer);
  }
  template <typename T>
  ActionStatus AnswerWithList(const std::vector<T>& elements) {
    if (elements.empty()) return Skip();
    ActionInfo answer(PlayerId);
    answer.BufferElementDataList.emplace_back();
    for (const T& element : elements) answer.BufferElementDataList.back().push_back(engine::Record::Of(element));
    return Play(answer);
  }
  ActionStatus Skip();

  // Plain answers, which need no search.
  /// Answers the expected action if its kind leaves no choice, and returns the result. Otherwise does nothing and
  /// returns nullopt.
  std::optional<ActionStatus> AnswerPlainly();
  ActionStatus AddPayGoods();
  /// Takes all goods that the storehouse has room for, the cheapest first.
  ActionStatus AddGainGoods();
  /// Gives the first answer of a fixed list that the rules accept. Works for every kind of expected action, and skips
  /// it where that is allowed.
  ActionStatus AnswerWithFirstAccepted();

  /// The accepted answers as a move that can be made on every copy of the game.
  MoveInfo Finish() const;

  const ReadableGame& Model;
  const int32_t PlayerId;

private:
  ActionStatus playFirst(const std::vector<ActionInfo>& answers);

  GameModel& game;
  std::span<const ActionInfo> begun;
  MoveInfo result;
};

/// Makes the decisions that need no search: in parallel turns, during setup and at the end of the game. Plays until the
/// turn ends or other players are to act.
MoveInfo GenerateMicroDecition(GameModel& gameModel, int32_t playerID);  // Misspelt: GenerateMicroDecision.
bool IsMicroDecision(const ReadableGame& gameModel, int32_t playerID);

/// Returns one answer to what is expected now, after which the turn can go on: the first of `wishes` that the rules
/// accept, otherwise a plain answer. The move is empty if the rules accept no answer.
MoveInfo GenerateFallbackMove(const ReadableGame& gameModel, int32_t playerId, std::vector<ActionInfo> wishes = {});

}  // namespace game::ai
