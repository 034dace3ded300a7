/*
 * Drives coroutines over the frames of a scene. Start runs a routine up to its first wait;
 * RunFrame and RunEndOfFrame later resume those that are due. A Wait becomes a timer, an awaited
 * inner routine is run at once, and an awaited handle makes the routine a follower of the other
 * one. Followers are resumed directly when a routine ends, but in the next frame when it is
 * stopped. Ended tasks stay listed until no nested call is running.
 */
#include "engine/scene/Routines.h"

#include <utility>

#include "engine/scene/Guard.h"
#include "engine/scene/TakeOut.h"
#include "engine/scene/Tempo.h"

namespace engine {

struct RoutineTask {
  Routine Body;
  RoutineGroup Group;
  Routines* Runner;
  /// Whether this routine waits for the end of another one.
  bool IsBlocked = false;
  bool IsOver = false;
  Wait Timer;
  // Frame and time must both be reached before the condition is asked.
  int DueFrame = 0;
  double DueTime = 0;
  /// Inner is the routine that this one has started by awaiting it. Followers are waiting for the end of this one.
  std::weak_ptr<RoutineTask> Inner;
  std::vector<std::weak_ptr<RoutineTask>> Followers;
};

bool RoutineHandle::IsRunning() const {
  const auto held = task.lock();
  return held && !held->IsOver;
}

void RoutineHandle::Stop() {
  if (const auto held = task.lock()) held->Runner->stop(*held);
}

Routine Later(Wait wait, std::function<void()> call) {
  co_await wait;
  call();
}

Routines::~Routines() {
  // Destructors of what the routines hold may start other routines.
  while (!tasks.empty()) std::exchange(tasks, {}).clear();
}

RoutineHandle Routines::Start(Routine routine, RoutineGroup group) {
  RoutineHandle handle;
  Start(std::move(routine), handle, group);
  return handle;
}

void Routines::Start(Routine routine, RoutineHandle& handle, RoutineGroup group) {
  const auto task = add(std::move(routine), group);
  handle = RoutineHandle(task);
  run(task);
}

std::shared_ptr<RoutineTask> Routines::add(Routine routine, RoutineGroup group) {
  auto task = std::make_shared<RoutineTask>(std::move(routine), group, this);
  tasks.push_back(task);
  return task;
}

void Routines::StopAll(RoutineGroup group) {
  // Keeps the nested calls of stop from removing tasks while the loop goes through them.
  ++running;
  for (const auto& task : tasks) {
    if (task->Group == group) stop(*task);
  }
  --running;
  freeEnded();
}

void Routines::RunFrame() {
  resume(false);
}

void Routines::RunEndOfFrame() {
  // Set before resuming, so that a routine that awaits EndOfFrame again in this pass waits for the
  // next frame.
  endedFrame = clock.Frame();
  resume(true);
}

void Routines::resume(bool atEndOfFrame) {
  ++running;
  // Routines started during the pass are appended and not visited. Nothing is removed meanwhile,
  // since running is above 0.
  const size_t count = tasks.size();
  for (size_t index = 0; index < count; ++index) {
    const auto task = tasks[index];
    bool due = false;
    // A condition that throws stops its routine, or it would fail again in each frame.
    if (!RunGuarded("the condition of a routine", [&] { due = isDue(*task, atEndOfFrame); })) stop(*task);
    if (due) run(task);
  }
  --running;
  freeEnded();
}

bool Routines::isDue(const RoutineTask& task, bool atEndOfFrame) const {
  if (task.IsOver || task.IsBlocked || task.Timer.For.AtEndOfFrame != atEndOfFrame) return false;
  if (clock.Frame() < task.DueFrame || !clock.HasReached(task.DueTime)) return false;
  return !task.Timer.Condition || task.Timer.Condition();
}

void Routines::run(const std::shared_ptr<RoutineTask>& task) {
  ++running;
  // Goes on without a pause while the awaited routine is already over. A routine that stopped
  // itself leaves the loop at its next wait.
  do {
    task->Body.coroutine.resume();
    if (task->Body.coroutine.done()) end(*task);
  } while (!task->IsOver && !mustWait(task));
  --running;
  freeEnded();
}

bool Routines::mustWait(const std::shared_ptr<RoutineTask>& task) {
  auto awaited = std::exchange(task->Body.coroutine.promise().Awaited, {});
  if (const auto* wait = std::get_if<Wait>(&awaited)) {
    setTimer(*task, *wait);
    return true;
  }
  std::shared_ptr<RoutineTask> other;
  if (auto* inner = std::get_if<Routine>(&awaited)) {
    other = add(std::move(*inner), task->Group);
    // Stored before the inner routine runs, so that a stop during that run reaches it.
    task->Inner = other;
    run(other);
  } else {
    other = std::get<RoutineHandle>(awaited).task.lock();
  }
  if (!other || other->IsOver) return false;
  task->IsBlocked = true;
  other->Followers.push_back(task);
  return true;
}

void Routines::setTimer(RoutineTask& task, Wait wait) const {
  if (wait.For.AtEndOfFrame && EndOfFrameIsNextFrame) wait.For = NextFrame();
  const bool missedEnd = wait.For.AtEndOfFrame && endedFrame == clock.Frame();
  // In frame 10, Frames(3) is due in frame 13. EndOfFrame is due in frame 10, or in 11 if the end
  // of frame 10 has begun.
  task.DueFrame = clock.Frame() + wait.For.Frames + (missedEnd ? 1 : 0);
  // At a tempo of 2, Seconds(1) is due after 0.5 on the clock, but not before the next frame.
  task.DueTime = clock.Time() + wait.For.Seconds / Tempo::Now();
  task.Timer = std::move(wait);
}

void Routines::end(RoutineTask& task) {
  task.IsOver = true;
  if (const auto failure = task.Body.coroutine.promise().Failure) {
    // Rethrown just to be logged; the followers continue after a failure, too.
    RunGuarded("a routine", [&] { std::rethrow_exception(failure); });
  }
  for (const auto& follower : std::exchange(task.Followers, {})) {
    const auto held = follower.lock();
    if (!held || held->IsOver) continue;
    held->IsBlocked = false;
    run(held);
  }
}

void Routines::stop(RoutineTask& task) {
  if (task.IsOver) return;
  // Set before the inner routine is stopped: this task is among its followers, and the timer it
  // gets there then has no effect.
  task.IsOver = true;
  if (const auto inner = task.Inner.lock()) stop(*inner);
  for (const auto& follower : std::exchange(task.Followers, {})) {
    const auto held = follower.lock();
    if (!held) continue;
    held->IsBlocked = false;
    setTimer(*held, NextFrame());
  }
  freeEnded();
}

void Routines::freeEnded() {
  // At a greater depth, a coroutine that is still executing could be destroyed.
  if (running == 0) TakeOut(tasks, [](const auto& task) { return task->IsOver; });
}

}  // namespace engine
