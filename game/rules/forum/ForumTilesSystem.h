#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/Interfaces.h"
#include "game/rules/model/State.h"

namespace game {

class IAutoForumTileSystem;
class IPlayableTileSystem;

/// The forum tiles: the row on offer with the pile behind it, who owns which, and when they act. A tile that lies
/// neither in the row nor with a player was played and is gone. Questions that find no tile are answered with the null
/// entity, -1 or an empty list.
class ForumTilesSystem : public engine::System,
                         public IUndoResult,
                         public IAfterActionUpdate,
                         public IAfterCurrentActionChanged {
public:
  /// Places 0 to 3 of the row lie open.
  static constexpr int32_t RevealedCount = 4;

  // Set-up of a new game. It belongs to the start and leaves no undo record.
  void CreateAllForumTiles();
  void InitActionsAtBegginingOfTheGame();
  /// Deals every tile that nobody owns into the row.
  void SetupForumTiles(Entity requester);

  // The row.
  int32_t GetIndexOfForumTileEntity(Entity tile) const;
  /// Records where a tile lies, before it moves.
  void AddForumTileIndexChangedResult(Entity requester, Entity forumTileEntity, int32_t prevIndex);
  /// Closes the gaps. What comes up from the pile stays hidden until secrets are shown.
  void ShiftForumTilesIndexes(Entity requester, bool addResult);
  std::vector<Entity> GetRevealedForumTiles(bool includeTilesWithSecretTag) const;
  std::vector<TileInForumData> GetRevealedForumTilesData(bool includeTilesWithSecretTag) const;
  std::vector<TileInForumData> GetAllForumTilesDataInBank(bool includeTilesWithSecretTag) const;
  std::vector<Entity> GetForumTilesInDeck() const;
  std::vector<Entity> GetForumTilesInDiscard() const;
  Entity GetForumTileEnityWithIndex(int32_t index) const;
  Entity GetForumTileEntityFromBankWithType(ForumTileType type) const;

  // All tiles of the game.
  std::vector<ForumTileType> GetAllForumTileTypesOfPlayabilityType(ForumTilePlayability playability) const;
  Entity GetForumTileEntityWithType(ForumTileType type) const;

  // Owners.
  /// Gives a tile to the player who acts.
  void GiveTile(Entity action, Entity tile);
  std::vector<Entity> GetPlayerForumTiles(int32_t playerId) const;
  Entity GetPlayerForumTileOfType(ForumTileType type, int32_t playerId) const;
  std::vector<ForumTile> GetForumTilesOwnedByPlayer(int32_t playerId) const;
  std::vector<ForumTileType> GetPlayersForumTileTypes(int32_t playerId) const;
  std::vector<ForumTileData> GetPlayersForumTileData(int32_t playerId) const;
  bool HasPlayerTile(int32_t playerId, ForumTileType type) const;
  int32_t GetPlayerWhoHasVictoriaForumTile() const;
  int32_t GetBonusPointsFromForumTiles(int32_t playerId) const;

  // Playing.
  /// UnkownError for a tile that its owner never plays.
  ActionStatus CanPlayerPlayThisForumTileNow(int32_t playerId, ForumTileType type) const;
  /// Lets a playable tile of either kind do what it does.
  void PlayCitizenForumTile(Entity requester, ForumTileType type, int32_t playerId);
  bool WasForumTilePlayedInThisTurn(ForumTileType type, int32_t playerId) const;

  /// The highest place of the row from which so many cards, returned to the hand, pay for a tile, or -1.
  static int32_t GetMaxiumumPossibleForumTileIndexForNumberOfCardsReturned(int32_t numberOfCards);
  static int32_t GetNumberOfCardsForForumTileIndex(int32_t index);

  void UndoResult(Entity entity) override;
  void AfterActionUpdate(Entity currentActionEntity) override;
  void AfterCurrentActionChanged(Entity requester) override;

protected:
  void OnCreate() override;

private:
  bool isEnabled() const;
  bool isTeamPlay() const;
  std::vector<TileInForumData> row() const;
  IPlayableTileSystem* findPlayable(ForumTileType type) const;
  void offerTileForReturnedCards(Entity action);
  void offerTileForPartnersCards(Entity action);
  void playTileGainedBy(Entity action);
  template <typename Act>
  void letTilesAct(int32_t playerId, Act act) const;

  std::vector<IAutoForumTileSystem*> autoForumTiles;
  std::vector<IPlayableTileSystem*> playableForumTiles;
};

}  // namespace game
