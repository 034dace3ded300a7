#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Clock.h"
#include "engine/scene/Routine.h"

namespace engine {

class Component;

/// Names a group of routines that are stopped together: either those of a component that need its node to be active, or
/// those of the component that don't.
struct RoutineGroup {
  const Component* Owner = nullptr;
  bool IsLasting = false;
  bool operator==(const RoutineGroup&) const = default;
};

/// Runs the routines of a scene.
class Routines {
public:
  explicit Routines(const Clock& clock) : clock(clock) {}
  ~Routines();

  /// Runs the routine up to its first wait.
  RoutineHandle Start(Routine routine, RoutineGroup group = {});
  /// Runs the routine up to its first wait, but stores the handle before that: if the routine itself starts another one
  /// with the same handle, the handle keeps the other one.
  void Start(Routine routine, RoutineHandle& handle, RoutineGroup group = {});
  void StopAll(RoutineGroup group);

  void RunFrame();
  void RunEndOfFrame();

  /// Whether EndOfFrame waits for the next frame instead. For tests without drawing.
  bool EndOfFrameIsNextFrame = false;

private:
  friend class RoutineHandle;

  std::shared_ptr<RoutineTask> add(Routine routine, RoutineGroup group);
  void resume(bool atEndOfFrame);
  bool isDue(const RoutineTask& task, bool atEndOfFrame) const;
  void run(const std::shared_ptr<RoutineTask>& task);
  bool mustWait(const std::shared_ptr<RoutineTask>& task);
  void setTimer(RoutineTask& task, Wait wait) const;
  void end(RoutineTask& task);
  void stop(RoutineTask& task);
  void freeEnded();

  const Clock& clock;
  std::vector<std::shared_ptr<RoutineTask>> tasks;
  /// Number of the last frame that has ended.
  int endedFrame = -1;
  /// Depth of nested calls that are running. Ended routines are freed only when it is 0.
  int running = 0;
};

}  // namespace engine
