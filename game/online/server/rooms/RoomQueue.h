#pragma once

#include <deque>
#include <functional>
#include <utility>

#include "game/online/server/storage/Storage.h"

namespace game::online {

/// The unfinished requests for one room. A room is busy while it is loaded from the database, and while one request
/// holds it; all other requests then wait in order. A request that changes the room makes a step, and is kept here
/// until the database has written the step. If writing fails, the room is loaded again, and the request runs again
/// before those that have come since.
template <typename Room>
class RoomQueue {
public:
  /// A request, called with the room, or with null if the room doesn't exist or can't be read.
  using Handler = std::function<void(Room* room)>;

  explicit RoomQueue(Storage& storage) : storage(storage) {}

  bool IsBusy() const { return isBusy; }
  /// Whether the room isn't busy and all its steps are written.
  bool IsIdle() const { return !isBusy && unwritten.empty(); }
  /// The number of the last load of the room. Answers of the database that were requested before this load have to be
  /// ignored.
  int64_t LoadNumber() const { return loadNumber; }

  /// Adds a request that has to wait. While it waits, it counts as one of its user's unfinished requests, whose number
  /// is limited. Otherwise, one user could let thousands of requests wait, which would then run all at once.
  void Add(Handler handler) {
    waiting.push_back([place = storage.CurrentPayer().OwnPlace,
                       handler = chargeToSender(std::move(handler))](Room* room) { handler(room); });
  }
  /// Removes the request that has waited longest, and returns it; null if none waits.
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
  /// Ends the time for which BeginLoad or Hold has made the room busy.
  void Release() {
    isBusy = false;
    holder = {};
  }

  /// Keeps a request until its step is written. `repeat` runs the request again if writing fails.
  void AddUnwritten(std::function<void()> repeat) { unwritten.push_back(chargeToSender(std::move(repeat))); }
  /// Forgets the request that AddUnwritten has kept longest, if its step is written. After the third failure, forgets
  /// it as well, because the database may never accept the step, and returns it; otherwise returns null. To be called
  /// with the result of each write, in the order of the calls of AddUnwritten.
  std::function<void()> EndWrite(WriteResult result) {
    const bool isGivenUp = result == WriteResult::Failed && ++failures >= MostFailures;
    if (result != WriteResult::Written && !isGivenUp) return {};
    auto ended = std::move(unwritten.front());
    unwritten.pop_front();
    failures = 0;
    return isGivenUp ? std::move(ended) : nullptr;
  }

  /// Makes the room busy until Release. The requests whose steps aren't written are put back before all waiting ones.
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

  /// Returns a function that runs the request later. Its time is then charged to the user whose request is handled now.
  template <typename Request>
  auto chargeToSender(Request request) {
    return storage.KeepPayer("a room", std::move(request));
  }

  Storage& storage;
  bool isBusy = false;
  int64_t loadNumber = 0;
  std::deque<Handler> waiting;
  /// The function that runs the request again which holds the room; null if no request holds it.
  std::function<void()> holder;
  /// The functions that run the requests again whose steps aren't written yet, in the order of the steps.
  std::deque<std::function<void()>> unwritten;
  /// How often writing the first step in `unwritten` has failed.
  int failures = 0;
};

}  // namespace game::online
