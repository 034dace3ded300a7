#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/foundation/Enums.h"
#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

class GameplayController;
class IMultiplayerHelper;
class ViewControllersManager;
struct MapData;
struct MessageParameters;

/// How the board is shown.
enum class MapViewType : int32_t { none, view2D, view3D };

/// Trades of the tile Sextus that are still to be made.
struct SextusActionData {
  int32_t ActionsRequested = 0;
  GoodType LastUsedGoodTypeInSextusAction = GoodType::NONE;
};

/// What views, input states and the controller ask about a running game: who plays here, what is answered without a
/// question, what things cost.
class GameplayHelper {
public:
  /// The online service must live as long as the helper. Without one, that of the windows answers.
  explicit GameplayHelper(const ReadableGame& model, ViewControllersManager* windows = nullptr,
                          const IMultiplayerHelper* online = nullptr);

  /// For the scene of these windows, whose parts find it by HelperOf.
  static GameplayHelper& CreateGameplayHelper(const ReadableGame& model, ViewControllersManager& windows);

  const ReadableGame& Game() const { return model; }

  // Players. 9999 is the game itself, -1 nobody.
  /// Whoever may act on this device now.
  int32_t GetLocalPlayerId() const;
  /// Whoever acted on this device last, or does now.
  int32_t GetLastLocalAndHuman() const;
  /// Whoever's cards are shown: while moves are repeated, those of him who asked for it.
  int32_t GetLastLocalAndHumanOrReplayRequester() const;
  PlayerType GetPlayerType(int32_t playerId, bool checkInOnlineRoomProps) const;
  bool IsPlayerLocalAndHuman(int32_t playerId) const;
  /// Several people play on this device.
  bool IsLocalMultiplayerGame() const;
  PlayerColor GetPlayerColor(int32_t playerId) const;
  /// Whoever this device may answer for now. It may be the game itself.
  std::optional<int32_t> CanAnyLocalHumanPlayerMakeAnyMovesNow() const;
  /// The player far away whose automatic answer this device gives.
  std::optional<int32_t> CanLocalPlayerDoCurrentExpectedInsteadOfRemotePlayer() const;
  std::vector<int32_t> GetPlayersOrderListStartingBy(int32_t firstPlayer) const;

  // Turns.
  /// Whether he gets one more turn, once the end of the game has begun.
  bool CanPlayerStillDoItsTurn(int32_t playerId) const;
  bool CheckIfLastTurnTiggeredByThisAction(EndGameReason reason, int32_t currentPlayerId) const;
  /// The done actions of one turn of the game, counted from 0.
  std::vector<Entity> GetTurnData(int32_t turn) const;

  // What needs no choice, and what cannot be taken back.
  /// Answers what is expected of the player, or of the game itself, if there is only one answer. None if it did not.
  std::optional<ActionStatus> MakeAnAutomaticActionIfNeeded(int32_t playerId, GameplayController& controller) const;
  bool IsAnAutomaticAction(Entity expected, int32_t playerId) const;
  bool IsGainGoodsAutomatic(Entity expected) const;
  bool IsPayGoodsExpectedAutomatic(Entity expected) const;
  /// In turns that players take at the same time.
  bool IsParallelActionAutomatic(Entity expected) const;
  /// The type is that of the answer's component; none where the answer is only a list.
  bool ShouldActionBeMarkedAsCantUndo(Entity expected, engine::ComponentType performed) const;

  // Goods. Lists are added up by StorehouseSystem::GetCostArray and EnumsLogic::Add.
  static GoodsArray GetGoodsArray(const std::vector<GainGoodE>& expected);
  static GoodsArray GetGoodsArray(const std::vector<std::vector<GainGoodE>>& expected);
  static GoodsArray SubstractGoodArrays(const GoodsArray& left, const GoodsArray& right);
  static int32_t StorehouseGoodsValue(const GoodsArray& goods);
  /// Without salt and fish.
  static int32_t CountClassicGoods(const GoodsArray& goods);
  static int32_t DistinctCountGoodTypesInArray(const GoodsArray& goods);
  static int32_t GetGoodsCount(const std::vector<GoodTypeWithQuantity>& goods);
  static int32_t GetGoodsOfType(GoodType type, const std::vector<GoodTypeWithQuantity>& goods);
  static std::vector<GoodTypeWithQuantity> MergeGoodsLists(const std::vector<GoodTypeWithQuantity>& first,
                                                           std::vector<GoodTypeWithQuantity> second);
  /// Takes the second list off the first one.
  static void SubstractGoodsLists(std::vector<GoodTypeWithQuantity>& first,
                                  const std::vector<GoodTypeWithQuantity>& second);
  /// What was paid and gained with a done action.
  std::vector<GoodTypeWithQuantity> GetGoodFromAction(Entity action) const;

  // What the storehouse of the current player shows in advance.
  static std::vector<StorehouseGoodStatus> GoodsArrayToStorehouseGoodList(const GoodsArray& goods,
                                                                          StorehouseSlotViewType type);
  /// The slots of a payment. What the player has enough of is taken off his goods.
  static std::vector<StorehouseGoodStatus> GetGoodViewsFromArrayComparison(const GoodsArray& paid,
                                                                           GoodsArray& playerGoods,
                                                                           StorehouseSlotViewType type);
  /// Lowers the goods to what the player has; salt stands in for the rest.
  GoodsArray CheckForSaltConversion(int32_t playerId, GoodsArray& heldGoods) const;
  /// What pays one expected payment. Both arrays lose it. For any goods, the player has chosen some.
  static std::vector<GoodTypeWithQuantity> GetGoodTypesToPayForExpected(std::optional<GoodsArray>& selectedAnyGoods,
                                                                        GoodsArray& playerGoods,
                                                                        const std::vector<PayGoodsE>& payment);
  static std::vector<PayGoodsA> GetPayGoodsAListForExpected(std::optional<GoodsArray>& selectedAnyGoods,
                                                            GoodsArray& playerGoods,
                                                            const std::vector<PayGoodsE>& payment);
  static std::vector<StorehouseGoodStatus> GetStorehouseGoodViewList(
      std::optional<GoodsArray> selectedAnyGoods, const GoodsArray& playerGoods,
      const std::vector<std::vector<PayGoodsE>>& payments);

  // The board.
  /// Chosen once for a scene.
  game::MapViewType MapViewType();
  bool ShouldBeCameraMoveLocked() const;
  bool IsKeyboardFocusedAtInput() const;
  /// Its lower and its upper corner; none where it is not seen.
  std::vector<glm::vec3> GetProvinceBounds(Entity province) const;
  MapData GetCurrentMap() const;
  bool CurrentMapHasRulesModification() const;

  // Choices.
  bool IsDuringArchitectAction() const;
  bool CanLocalPlayerGetAnyGoodFromRomanCastle() const;
  int32_t HowManyColonistsPlayerHasLeft(int32_t playerId) const;
  /// Whether an option that leads to this has anything to do.
  bool CanPlayerChooseAction(int32_t playerId, engine::ComponentType expected) const;
  PersonalityType GetLastPlayedCardPersonality(int32_t playerId) const;

  // The end of the game.
  /// A tag for rich text: the player's house.
  static std::string GetHouseStrokePrefabName(PlayerColor color, bool isTeamplay);
  /// How a pop-up tells that the last round has begun, and what it says. Without a message there is nothing to tell.
  MessageParameters GetParametersForTriggerEndGamePopup(std::string& message) const;

  // What input states and the controller remember.
  /// For whom the moves of others are repeated; -1 while nothing is.
  int32_t ReplayRequesterId = -1;
  int32_t LastSelectedFishMarketActionIndex = -1;
  std::optional<SextusActionData> CachedSextusActionData;

private:
  template <typename T>
  bool isExpected(engine::ComponentType type) const {
    return type == engine::ComponentTypes::Of<T>();
  }
  bool isAIInParallelTurn(int32_t playerId) const;
  bool isAnyForumTileInReach(int32_t playerId) const;
  const IMultiplayerHelper& online() const;
  bool isOnline() const { return model.GameNetworkMode() == GameNetworkMode::Online; }

  const ReadableGame& model;
  ViewControllersManager* windows;
  const IMultiplayerHelper* service;
  game::MapViewType mapViewType = game::MapViewType::none;
};

}  // namespace game
