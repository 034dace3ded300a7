#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Clock.h"
#include "engine/scene/Routine.h"

namespace engine {

class Component;

/// Routines that end together: those of a component that need its node to be active, or those that do not.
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
  /// The same, but the handle is written before the routine runs: when the routine itself starts a newer one into the
  /// same handle, the newer one stays there.
  void Start(Routine routine, RoutineHandle& handle, RoutineGroup group = {});
  void StopAll(RoutineGroup group);

  void RunFrame();
  void RunEndOfFrame();

  /// For tests that never draw: every wait for the end of a frame is one for the next frame.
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
  /// The last frame whose end has come.
  int endedFrame = -1;
  /// Routines and passes that are running now, one inside the other. Nothing is freed meanwhile.
  int running = 0;
};

}  // namespace engine
