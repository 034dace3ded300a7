#include "kit/online/systems/statistics/ServerStatsManagers.h"

#include <algorithm>
#include <utility>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "kit/online/records/Json.h"

namespace game::online::systems {

namespace {

constexpr std::string_view fileName = "statsCache";

void append(std::vector<StatChange_core>& list, const std::vector<StatChange_core>& changes) {
  list.insert(list.end(), changes.begin(), changes.end());
}

}  // namespace

SaveDataHandlerStatsCache_core::SaveDataHandlerStatsCache_core() {
  auto& storage = SaveDataHandler_core::Instance();
  const auto stored = storage.LoadStringFromFile(storage.GetPathForFile(fileName));
  cache = FromJson<std::vector<StatChange_core>>(stored).value_or(std::vector<StatChange_core>());
}

void SaveDataHandlerStatsCache_core::Add(const std::vector<StatChange_core>& changes) {
  if (changes.empty()) return;
  append(cache, changes);
  save();
}

void SaveDataHandlerStatsCache_core::Remove(size_t count) {
  cache.erase(cache.begin(), cache.begin() + static_cast<ptrdiff_t>(std::min(count, cache.size())));
  save();
}

void SaveDataHandlerStatsCache_core::save() const {
  auto& storage = SaveDataHandler_core::Instance();
  storage.SaveStringToFile(ToJson(cache), storage.GetPathForFile(fileName));
}

LocalGameServerStatsManager_core::LocalGameServerStatsManager_core(IStatsSender_core& sender,
                                                                   IStatsChecker_core& getter,
                                                                   SaveDataHandlerStatsCache_core& cache,
                                                                   IMatchStatsSystem_core& matchStats)
    : statsSender(sender),
      statsGetter(getter),
      statsCache(cache),
      subscriptions{matchStats.OnSumbitLocalStatisticsSuccesfullyFinished.Subscribe(
                        [this] { statsCache.Remove(std::exchange(sent, 0)); }),
                    matchStats.OnSumbitLocalStatisticsFailed.Subscribe([this] { sent = 0; })} {}

void LocalGameServerStatsManager_core::CollectAndSendStats(const GameModel_core& gameModel,
                                                           const TimelineElement_core& doneTimelineElement,
                                                           int32_t localPlayerId) {
  const auto changes = statsGetter.GetStatsChanges(gameModel, doneTimelineElement, localPlayerId);
  if (changes.empty()) return;
  statsCache.Add(changes);
  SendCachedStats();
}

void LocalGameServerStatsManager_core::SendCachedStats() {
  if (sent > 0) return;
  // Set before SendStats, because the answer may arrive within that call.
  sent = statsCache.Get().size();
  const auto result = statsSender.SendStats(statsCache.Get());
  if (result != StatSendResult_core::Success) sent = 0;
  DebugLogger_core::Log("SendCachedStats: " + std::string(NameOf(result)));
}

OnlineGameServerStatsManager_core::OnlineGameServerStatsManager_core(IStatsChecker_core& checker,
                                                                     IStatsSender_core& sender, IRoomSystem_core& room,
                                                                     ObjectGameModelManager_core& models)
    : statsChecker(checker),
      sender(sender),
      room(room),
      subscriptions{
          models.OnPerformedAction.Subscribe([this](const GameModelBase_core& model, const auto&) {
            onPerformedAction(static_cast<const GameModel_core&>(model));
          }),
          models.OnPerformActionFailed.Subscribe([this] { cachedStatChanges.clear(); }),
          room.GameplaySystem().OnGameSavedOnServer.Subscribe([this](const std::string&) { onGameSavedOnServer(); })} {}

void OnlineGameServerStatsManager_core::onPerformedAction(const GameModel_core& gameModel) {
  const auto* done = gameModel.Timeline->GetLastDoneTimelineElement();
  if (!done || !room.IsLocalPlayerMasterClient()) return;
  append(cachedStatChanges,
         statsChecker.GetStatsChanges(gameModel, *done, room.ActorsSystem().GetLocalPlayerInGameId()));
}

void OnlineGameServerStatsManager_core::OnGameStarted(const GameModel_core& gameModel) {
  if (!gameModel.AllLastDoneTimelineElements().empty()) onPerformedAction(gameModel);
}

void OnlineGameServerStatsManager_core::onGameSavedOnServer() {
  const auto changes = std::exchange(cachedStatChanges, {});
  if (room.IsLocalPlayerMasterClient() && !changes.empty()) sender.SendStats(changes);
}

}  // namespace game::online::systems
