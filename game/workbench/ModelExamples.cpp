#include "game/workbench/ModelExamples.h"

#include <fmt/format.h>

#include "game/ai/driver/AIMoveCalculation.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/JsonDictionary.h"
#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/maps/Board.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/EntityRemapperSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/model/State.h"
#include "game/workbench/FixedAnswers.h"

namespace game {
namespace {

constexpr int32_t Controller = LogicConsts::ControllerActionPlayerID;

std::unique_ptr<GameModel> newGame(const BoardFile& board) {
  NewGameData data;
  data.MapName = board.Map;
  data.PlayersData = {{"Julia", PlayerType::Human, PlayerColor::Red}, {"Marcus", PlayerType::Human, PlayerColor::Blue}};
  data.RulesDataContainer.emplace().ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  auto model = std::make_unique<GameModel>(data);
  CreateBoard(*model, board, 0);
  model->SetAsInitialized();
  return model;
}

std::string textOf(Entity entity) {
  return fmt::format("{}:{}", entity.Index, entity.Version);
}

/// Whether a player's turn can neither go on nor end, such as after a Prefect without a province.
bool isStuck(const GameModel& model, int32_t playerId) {
  const Entity expected = model.GetExpected(playerId);
  return expected && playerId != Controller && !model.HasComponent<EndGameFlagE>(expected) &&
         ai::GenerateFallbackMove(model, playerId).Actions.empty();
}

std::string personalitiesOf(const GameModel& model, int32_t slot) {
  std::string text;
  const Entity card = model.GetSystem<CardBankSystem>().GetCardOnIndex(slot);
  for (const auto personality : model.GetSystem<PersonalitiesSystem>().GetPersonalities(card)) {
    text += fmt::format("Personality type: {}\n", NameOf(personality));
  }
  return text;
}

std::string printCities(const GameModel& model) {
  std::string text;
  for (const Entity city : model.GetSystem<CitiesSystem>().GetAllCities()) {
    text += fmt::format("City index: {}; name: {}\n", textOf(city), model.GetComponentData<Name>(city).Value.View());
  }
  return text;
}

}  // namespace

const std::vector<Key<ModelExamples>>& ModelExamples::Keys() {
  static const std::vector<Key<ModelExamples>> table{
      {'0', "moves for the first player", [](auto& game) { return game.MakeMove(0); }},
      {'1', "moves for the second player", [](auto& game) { return game.MakeMove(1); }},
      {'\t', "moves for the game itself", [](auto& game) { return game.MakeMove(Controller); }},
      {'Q', "builds a house of the first player in every city", &ModelExamples::buildHousesEverywhere},
      {' ', "moves for whoever is to act",
       [](auto& game) { return game.MakeMove(game.gameModel->GetExpectedPlayerId()); }},
      {'R', "takes the last action back", &ModelExamples::undo},
      {'P', "coins and goods of the players", &ModelExamples::printPlayersData},
      {'S', "what is expected, and what was done", &ModelExamples::logState},
      {'M', "makes a move that was recorded in this game", &ModelExamples::makeTestMove},
      {'C', "makes it on a copy, whose cities are told too", &ModelExamples::makeTestMoveOnCopy},
      {'L', "colonists on the lines", &ModelExamples::lines},
      {'5', "saves the game", &ModelExamples::save},
      {'6', "loads it", &ModelExamples::load},
      {'B', "cards on sale", &ModelExamples::bank},
      {'A', "forum tiles", &ModelExamples::forum},
  };
  return table;
}

ModelExamples::ModelExamples() : board(ReadBoard(MapName::Italy)), gameModel(newGame(board)) {}

std::string ModelExamples::MakeMove(int32_t playerId) {
  // The game is over for the players when only the game itself still has to act.
  const bool isOver = !gameModel->GetExpected(playerId) &&
                      gameModel->HasComponent<ConvertAllGoodsToCoinsE>(gameModel->GetExpected(Controller));
  ai::AITurn turn(*gameModel, isOver ? Controller : playerId);
  std::string text;
  ActionStatus status = ActionStatus::UnkownError;
  if (turn.ExpectedType()) {
    text = fmt::format("Current expected: {}\n", engine::ComponentTypes::Info(turn.ExpectedType()).Name);
    if (turn.Expects<BuyCardsFromBankE>()) text += personalitiesOf(*gameModel, BoughtSlot);
    const bool switchesTurns = turn.Expects<SwitchParallelTurnsE>();
    const auto answered = AnswerFixedly(turn);
    status = answered.value_or(status);
    if (status != ActionStatus::OK && switchesTurns) {
      status = gameModel->MakeMove(SwitchParallelTurnsA(), Controller);
    }
    const bool leadsNowhere = status == ActionStatus::OK && isStuck(*gameModel, turn.PlayerId);
    if (leadsNowhere) gameModel->Revert(turn.PlayerId);
    if (leadsNowhere || status != ActionStatus::OK) {
      if (answered) text += leadsNowhere ? "Leads nowhere\n" : fmt::format("Refused: {}\n", NameOf(status));
      const MoveInfo other = ai::GenerateFallbackMove(*gameModel, turn.PlayerId);
      if (!other.Actions.empty()) status = gameModel->MakeMove(other.Actions.front());
    }
  }
  return text + fmt::format("Player {} makes its moves. Action Status: {}\nIt is now a {} turn.\n{}\n\n", playerId,
                            NameOf(status), NameOf(gameModel->GetCurrentTurnType()),
                            gameModel->GetExpectedDebugString());
}

std::string ModelExamples::PlayForumTile(int32_t playerId, ForumTileType type) {
  const Entity tile = gameModel->GetSystem<ForumTilesSystem>().GetPlayerForumTileOfType(type, playerId);
  return fmt::format("Play forum tile status: {}\n", NameOf(gameModel->MakeMove(PlayForumTileA{tile}, playerId)));
}

std::string ModelExamples::printConnectionArray() const {
  const ConnectionMap& map = gameModel->GetSystem<BoardSystem>().Map();
  std::string text;
  for (int32_t from = 0; from < map.ArrSize(); ++from) {
    for (int32_t to = 0; to < map.ArrSize(); ++to) text += fmt::format("{} ", map.GetConnectionLength(from, to));
    text.back() = '\n';
  }
  return text;
}

std::string ModelExamples::buildHousesEverywhere() {
  auto& cities = gameModel->GetSystem<CitiesSystem>();
  for (const Entity city : cities.GetAllCities()) cities.BuildAHouse(city, 0);
  return "";
}

std::string ModelExamples::undo() {
  const bool isUndone = gameModel->Undo(-1);
  return fmt::format("Undo last move - {}\n{}\n\n", isUndone ? "OK" : "There is nothing to undo",
                     gameModel->GetExpectedDebugString());
}

std::string ModelExamples::printPlayersData() const {
  std::string text;
  for (const auto& [player, storehouse, id] : gameModel->GetPlayersData()) {
    text +=
        fmt::format("ID: {}\nName: {}\nCoins: {}\nGoods: ", id, gameModel->GetComponentData<Name>(player).Value.View(),
                    gameModel->GetComponentData<Coins>(player).Value);
    for (const auto& good : gameModel->GetSystem<StorehouseSystem>().GetGoodsAsList(storehouse)) {
      text += fmt::format("{} {}; ", NameOf(good.GoodType), good.Quantity);
    }
    text += "\n";
  }
  return text;
}

std::string ModelExamples::logState() const {
  return fmt::format("Expected: \n{}\nDone: \n{}\n", gameModel->GetExpectedDebugString(),
                     gameModel->GetDoneDebugString());
}

std::string ModelExamples::lines() const {
  const auto& holders = gameModel->GetSystem<ColonistHolderSystem>();
  std::string text;
  for (const Entity line : gameModel->GetSystem<LinesSystem>().GetAllLines()) {
    text += fmt::format("Line: {}", textOf(line));
    for (const ColonistType type : {ColonistType::LandColonist, ColonistType::SeaColonist}) {
      const int32_t player = holders.PlayerIdWihColonist(line, type);
      if (player != -1) text += fmt::format(" {} of player {}", NameOf(type), player);
    }
    text += "\n";
  }
  return text;
}

std::string ModelExamples::bank() const {
  std::string text;
  for (const Entity card : gameModel->GetSystem<CardBankSystem>().GetAllCardsFromBank(false)) {
    text += fmt::format("Reavealed Card: {} : {}\n", gameModel->GetComponentData<CardInBank>(card).Index, card.Index);
  }
  return text;
}

std::string ModelExamples::forum() const {
  const auto& tiles = gameModel->GetSystem<ForumTilesSystem>();
  std::string text;
  const auto tell = [&](std::string_view where, const std::vector<Entity>& found) {
    for (const Entity tile : found) {
      text += fmt::format("{}: {} : {}\n", where, gameModel->GetComponentData<ForumTileInBank>(tile).Index, tile.Index);
    }
  };
  tell("Reavealed Forum tile", tiles.GetRevealedForumTiles(false));
  tell("In deck Forum tile", tiles.GetForumTilesInDeck());
  for (const int32_t player : {0, 1}) {
    for (const ForumTileData& tile : tiles.GetPlayersForumTileData(player)) {
      text += fmt::format("Player Forum tile: {} : {}\n", NameOf(tile.ForumTileType), tile.Entity.Index);
    }
  }
  return text;
}

MoveInfo ModelExamples::testMove() const {
  MoveInfo move;
  ActionInfo& action = move.Actions.emplace_back(-1);
  const Entity city = gameModel->GetSystem<CitiesSystem>().GetStartingCities().front();
  action.ComponentDataList.push_back(engine::Record::Of(TestA{1, city}));
  action.BufferElementDataList.push_back({engine::Record::Of(TestB{1}), engine::Record::Of(TestB{2})});
  move.Map = gameModel->GetSystem<CustomIDSystem>().GetMap(move);
  return move;
}

namespace {

std::string makeThere(GameModel& model, const MoveInfo& move) {
  const MoveInfo corrected = model.GetSystem<EntityRemapperSystem>().GetCorrectedMoveInfo(move);
  const ActionInfo& action = corrected.Actions.front();
  const Entity city = action.ComponentDataList.front().As<TestA>().ReferedEntity;
  return fmt::format("Test move in {}: {}\n", model.GetComponentData<Name>(city).Value.View(),
                     NameOf(model.MakeMove(action)));
}

}  // namespace

std::string ModelExamples::makeTestMove() {
  return makeThere(*gameModel, testMove());
}

std::string ModelExamples::makeTestMoveOnCopy() const {
  const auto copy = ai::CopyOf(*gameModel);
  return printCities(*gameModel) + "\n\n" + printCities(*copy) + makeThere(*copy, testMove());
}

std::string ModelExamples::save() {
  saved = FromDictionaryToJson(gameModel->toDict());
  return fmt::format("Save World: {} characters\n", saved.size());
}

std::string ModelExamples::load() {
  if (saved.empty()) return "No world is saved\n";
  gameModel = std::make_unique<GameModel>(FromJsonToDictionary(saved));
  LoadBoard(*gameModel, board);
  gameModel->SetAsInitialized();
  return "Load World\n";
}

}  // namespace game
