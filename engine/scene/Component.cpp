#include "engine/scene/Component.h"

#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

namespace engine {

Scene& Component::GetScene() const {
  return node->GetScene();
}

Transform& Component::GetTransform() const {
  return node->GetTransform();
}

void Component::SwitchOn(bool on) {
  switchedOn = on;
  if (on) {
    enable();
  } else {
    disable();
  }
}

void Component::Destroy() {
  doomed = true;
  GetScene().doomedComponents.emplace_back(this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
  RoutineHandle handle;
  StartRoutine(std::move(routine), handle);
  return handle;
}

void Component::StartRoutine(Routine routine, RoutineHandle& handle) {
  handle = {};
  if (node->IsActive() && !ending) GetScene().GetRoutines().Start(std::move(routine), handle, {this});
}

void Component::StopRoutines() {
  GetScene().GetRoutines().StopAll({this});
}

RoutineHandle Component::StartLastingRoutine(Routine routine) {
  RoutineHandle handle;
  StartLastingRoutine(std::move(routine), handle);
  return handle;
}

void Component::StartLastingRoutine(Routine routine, RoutineHandle& handle) {
  handle = {};
  if (!isLeaving()) GetScene().GetRoutines().Start(std::move(routine), handle, {this, true});
}

/// Its destruction has begun, or that of a node above it.
bool Component::isLeaving() const {
  const Node* above = node;
  while (above && !above->ending) above = above->parent;
  return above || ending;
}

void Component::markGone() {
  life.reset();
  subscriptions.clear();
}

void Component::wake() {
  if (!node->IsActive() || ending) return;
  if (!created) {
    created = true;
    Scene::call(*this, &Component::OnCreated);
  }
  enable();
}

void Component::enable() {
  if (enabled || !created || !switchedOn || !node->IsActive() || ending) return;
  enabled = true;
  GetScene().addEnabled(*this);
  Scene::call(*this, &Component::OnEnabled);
}

void Component::disable() {
  if (!enabled) return;
  enabled = false;
  GetScene().removeEnabled(*this);
  Scene::call(*this, &Component::OnDisabled);
}

}  // namespace engine
