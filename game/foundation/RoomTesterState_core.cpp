/*
 * Holds one process-wide test state behind an atomic pointer, which is null until
 * CreateInstanceIfNeeded has run. The mutex guards the messages and the automatic mode, while the
 * two public flags are plain fields outside it.
 */
#include "game/foundation/RoomTesterState_core.h"

#include <atomic>

namespace game {

namespace {

std::atomic<RoomTesterState_core*> testerState = nullptr;

}  // namespace

void RoomTesterState_core::CreateInstanceIfNeeded() {
  static RoomTesterState_core state;
  testerState = &state;
}

RoomTesterState_core* RoomTesterState_core::Instance() {
  return testerState;
}

// Before an instance exists the answer is false, so callers need not create one first.
bool RoomTesterState_core::IsAutomaticTestModeOn() {
  const auto* state = Instance();
  if (!state) return false;
  const std::lock_guard lock(state->mutex);
  return state->isAutomaticTestModeOn;
}

void RoomTesterState_core::Reset() {
  ErrorOccured = false;
  BackFromGameplay = false;
  const std::lock_guard lock(mutex);
  isAutomaticTestModeOn = false;
  messages.clear();
}

void RoomTesterState_core::SetAutomaticTestMode(bool isOn) {
  const std::lock_guard lock(mutex);
  isAutomaticTestModeOn = isOn;
}

void RoomTesterState_core::AddMessage(std::string_view message) {
  if (message.empty()) return;
  const std::lock_guard lock(mutex);
  messages.emplace_back(message);
}

// Each message ends with a line feed, the last one too, and without messages the result is empty.
std::string RoomTesterState_core::GetAllMessagesAsSingleString() const {
  const std::lock_guard lock(mutex);
  std::string all;
  for (const auto& message : messages) all += message + "\n";
  return all;
}

}  // namespace game
