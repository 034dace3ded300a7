#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"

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
  explicit GameplayHelper(GameModel& model, ViewControllersManager* windows = nullptr,
                          IMultiplayerHelper* online = nullptr);

  /// The one of the running game; none without a game.
  static GameplayHelper* Instance();
  /// The same game has the same one as long as its scene lives.
  static GameplayHelper& CreateGameplayHelper(GameModel& model, ViewControllersManager& windows);
  static void ClearInstance();

  // Players. 9999 is the game itself, -1 nobody.
  /// Whoever may act on this device now.
  int32_t GetLocalPlayerId() const;
  /// Whoever's cards are shown.
  int32_t GetLastLocalAndHuman() const;
  int32_t GetLastLocalAndHumanOrReplayRequester() const;
  PlayerType GetPlayerType(int32_t playerId, bool checkInOnlineRoomProps) const;
  bool IsPlayerLocalAndHuman(int32_t playerId) const;
  bool IsLocalMultiplayerGame() const;
  PlayerColor GetPlayerColor(int32_t playerId) const;
  /// Whoever this device may answer for now, and what is expected of him.
  struct LocalMove {
    int32_t PlayerId = -1;
    Entity Expected;
  };
  std::optional<LocalMove> CanAnyLocalHumanPlayerMakeAnyMovesNow() const;
  /// The player far away whose automatic answer this device gives.
  std::optional<int32_t> CanLocalPlayerDoCurrentExpectedInsteadOfRemotePlayer() const;
  std::vector<int32_t> GetPlayersOrderList() const;
  std::vector<int32_t> GetPlayersOrderListStartingBy(int32_t firstPlayer) const;
  int32_t GetPlayerIdWithOrder(int32_t order) const;

  // Turns.
  bool CanPlayerStillDoItsTurn(int32_t playerId) const;
  bool CheckIfLastTurnTiggeredByThisAction(EndGameReason reason, int32_t currentPlayerId) const;
  /// The done actions of one turn, counted from 0.
  std::vector<Entity> GetTurnData(int32_t turn) const;

  // What needs no choice, and what cannot be taken back.
  /// Answers what is expected of the player if only one answer is possible. None where it did not.
  std::optional<ActionStatus> MakeAnAutomaticActionIfNeeded(int32_t playerId, GameplayController& controller);
  bool IsAnAutomaticAction(Entity expected, int32_t playerId) const;
  bool ShouldActionBeAutomaticlyUndo(Entity lastDoneAction) const;
  /// The type is that of the answer's component; none where the answer is only a list.
  bool ShouldActionBeMarkedAsCantUndo(Entity expected, engine::ComponentType performed) const;

  // Goods.
  static GoodsArray GetGoodsArray(const std::vector<GainGoodE>& expected);
  static GoodsArray GetGoodsArray(const std::vector<std::vector<GainGoodE>>& expected);
  static GoodsArray SubstractGoodArrays(const GoodsArray& left, const GoodsArray& right);
  static int32_t StorehouseGoodsValue(const GoodsArray& goods);
  static int32_t CountClassicGoods(const GoodsArray& goods);
  static int32_t DistinctCountGoodTypesInArray(const GoodsArray& goods);
  static GoodsArray GoodTypeWithQuantityListToArray(const std::vector<GoodTypeWithQuantity>& list);
  static int32_t GetGoodsCount(const std::vector<GoodTypeWithQuantity>& goods);
  static int32_t GetGoodsOfType(GoodType type, const std::vector<GoodTypeWithQuantity>& goods);
  static std::vector<GoodTypeWithQuantity> MergeGoodsLists(const std::vector<GoodTypeWithQuantity>& first,
                                                           const std::vector<GoodTypeWithQuantity>& second);
  static void AddGoodToList(std::vector<GoodTypeWithQuantity>& list, const GoodTypeWithQuantity& good);
  /// Takes the second list off the first one.
  static void SubstractGoodsLists(std::vector<GoodTypeWithQuantity>& first,
                                  const std::vector<GoodTypeWithQuantity>& second);
  std::vector<GoodTypeWithQuantity> GetGoodFromAction(Entity action) const;
  /// The price of one in a trade.
  int32_t GetValueForGood(GoodType good, int32_t playerId, ForumTileType context, TradeActionType trade) const;

  // What the storehouse of the current player shows in advance.
  static std::vector<StorehouseGoodStatus> GoodsArrayToStorehouseGoodList(const GoodsArray& goods,
                                                                          StorehouseSlotViewType type);
  /// Takes what is paid off the player's goods where he has enough.
  static std::vector<StorehouseGoodStatus> GetGoodViewsFromArrayComparison(const GoodsArray& paid,
                                                                           GoodsArray& playerGoods,
                                                                           StorehouseSlotViewType type);
  /// Lowers the goods to what the player has. Salt stands in for the rest.
  GoodsArray CheckForSaltConversion(int32_t playerId, GoodsArray& heldGoods) const;
  /// What pays one expected payment. Both arrays lose it. For a payment of any goods, the player has chosen some.
  static std::vector<GoodTypeWithQuantity> GetGoodTypesToPayForExpected(std::optional<GoodsArray>& selectedAnyGoods,
                                                                        GoodsArray& playerGoods,
                                                                        const std::vector<PayGoodsE>& payment);
  static std::vector<PayGoodsA> GetPayGoodsAListForExpected(std::optional<GoodsArray>& selectedAnyGoods,
                                                            GoodsArray& playerGoods,
                                                            const std::vector<PayGoodsE>& payment);
  static std::vector<StorehouseGoodStatus> GetStorehouseGoodViewList(
      const std::optional<GoodsArray>& selectedAnyGoods, const GoodsArray& playerGoods,
      const std::vector<std::vector<PayGoodsE>>& payments);

  // The board.
  /// Chosen once for a scene.
  game::MapViewType MapViewType();
  void ResetMapViewType() { mapViewType = MapViewType::none; }
  bool ShouldBeCameraMoveLocked() const;
  bool IsKeyboardFocusedAtInput() const;
  /// Its lower and its upper corner; none where it is not seen.
  std::vector<glm::vec3> GetProvinceBounds(Entity province) const;
  MapData GetCurrentMap() const;
  bool CurrentMapHasRulesModification() const;

  // Choices that are to come.
  bool IsDuringArchitectAction() const;
  bool CanLocalPlayerGetAnyGoodFromRomanCastle() const;
  int32_t HowManyColonistsPlayerHasLeft(int32_t playerId) const;
  /// Whether an option has anything to do.
  bool CanPlayerChooseAction(int32_t playerId, engine::ComponentType expected) const;
  PersonalityType GetLastPlayedCardPersonality(int32_t playerId) const;

  // The end of the game.
  /// A tag for rich text: the player's house.
  static std::string GetHouseStrokePrefabName(PlayerColor color, bool isTeamplay);
  /// How a pop-up tells that the last round has begun, and what it says. Without a message there is nothing to tell.
  MessageParameters GetParametersForTriggerEndGamePopup(std::string& message) const;
  /// A colonist went further than five lines in this turn.
  bool UnlockAchievement10(int32_t playerId) const;

  // What input states remember from one to the next.
  int32_t ReplayRequesterId = -1;
  int32_t LastSelectedFishMarketActionIndex = -1;
  std::optional<SextusActionData> CachedSextusActionData;
  bool UnlockAchievement4 = false;

private:
  GameModel& model;
  ViewControllersManager* windows;
  IMultiplayerHelper* online;
  game::MapViewType mapViewType = game::MapViewType::none;
};

}  // namespace game
