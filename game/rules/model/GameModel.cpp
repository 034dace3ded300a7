/*
 * Builds a playable model in one of three ways: from new-game options, from a saved dictionary, or
 * as a copy of another model. The first fills a fresh world through setupWorld, while the other
 * two hand a finished world to loadWorld. Both ways run initSystems, which fetches the systems
 * that the rest of the model uses through pointers, and end by caching the current player. The
 * world must therefore be in place, with its rules, before initSystems runs. Saving goes the
 * opposite way, through toDict.
 */
#include "game/rules/model/GameModel.h"

#include "engine/world/WorldFile.h"
#include "game/foundation/Base64.h"
#include "game/foundation/JsonValues.h"
#include "game/foundation/SavedGameData.h"
#include "game/rules/board/BoardSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/BuyStartingGoodsSystem.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/model/RandomizerSystem.h"
#include "game/rules/model/RuleSystems.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/SavedWorld.h"
#include "game/rules/timeline/CurrentRoundSystem.h"
#include "game/rules/timeline/PlayersOrderSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TeamPlaySystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game {
namespace {

constexpr auto WorldName = "Tolvarine";
// These keys are shared by toDict and the loading constructor, so changing one cuts off existing
// saves. Without the world key loading throws, but a missing game type or room is passed over
// silently.
constexpr auto WorldKey = "world";
constexpr auto GameNameKey = "gameName";
constexpr auto GameAppVersionKey = "gameVersion";
constexpr auto GameNetworkModeKey = "gameNetworkMode";
constexpr auto GameModeTypeKey = "gameType";
constexpr auto RoomIdKey = "roomId";

/// Returns the options unchanged. Throws GameModelError if no game can be made from them.
const NewGameData& checked(const NewGameData& data) {
  const auto seats = static_cast<int32_t>(data.PlayersData.size());
  // Options without rule variants are judged by the default rules, so the seat limits below apply
  // to them too.
  const RulesDataContainer rules = data.RulesDataContainer.value_or(RulesDataContainer());
  const bool teamPlay = rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
  const bool tutorial = data.GameModeType == GameModeType::Tutorial;
  const int32_t fewest = teamPlay ? LogicConsts::MinPlayersNumberInTeamPlay : LogicConsts::MinPlayersNumber;
  // A tutorial without team play has the same lower and upper limit, so it accepts exactly
  // MinPlayersNumber seats.
  const int32_t most = tutorial ? LogicConsts::MinPlayersNumber : LogicConsts::MaxPlayersNumber;
  if (seats < fewest || seats > most || (teamPlay && seats % LogicConsts::PlayersInTeam != 0)) {
    throw GameModelError(fmt::format("A game like this cannot have {} seats.", seats));
  }
  if (data.RulesDataContainer && !rules.IsValid()) throw GameModelError("The rule variants of the game do not exist.");
  return data;
}

std::unique_ptr<engine::World> newWorld(std::string name) {
  // Component types must be registered before a world is made or loaded; the loading constructor
  // does the same for itself.
  RegisterComponentTypes();
  return std::make_unique<engine::World>(std::move(name));
}

}  // namespace

GameModel::GameModel(const NewGameData& newGameData) : ReadableGame(checked(newGameData), newWorld(WorldName)) {
  gameModeType = newGameData.GameModeType;
  setupWorld(newGameData);
}

GameModel::GameModel(const NewGameData& newGameData, int32_t seed)
    : ReadableGame(checked(newGameData), newWorld(fmt::format("{} {}", WorldName, seed))) {
  // The seed has to be set before setupWorld creates the cards. For a tutorial, setupWorld sets
  // TutorialSeed afterwards, which replaces the seed given here.
  GetSystem<RandomizerSystem>().SetSpecificSeed(seed);
  setupWorld(newGameData);
}

GameModel::GameModel(const JsonDictionary& dict) {
  // Has to be read before loadWorld, because initSystems passes the online setting on to the
  // systems that need it.
  gameNetworkMode = initObject<game::GameNetworkMode>(dict, GameNetworkModeKey);
  gameName = initObject<std::string>(dict, GameNameKey);
  gameAppVersion = initObject<std::string>(dict, GameAppVersionKey);
  if (dict.Contains(GameModeTypeKey)) gameModeType = initObject<game::GameModeType>(dict, GameModeTypeKey);
  if (dict.Contains(RoomIdKey)) roomId = initObject<std::string>(dict, RoomIdKey);
  if (!dict.Contains(WorldKey)) throw GameModelError("The saved game holds no world.");
  RegisterComponentTypes();
  auto saved = engine::LoadWorld(FromBase64(dict.At(WorldKey)), WorldName);
  // The world is checked while it is still a local variable, so a faulty one is dropped by the
  // exception before any rule system is built on it.
  if (const auto fault = FaultOf(*saved); !fault.empty()) {
    throw GameModelError(fmt::format("The saved game holds {}.", fault));
  }
  loadWorld(std::move(saved));
}

GameModel::GameModel(const GameModel& source) : ReadableGame(source) {
  // The copy gets its own world, and loadWorld fetches the systems from that one. Pointers into
  // the source's world would let moves on the copy change the source.
  loadWorld(source.world->Copy(fmt::format("{} Copy", WorldName)));
  // The board's connections are handed over separately, and only after loadWorld, since the call
  // needs the board system of the new world.
  GetSystem<BoardSystem>().SetConnections(source.GetSystem<BoardSystem>().Map());
}

GameModel::~GameModel() = default;

std::unique_ptr<GameModelBase_core> GameModel::GetCopy() const {
  // The copy constructor is private, so std::make_unique could not call it.
  return std::unique_ptr<GameModelBase_core>(new GameModel(*this));
}

JsonDictionary GameModel::toDict() const {
  JsonDictionary dict;
  AddObject(dict, GameNameKey, gameName);
  AddObject(dict, GameAppVersionKey, gameAppVersion);
  AddObject(dict, GameNetworkModeKey, gameNetworkMode);
  AddObject(dict, GameModeTypeKey, gameModeType);
  AddObject(dict, RoomIdKey, roomId);
  AddByteArrayFormatedString(dict, WorldKey, GetWorldFormattedString());
  return dict;
}

std::string_view GameModel::Fault() const {
  return FaultOf(*world);
}

std::string GameModel::GetWorldFormattedString() const {
  return ToBase64(engine::SaveWorld(*world));
}

void GameModel::FillSavedGameData(SavedGameData& record) const {
  // The caller may pass a record that was filled before; without clearing, the players would be
  // listed twice.
  record.PlayersData.clear();
  for (const PlayerData& player : playersSystem->GetPlayersData()) {
    record.PlayersData.emplace_back(playersSystem->GetPlayerType(player.PlayerId),
                                    playersSystem->GetPlayerColor(player.PlayerId));
  }
  record.SaveMap = MapName();
  record.Round = timelineSystem->GetRoundNumber();
  record.IsFinished = gameDataSystem->IsGameEnded();
  record.RulesDataContainer = GetRules();
}

void GameModel::SetAsInitialized() {
  gameDataSystem->SetAsInitialized();
}

void GameModel::loadWorld(std::unique_ptr<engine::World> loaded) {
  world = std::move(loaded);
  initSystems();
  // The fish market is set up again after loading. The opening actions of setupGame are not
  // repeated here, as they belong only to a new game.
  if (EnumsLogic::IsAnyFishMarketEnabled(GetRules().ruleVariantFishMarket))
    GetSystem<FishMarketSystem>().SetupFishMarket();
  cacheFrequentlyUsedVariables();
}

void GameModel::setupWorld(const NewGameData& newGameData) {
  // The rules come first because initSystems and setupGame read them back through GetRules.
  GetSystem<RulesSystem>().SetRulesData(newGameData);
  if (newGameData.GameModeType == game::GameModeType::Tutorial) {
    GetSystem<RandomizerSystem>().SetSpecificSeed(TutorialSeed);
  }
  // The playersSystem pointer is not set until initSystems runs, hence the detour through
  // GetSystem. The player entities exist before setupGame sets them up.
  GetSystem<PlayersSystem>().CreatePlayersEntities(newGameData);
  initSystems();
  setupGame(GetRules());
  cacheFrequentlyUsedVariables();
}

/// Creates the contents of a new game except the board, without undo records.
void GameModel::setupGame(const RulesDataContainer& rules) {
  GetSystem<CurrentRoundSystem>().Init();
  GetSystem<PlayersOrderSystem>().AssignCurrentPlayerTagToFirstPlayer(rules);
  playersSystem->SetupPlayers();
  GetSystem<PlayerCardsSystem>().CreateAndSetupAllPlayersCards();
  GetSystem<CardBankSystem>().CreateAndSetupCardsInBank(rules);
  // The pointer is set only if the Forum Tabelum variant is enabled, so this test stands for the
  // variant.
  if (forumTilesSystem) {
    forumTilesSystem->CreateAllForumTiles();
    forumTilesSystem->InitActionsAtBegginingOfTheGame();
  }
  if (rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled) {
    GetSystem<TeamPlaySystem>().InitActionsAtBegginingOfTheGame();
  }
  if (rules.ruleVariantAlternativeStart == RuleVariantAlternativeStart::Enabled) {
    GetSystem<BuyStartingGoodsSystem>().InitActionsAtBegginingOfTheGame();
  }
  if (EnumsLogic::IsAnyFishMarketEnabled(rules.ruleVariantFishMarket)) {
    GetSystem<FishMarketSystem>().SetupFishMarket();
    GetSystem<FishMarketSystem>().InitActionsAtBegginingOfTheGame();
  }
  // Runs after the variants have made their own opening actions, so that it works on a complete
  // start.
  currentActionSystem->InitActionsAtBegginingOfTheGame();
}

void GameModel::initSystems() {
  componentSystem = &GetSystem<AddAndRemoveComponentsSystem>();
  currentActionSystem = &GetSystem<CurrentActionSystem>();
  playersSystem = &GetSystem<PlayersSystem>();
  timelineSystem = &GetSystem<TimelineSystem>();
  gameDataSystem = &GetSystem<GameDataSystem>();
  timelineTruncateSystem = &GetSystem<TimelineTruncateSystem>();

  const bool isOnlineGame = gameNetworkMode == game::GameNetworkMode::Online;
  timelineTruncateSystem->SetIsOnlineGame(isOnlineGame);
  GetSystem<TriggerProductionInAProvinceSystem>().isOnlineGame = isOnlineGame;

  const RulesDataContainer rules = GetRules();
  // The rule systems are built for this world and these rules, so they must be rebuilt whenever
  // the world is replaced.
  systems = std::make_unique<RuleSystems>(*world, rules);
  if (rules.ruleVariantForumTabelum == RuleVariantForumTabelum::Enabled) {
    forumTilesSystem = &GetSystem<game::ForumTilesSystem>();
  }
}

void GameModel::cacheFrequentlyUsedVariables() {
  // The two values below are derived from this id, so it must be refreshed first. Code that
  // changes the current player has to call this method afterwards, as moves and undos do, or
  // queries such as GetLastHumanPlayerId answer for the wrong player.
  cachedCurrentPlayerId = currentActionSystem->GetCurrentPlayerId();
  cachedCurrentPlayerEntity = playersSystem->GetPlayerEntityWithID(cachedCurrentPlayerId);
  cachedPrevoiusHumanPlayerId =
      playersSystem->GetPreviousHumanPlayerIDBasedOnGivenCurrentPlayerID(cachedCurrentPlayerId);
  // Scores can change even if the current player stays the same, so they are marked as outdated on
  // each call.
  GetSystem<ScoringSystem>().MakeCachedScoringDirty();
}

}  // namespace game
