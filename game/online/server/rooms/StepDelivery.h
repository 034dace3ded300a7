#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <utility>

namespace game::online {

/// How far the steps of a room have come on their way to the members at this server. Each step is written first, by any
/// of the servers. The members then get all steps in the order of their numbers.
template <typename Room, typename RoomStep>
struct StepDelivery {
  /// Called after a step was sent.
  using Handler = std::function<void(Room& room, const RoomStep& step)>;

  struct UnsentStep {
    RoomStep Step;
    Handler OnSent;
  };

  /// The number of the last step that is known to be written, by any server.
  int64_t LastWrittenStep = 0;
  /// The number of the last step that was sent to the members.
  int64_t LastSentStep = 0;
  /// Up to which number steps of other servers have been requested from the database.
  int64_t LastRequestedStep = 0;
  /// The written steps that still have to be sent, by their numbers.
  std::map<int64_t, UnsentStep> UnsentSteps;

  void NoteWritten(int64_t number) { LastWrittenStep = std::max(LastWrittenStep, number); }

  /// Takes the next step to be sent. Returns nothing if there is none, or if an earlier one is missing here. Without
  /// members, no earlier step is needed.
  std::optional<UnsentStep> TakeNext(bool hasMembers) {
    while (!UnsentSteps.empty()) {
      const auto number = UnsentSteps.begin()->first;
      if (!hasMembers) LastSentStep = std::max(LastSentStep, number - 1);
      if (number > LastSentStep + 1) break;
      auto next = UnsentSteps.extract(UnsentSteps.begin());
      if (number <= LastSentStep) continue;
      LastSentStep = number;
      return std::move(next.mapped());
    }
    return {};
  }
};

}  // namespace game::online
