#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/ai/records/AIConst.h"
#include "game/ai/records/AIResources.h"
#include "game/ai/state/AIPaths.h"
#include "game/ai/state/PlayerKey.h"
#include "game/rules/maps/MapRules.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/PlayerBits.h"
#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// A city, a trading post, or a starting place at sea that the map treats as a city.
struct AICity {
  /// What a house costs in goods; without its bricks for the owner of Mamilius.
  const AICost& GetCost(bool mamilcus) const { return mamilcus ? costResourcesNoBric : costResources; }
  /// Every house that stands here makes the next one dearer.
  int32_t CurrentCityCost(bool hasAulusArcadius) const;
  void SetCityCostByTile(ForumTileType tile);

  bool HasHouse(int32_t playerId) const { return HasPlayer(housesOwnersIds, playerId); }
  void SetHouse(int32_t playerId, bool value) { housesOwnersIds = WithPlayer(housesOwnersIds, playerId, value); }
  int32_t howManyCities() const { return std::popcount(static_cast<uint32_t>(housesOwnersIds)); }

  /// The position on the board plus the shift of cities.
  int32_t index = 0;
  int32_t externalID = 0;
  std::string Name;
  AIResourceType cityYield = AIResourceType::Empty;
  /// Bit p stands for a house of player p, on a trading post for his ship.
  int32_t housesOwnersIds = 0;

  AICost standardCostResources, costResources, costResourcesNoBric;
  int32_t costBasicCoins = 0, costCoins = 0;

  /// Position in the board's provinces, or -1.
  int32_t province = -1;
  /// Positions in the board's lines.
  std::vector<int32_t> connectedLines;
  AiColonistType colonistThatCanBePlaced = AiColonistType::Unknown;
  bool isHarbour = false;
  bool isCapitol = false;
  bool isTradingPost = false;
  /// A trading post of incense, which pays coins.
  bool additionalGold = false;
  bool balericaStartingPlace = false;

  bool isRomanCastle = false;
  AIResourceType romanCastleGainBase = AIResourceType::Empty;
  /// Empty once it was taken.
  AIResourceType romanCastleGain = AIResourceType::Empty;
};

struct AIProvince {
  int32_t index = 0;
  int32_t externalID = 0;
  std::string name;
  AIResourceWithQuantity bonus{};
  bool wasProvinceActive = false;
  int32_t coins = 0;
  /// Positions in the board's cities.
  std::vector<int32_t> cities;
  bool additionalCoinsForTradingPostOwners = false;
};

struct AILine {
  /// Some other player's colonist stands here; -1 ignores nobody.
  bool IsHoldAnyColonist(int32_t playerToIgoner) const;
  bool IsHoldAnyColonistByPlayer(int32_t id) const { return colonistOwner[id] == 1; }
  bool CanEndHere() const { return canStep; }
  bool ColonistCanBePlacedHere() const { return canStep && (canHoldMultipleColonists || !IsHoldAnyColonist(-1)); }
  /// Puts the owner's colonist here or takes it away. Throws where the rules allow neither.
  void SetColonist(bool colonist, int32_t owner);

  int32_t index = 0;
  int32_t externalID = 0;
  AiColonistType connectionType = AiColonistType::Land;
  /// How many colonists of the line's kind each player has here.
  std::array<uint8_t, LogicConsts::MaxPlayersNumber> colonistOwner{};
  /// Positions in the board's cities.
  std::vector<int32_t> connectedCities;
  /// Where false, colonists only pass.
  bool canStep = true;
  bool canHoldMultipleColonists = false;
  /// It joins no cities.
  bool dummyLine = false;
};

class AIColonistInfo;

/// The board in plain arrays, with all shortest paths. Lines and cities are named by places, as AIConst says.
class AIBoard {
public:
  /// The seat's own ships may open land routes on some maps.
  AIBoard(const ReadableGame& gameModel, int32_t playerID);

  /// Takes over what moves change and no undo takes back. Both boards show the same game.
  void CopySomeOfTheElements(const AIBoard& boardToCopyFrom);

  AICity& City(int32_t place) { return cities.at(place - AIConst::CityIndexShift); }
  const AICity& City(int32_t place) const { return cities.at(place - AIConst::CityIndexShift); }
  /// Null where no place of this board shows the entity.
  const AICity* GetCityWithEntity(Entity entity) const;
  const AILine* GetLineWithEntity(Entity entity) const;

  /// The player's houses.
  PlayerKey GetBoardKey(int32_t playerId) const;
  /// In how many provinces the cities of a key lie.
  int32_t CountProvinces(PlayerKey key) const;

  /// Steps to a place; NoWay where there is none. Unknown is a colonist who may still become either kind.
  static constexpr int32_t NoWay = 800000;
  int32_t HowFar(int32_t fromId, int32_t toId, AiColonistType colonistType) const;
  /// The same for the owner of CursusArcadius, who passes the others' colonists for nothing; -1 where there is no way.
  int32_t HowFarCursusArcadius(int32_t fromId, int32_t toId, AiColonistType colonistType, int32_t playerId,
                               const AIColonistInfo& colonists) const;
  /// Where the colonist stands, then the lines it enters; empty where there is no way.
  AIPaths::Path GetPath(int32_t from, int32_t to, AiColonistType colonistType) const;
  /// The line where the colonist ends, or -1. An unknown colonist becomes what the shorter way asks for.
  int32_t GetFinalLineId(int32_t fromId, AiColonistType& colonistType, int32_t toId) const;

  void SetCityPriceByTile(ForumTileType tileType);

  std::vector<AICity> cities;
  std::vector<AILine> lines;
  std::vector<AIProvince> provinces;
  /// Places.
  std::vector<int32_t> capitols, tradingPosts;
  int32_t playersCount = 0;
  MapRules map;
  /// The ring of the bonus food: positions of provinces, -1 for steps without one, and where it starts.
  std::array<int32_t, 5> foodQueue;
  int32_t startFoodIndex = 0;

private:
  void addCities(const ReadableGame& gameModel);
  void addProvinces(const ReadableGame& gameModel);
  void addLines(const ReadableGame& gameModel);
  void connect(const ReadableGame& gameModel);
  void refreshChangingElements(const ReadableGame& gameModel);
  const AIPaths& pathsOf(AiColonistType type) const { return type == AiColonistType::Sea ? *seaPaths : *landPaths; }

  const ReadableGame* gameModel;
  /// Copies of the board share them.
  std::shared_ptr<const AIPaths> landPaths, seaPaths;
};

}  // namespace game::ai
