#include "engine/scene/Component.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "engine/storage/TypeNames.h"

namespace engine {

Scene& Component::GetScene() const {
  return node->GetScene();
}

Transform& Component::GetTransform() const {
  return node->GetTransform();
}

std::string Component::Describe() const {
  return fmt::format("{} on {}", NameOf(typeid(*this)), node ? node->Path() : "no node");
}

void Component::SwitchOn(bool on) {
  if (on != switchedOn) GetScene().MarkChanged();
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

/// Whether the destruction of the component, or of a node above it, has begun.
bool Component::isLeaving() const {
  const Node* above = node;
  while (above && !above->ending) above = above->parent;
  return above || ending;
}

void Component::addField(std::string& missing, std::string_view function) {
  if (!missing.empty()) missing += ", ";
  missing += NameWithin(function);
}

void Component::throwIncomplete(const std::string& missing) {
  throw std::logic_error("its builder left empty: " + missing);
}

void Component::logFailure(const std::exception& error) const {
  LogError("{} failed: {}", Describe(), error.what());
}

bool Component::mayListen() const {
  if (!enabled && !wasEnabled) throw std::logic_error("it listens while it is enabled, but is not enabled yet");
  return enabled;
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
  enabled = wasEnabled = true;
  GetScene().addEnabled(*this);
  Scene::call(*this, &Component::OnEnabled);
}

void Component::disable() {
  if (!enabled) return;
  enabled = false;
  subscriptionsWhileEnabled.clear();
  GetScene().removeEnabled(*this);
  Scene::call(*this, &Component::OnDisabled);
}

}  // namespace engine
