#include "game/online/service/moves/TolvarineOnlineModelManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/GameStart.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/online/service/moves/SavedGame.h"
#include "game/online/service/rooms/RoomReading.h"
#include "game/online/service/rooms/RoomWriting.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

namespace {

using Keys = TolvarineMultiplayerConsts;
using online::Dictionary;
using online::Find;
using online::Read;
using online::RoomEvent;
using online::RoomEventCode;
using online::SetProperties;

RoomEvent eventOf(RoomEventCode code, online::Value content, bool toAll) {
  return {static_cast<uint8_t>(code), std::move(content), toAll};
}

/// All devices come to the same answer, whenever they make it.
ActionStatus makeMove(GameModel& game, const online::RoomState& room, const online::RoomMove& from, MoveInfo& move) {
  auto read = StringToMoveInfo(from.Content.As<std::string>());
  if (!read) return ActionStatus::InvalidActionType;
  move = std::move(*read);
  return MakeReceivedMove(game, SeatsOf(room, 0), {PlayerInGameIdOf(room, from.Author), from.AuthorWasMaster, move});
}

}  // namespace

std::unique_ptr<GameModel> LoadRoomGame(const online::RoomState& room) {
  try {
    auto game = UnpackGame(Read<online::Bytes>(room.Properties, Keys::LogSaveKey).Data);
    MoveInfo move;
    for (const auto& later : room.Moves) makeMove(*game, room, later, move);
    return game;
  } catch (const RoomGameError& error) {
    DebugLogger_core::LogError(fmt::format("The room's game can't be loaded: {}", error.what()));
    return nullptr;
  }
}

TolvarineOnlineModelManager::TolvarineOnlineModelManager(online::RoomClient& client, std::function<int64_t()> clock)
    : client(client),
      clock(std::move(clock)),
      subscription(client.OnEvent.Subscribe([this](const auto& step, const auto& event) { receive(step, event); })) {}

TolvarineOnlineModelManager::~TolvarineOnlineModelManager() = default;

const ReadableGame* TolvarineOnlineModelManager::CurrentRoomLogicModel() const {
  return model.get();
}

void TolvarineOnlineModelManager::Forget() {
  model.reset();
  // Whoever signs out gets no answers any more.
  underWay.clear();
  isSaving = false;
}

std::vector<Seat> TolvarineOnlineModelManager::seats() const {
  return SeatsOf(*client.Room(), client.LocalActor());
}

std::unique_ptr<GameModel> TolvarineOnlineModelManager::GetCopy() const {
  if (!model) return nullptr;
  return std::unique_ptr<GameModel>(static_cast<GameModel*>(model->GetCopy().release()));
}

bool TolvarineOnlineModelManager::ReloadGameModel() {
  model.reset();
  isScreenOutdated = false;
  notOnScreen.clear();
  std::erase_if(underWay, [](const auto& own) { return own.HasFailed; });
  // What is still under way comes to the new screen like the moves of others.
  for (auto& own : underWay) own.IsOnScreen = false;
  if (client.Room()) model = LoadRoomGame(*client.Room());
  return model != nullptr;
}

bool TolvarineOnlineModelManager::ComeBack() {
  const auto before = std::move(model);
  const auto own = std::exchange(underWay, {});
  const bool isKnown = before && !isScreenOutdated && notOnScreen.empty();
  if (!ReloadGameModel()) return false;
  isKnown&& catchUp(*before, own) ? OnCameBack() : OnErrorDuringProceedingMoves();
  return true;
}

/// The room may have made some of one's own last moves; it gets the others now. False where it has made anything else.
bool TolvarineOnlineModelManager::catchUp(GameModel& before, std::span<const OwnMove> own) {
  if (!std::ranges::all_of(own, &OwnMove::IsOnScreen)) return false;
  const auto wanted = PackGame(*model);
  const int32_t player = PlayerInGameIdOf(*client.Room(), client.LocalActor());
  size_t made = 0;
  for (; PackGame(before) != wanted; ++made) {
    if (made == own.size()) return false;
    if (MakeReceivedMove(before, seats(), {player, true, own[made].Move}) != ActionStatus::OK) return false;
  }
  return std::ranges::all_of(own.subspan(made), [this](const OwnMove& lost) { return send(lost.Move, {}, {}, true); });
}

bool TolvarineOnlineModelManager::StartNewGame(std::function<void(bool started)> handler) {
  const auto& room = *client.Room();
  const RoomEntry entry = SetupFromPhotonRoomInfo(ToLobbyRoom(room));
  const RoomSettings settings = {entry.DisplayRoomName, PlacesIn(room), entry.Options};
  auto players = seats();
  SeatPlayers(players, settings);
  std::unique_ptr<GameModel> started;
  try {
    started = GetNewGameModel(players, settings);
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("No game can start in this room: {}", error.what()));
    return false;
  }
  Dictionary values = PropertiesOfStart(room, players);
  values.merge(GetCustomPropertiesForSavedGameInRoom(*started, players, clock()));
  return client.Change({SetProperties{std::move(values)}, online::SetDoor{.Open = false, .Visible = false},
                        eventOf(RoomEventCode::GameStarts, {}, true)},
                       {{std::string(Keys::GameStartedKey), Find(room.Properties, Keys::GameStartedKey)}},
                       std::move(handler));
}

bool TolvarineOnlineModelManager::SendPlayerTurnInfo(const MoveInfo& move) {
  // What takes something back is shown when the room has done so.
  return model && send(move, {}, {}, !move.Actions.empty());
}

bool TolvarineOnlineModelManager::ConvertPlayerToAI(int32_t playerInGameId) {
  if (!model || !client.IsInRoom()) return false;
  const auto players = seats();
  const auto seat = std::ranges::find(players, playerInGameId, &Seat::PlayerInGameID);
  if (seat == players.end() || seat->IsAI()) return false;
  const auto& room = *client.Room();
  // Two conversions at once would take the same place in the list.
  return send(GetMoveInfoForConvertingPlayerType(playerInGameId), PropertiesOfConversion(room, *seat),
              {{std::string(Keys::AIPlayersCountKey), Find(room.Properties, Keys::AIPlayersCountKey)}}, false);
}

/// The room's game once all that is under way has been made, too; null where it takes the move not.
std::unique_ptr<GameModel> TolvarineOnlineModelManager::gameAfter(const MoveInfo& move) const {
  auto game = GetCopy();
  const auto make = [&, player = PlayerInGameIdOf(*client.Room(), client.LocalActor())](const MoveInfo& next) {
    return MakeReceivedMove(*game, seats(), {player, client.IsMaster(), next}) == ActionStatus::OK;
  };
  for (const auto& own : underWay) make(own.Move);
  return make(move) ? std::move(game) : nullptr;
}

bool TolvarineOnlineModelManager::send(const MoveInfo& move, Dictionary properties, Dictionary expected,
                                       bool isOnScreen) {
  // It waits for the connection.
  if (isOnScreen && client.State() == online::ClientState::Returning) {
    underWay.push_back({++lastNumber, true, move, true});
    return true;
  }
  // Whoever ends his turn may close the program at once: the next one is called by the move itself.
  if (const auto next = gameAfter(move)) properties.merge(PropertiesOfTurn(*next, seats(), clock()));
  std::vector<online::RoomChange> changes;
  if (!properties.empty()) changes.emplace_back(SetProperties{std::move(properties)});
  changes.emplace_back(eventOf(RoomEventCode::MadeActions, MoveInfoToString(move), true));
  const int64_t number = ++lastNumber;
  const bool isSent = client.Change(std::move(changes), std::move(expected), [this, number](bool done) {
    const auto own = std::ranges::find(underWay, number, &OwnMove::Number);
    if (own == underWay.end()) return;
    done ? void(underWay.erase(own)) : void(own->HasFailed = true);
  });
  if (isSent) underWay.push_back({number, isOnScreen, move});
  return isSent;
}

void TolvarineOnlineModelManager::receive(const online::RoomStep& step, const RoomEvent& event) {
  if (event.Code != static_cast<uint8_t>(RoomEventCode::MadeActions) || !model) return;
  const auto own = std::ranges::find(underWay, false, &OwnMove::HasFailed);
  const bool isOnScreen = step.Author == client.LocalActor() && own != underWay.end() && own->IsOnScreen;
  MoveInfo move;
  const auto status =
      makeMove(*model, *client.Room(), {step.Number, step.Author, step.AuthorWasMaster, event.Content}, move);
  lastMoveTimestamp = clock();
  if (status != ActionStatus::OK) {
    DebugLogger_core::Log(fmt::format("The move of actor {} is refused: {}", step.Author, NameOf(status)));
    isScreenOutdated |= isOnScreen;
    return;
  }
  if (isOnScreen) return;
  notOnScreen.push_back({PlayerInGameIdOf(*client.Room(), step.Author), std::move(move)});
  showIfPossible();
}

/// The screen may be ahead by a move that the room refuses after these: then it is loaded again, and nothing fails
/// there.
void TolvarineOnlineModelManager::showIfPossible() {
  while (!notOnScreen.empty() && !isScreenOutdated && std::ranges::none_of(underWay, &OwnMove::IsOnScreen)) {
    const auto [player, move] = std::move(notOnScreen.front());
    notOnScreen.pop_front();
    OnOtherPlayerMadeActions(player, move);
  }
}

void TolvarineOnlineModelManager::Service() {
  if (!model || client.State() != online::ClientState::InRoom) return;
  // Without an interruption, they were refused.
  isScreenOutdated |= std::ranges::any_of(underWay, [](const auto& own) { return own.HasFailed && own.IsOnScreen; });
  std::erase_if(underWay, [](const auto& own) { return own.HasFailed; });
  showIfPossible();
  if (std::exchange(isScreenOutdated, false)) {
    notOnScreen.clear();
    OnErrorDuringProceedingMoves();
  }
  // A saved game counts as holding every move that was handled, and all of one's own.
  if (!model || !underWay.empty() || !client.IsMaster()) return;
  convertRemovedPlayerIfNeeded();
  if (underWay.empty()) saveGameModelToServerIfAllowed();
}

void TolvarineOnlineModelManager::convertRemovedPlayerIfNeeded() {
  const auto& removed = client.Room()->Removed;
  if (removed.empty() || IsGameEndedInGameModel()) return;
  const int32_t expected = GetCurrentHumanPlayerId();
  const bool isExpected =
      std::ranges::any_of(removed, [&](int32_t actor) { return PlayerInGameIdOf(*client.Room(), actor) == expected; });
  if (expected != -1 && isExpected) ConvertPlayerToAI(expected);
}

void TolvarineOnlineModelManager::saveGameModelToServerIfAllowed() {
  if (isSaving || client.Room()->Moves.empty()) return;
  isSaving = client.Change({SetProperties{GetCustomPropertiesForSavedGameInRoom(*model, seats(), lastMoveTimestamp)}},
                           {}, [this](bool) { isSaving = false; });
  if (isSaving) OnGameSaved();
}

bool TolvarineOnlineModelManager::CompareGameModels(const ReadableGame& screen) const {
  return !model || !underWay.empty() || !notOnScreen.empty() || ExpectTheSame(screen, *model);
}

bool TolvarineOnlineModelManager::IsGameEndedInGameModel() const {
  return model && model->GetSystem<GameDataSystem>().IsGameEnded();
}

bool TolvarineOnlineModelManager::CanLocalPlayerMakeControllerMoveNow() const {
  return model && client.IsMaster() && IsControllerActionExpected(*model);
}

bool TolvarineOnlineModelManager::CanLocalPlayerMakeAIMove() const {
  return model && client.IsMaster() && !IsControllerActionExpected(*model) && IsAIActionExpected(*model);
}

int32_t TolvarineOnlineModelManager::GetCurrentHumanPlayerId() const {
  if (!model) return -1;
  // Whoever only waits for another one's device keeps nobody waiting.
  const auto order = GetPlayersIdInMoveOrder(*model, [this](int32_t player) { return !IsTakenForHim(*model, player); });
  const bool isHuman =
      !order.empty() && model->GetSystem<PlayersSystem>().GetPlayerType(order.front().PlayerID) == PlayerType::Human;
  return isHuman ? order.front().PlayerID : -1;
}

}  // namespace game
