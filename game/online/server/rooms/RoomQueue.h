#pragma once

#include <deque>
#include <functional>
#include <utility>

#include "game/online/server/storage/Storage.h"

namespace game::online {

/// The requests for one room that aren't finished. While the room is busy, because it is being loaded or because one
/// request holds it, all others wait in order. A request that changes the room makes a step, which has to be written to
/// the database, and is kept here until then. If writing fails, the request runs again after the next load, before the
/// requests that have come since.
template <typename Room>
class RoomQueue {
public:
  /// The room is null if it doesn't exist or can't be read.
  using Handler = std::function<void(Room* room)>;

  explicit RoomQueue(Storage& storage) : storage(storage) {}

  bool IsBusy() const { return isBusy; }
  /// Whether nothing is under way: the room isn't busy, and all its steps are written.
  bool IsIdle() const { return !isBusy && unwritten.empty(); }
  /// The number of the last load. Answers of the database that belong to an earlier load have to be ignored.
  int64_t LoadNumber() const { return loadNumber; }

  /// Adds a request that has to wait. While it waits, it counts towards the limit of requests that a user may have
  /// under way. Otherwise, one user could let thousands of requests wait, which then run all at once.
  void Add(Handler handler) {
    waiting.push_back([place = storage.CurrentPayer().OwnPlace,
                       handler = chargeToSender(std::move(handler))](Room* room) { handler(room); });
  }
  /// Returns the request that has waited longest; null if none waits.
  Handler TakeNext() {
    if (waiting.empty()) return {};
    auto next = std::move(waiting.front());
    waiting.pop_front();
    return next;
  }

  /// Keeps the room busy for a request. If the room is loaded again meanwhile, `repeat` runs the request again.
  void Hold(std::function<void()> repeat) {
    isBusy = true;
    holder = chargeToSender(std::move(repeat));
  }
  /// Ends the busy time that BeginLoad or Hold has begun.
  void Release() {
    isBusy = false;
    holder = {};
  }

  /// Keeps a request until its step is written. `repeat` runs the request again if writing fails.
  void AddUnwritten(std::function<void()> repeat) { unwritten.push_back(chargeToSender(std::move(repeat))); }
  /// To be called with the result of each write, in the order of AddUnwritten. Forgets the request if its step is
  /// written, and also after the third failure, because the database may never take it.
  void EndWrite(WriteResult result) {
    const bool isGivenUp = result == WriteResult::Failed && ++failures >= MostFailures;
    if (result != WriteResult::Written && !isGivenUp) return;
    unwritten.pop_front();
    failures = 0;
  }

  /// Makes the room busy until Release. The requests whose steps aren't written wait again, before all others.
  void BeginLoad(int64_t number) {
    if (holder) unwritten.push_back(std::exchange(holder, {}));
    for (; !unwritten.empty(); unwritten.pop_back()) {
      waiting.push_front([repeat = std::move(unwritten.back())](Room*) { repeat(); });
    }
    isBusy = true;
    loadNumber = number;
  }

private:
  static constexpr int MostFailures = 3;

  /// Returns a function that runs the request later, and charges it to the present user also then.
  template <typename Request>
  auto chargeToSender(Request request) {
    return storage.KeepPayer("a room", std::move(request));
  }

  Storage& storage;
  bool isBusy = false;
  int64_t loadNumber = 0;
  std::deque<Handler> waiting;
  /// Runs the request again that holds the room; null if none does.
  std::function<void()> holder;
  /// For each step that isn't written yet, in order: runs the request again that has made the step.
  std::deque<std::function<void()>> unwritten;
  /// How often writing the first step in `unwritten` has failed.
  int failures = 0;
};

}  // namespace game::online
