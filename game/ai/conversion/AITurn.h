#pragma once

#include <optional>
#include <span>

#include "game/rules/model/Answers.h"
#include "game/rules/model/ReadableGame.h"

namespace game {
class GameModel;
}

namespace game::ai {

/// A turn that is played on a copy of the game: it keeps the answers that the rules accepted.
class AITurn {
public:
  /// A turn may have begun already: while it is gone over again, what was done takes the place of the answers.
  AITurn(GameModel& model, int32_t playerId, std::span<const ActionInfo> begun = {});

  /// What the rules expect of the player now; nothing when others are to act.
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

  /// What comes next of the turn that has begun; null once all of it was repeated.
  const ActionInfo* NextBegun() const { return begun.empty() ? nullptr : begun.data(); }
  /// Throws where the rules refuse now what they accepted before.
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

  // Answers that need no plan.
  /// The plain yes to a kind of action that leaves no choice; nothing for the other kinds.
  std::optional<ActionStatus> AnswerPlainly();
  ActionStatus AddPayGoods();
  /// All that the storehouse has room for, the cheapest goods first.
  ActionStatus AddGainGoods();
  /// The first plain answer that the rules accept, for any kind.
  ActionStatus AnswerAnyhow();
  /// The same, but it declines only what it has no use for.
  ActionStatus AnswerEagerly();

  /// All accepted answers, with what they mention named for every copy of the game.
  MoveInfo Finish() const;

  const ReadableGame& Model;
  const int32_t PlayerId;

private:
  ActionStatus playFirst(const std::vector<ActionInfo>& answers);

  GameModel& game;
  std::span<const ActionInfo> begun;
  MoveInfo result;
};

/// The decisions that need no search: in parallel turns, at the end of the game and while it is set up. Plays until the
/// turn ends or others are to act.
MoveInfo GenerateMicroDecition(GameModel& gameModel, int32_t playerID);
bool IsMicroDecition(const ReadableGame& gameModel, int32_t playerID);

/// One answer to what is expected now, whatever it is, after which the turn can go on: the first one of the wishes that
/// the rules accept, or else a plain one. None only where the rules accept none.
MoveInfo GenerateFallbackMove(const ReadableGame& gameModel, int32_t playerId, std::vector<ActionInfo> wishes = {});

}  // namespace game::ai
