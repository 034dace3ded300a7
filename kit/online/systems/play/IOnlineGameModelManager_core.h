#pragma once

#include <any>
#include <memory>
#include <vector>

#include "engine/events/Event.h"
#include "game/foundation/Enums.h"
#include "game/foundation/GameModelBase_core.h"
#include "kit/framework/records/Enums.h"

namespace game::online::systems {

/// The place of a player in the order of moves. Players with the same order move at the same time.
struct PlayerOrder_core {
  int32_t PlayerID = 0;
  int32_t Order = 0;

  friend bool operator==(const PlayerOrder_core&, const PlayerOrder_core&) = default;
};

/// The local copy of the room's game. While there is none, functions return an empty value, 0 or Invalid.
class IOnlineGameModelManager_core {
public:
  virtual ~IOnlineGameModelManager_core() = default;

  /// A copy of this copy. It also contains the received moves that still wait for a subscriber of
  /// IGameplaySystem_core::OnOtherPlayerMadeMove. LoadGameModelFromServer removes these, so call that first.
  virtual std::unique_ptr<GameModelBase_core> GetOnlineGameModelCopy() const = 0;
  virtual bool IsModelSet() const = 0;
  virtual void SetGameModel(std::unique_ptr<GameModelBase_core> gameModel) = 0;
  /// The whole game as a text.
  virtual std::string GetModelString() const = 0;

  virtual bool IsGameStartedInGameModel() const = 0;
  virtual bool IsGameEndedInGameModel() const = 0;
  virtual TurnType_core GetCurrentTurnType() const = 0;
  virtual int32_t GetCurrentRoundNumberInGameModel() const = 0;
  virtual game::PlayerType GetPlayerTypeFromInGameId(int32_t playerId) const = 0;

  // Whose turn it is.
  virtual bool IsControllerActionExpected() const = 0;
  virtual bool IsAIActionExpected() const = 0;
  virtual bool CanPlayerMakeMoveInGameModel(int32_t inGameId) const = 0;
  virtual std::vector<PlayerOrder_core> GetPlayersIDInMoveOrder(bool getHumansOnly) const = 0;

  /// Raised after each action of a move that was made. `action` has the type that the game's moves consist of.
  engine::Event<void(const GameModelBase_core& model, const std::any& action)> OnPerformedAction;
  /// Raised when an action is refused.
  engine::Event<void()> OnPerformActionFailed;
};

}  // namespace game::online::systems
