#include "engine/scene/Scene.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/scene/Guard.h"

namespace engine {

namespace {

/// All existing scenes, the newest last.
std::vector<Scene*> scenes;

/// The slot of a component that isn't in the list of enabled ones.
constexpr auto Unlisted = static_cast<size_t>(-1);

/// Tells whether a component overrides any of the functions that are called in each frame. Most don't, and visiting
/// them all would be much of the work of an idle program.
class FrameWishes : Component {
public:
  bool IsWishedBy(Component& component) {
    return !isSame(&FrameWishes::OnUpdate, component) || !isSame(&FrameWishes::OnLateUpdate, component);
  }

private:
// GCC's extension that converts a bound member function to a plain pointer tells which override would be called.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpmf-conversions"
  bool isSame(void (Component::*hook)(), Component& component) {
    using Reached = void (*)(Component*);
    return (Reached)(component.*hook) == (Reached)(static_cast<Component*>(this)->*hook);
  }
#pragma GCC diagnostic pop
};

}  // namespace

Scene::Scene(Templates templates) : templates(std::move(templates)), top(new Node(*this, "")) {
  top->active = true;
  scenes.push_back(this);
}

Scene::~Scene() {
  for (Node* root : Roots()) {
    bury(*root);
  }
  // Destroys the services, the newest first, while the other members of the scene still exist: destructors may use
  // them.
  while (!services.empty()) {
    const auto last = std::move(services.back());
    services.pop_back();
    servicesByType.erase(last.first);
  }
  std::erase(scenes, this);
}

Scene& Scene::Current() {
  if (scenes.empty()) throw std::logic_error("there is no scene");
  return *scenes.back();
}

void Scene::RunFrame(double seconds, double realSeconds) {
  clock.Advance(seconds, realSeconds);
  raise(Phase::Input);
  raise(Phase::PointerEvents);
  runStarts();
  raise(Phase::Starts);
  callEnabled(&Component::OnUpdate);
  raise(Phase::Updates);
  routines.RunFrame();
  raise(Phase::Routines);
  raise(Phase::Motion);
  // Components that were made during this frame are started before it is drawn.
  runStarts();
  callEnabled(&Component::OnLateUpdate);
  raise(Phase::LateUpdates);
  raise(Phase::Layout);
  raise(Phase::Drawing);
  routines.RunEndOfFrame();
  raise(Phase::EndOfFrame);
  finishDestruction();
  raise(Phase::Destruction);
}

Node& Scene::Create(std::string_view path, Node* parent) {
  const Builder* build = templates.Find(path);
  if (!build) throw std::runtime_error(fmt::format("there is no template {}", path));
  Node& made = (parent ? *parent : *top).AddChild(std::string(path.substr(path.rfind('/') + 1)), *build);
  made.builder = *build;
  return made;
}

void Scene::Clear() {
  for (Node* root : Roots()) {
    if (!root->SurvivesClearing) bury(*root);
  }
}

void Scene::Pause(bool paused) {
  for (auto* component : FindAll<Component>()) RunGuarded(*component, [&] { component->OnPaused(paused); });
}

void Scene::Quit() {
  for (auto* component : FindAll<Component>()) call(*component, &Component::OnQuit);
}

void Scene::raise(Phase phase) {
  RunGuarded("a phase of the frame", [&] { During(phase)(); });
}

void Scene::call(Component& component, void (Component::*hook)()) {
  RunGuarded(component, [&] { (component.*hook)(); });
}

void Scene::addEnabled(Component& component) {
  static FrameWishes wishes;
  component.slot = wishes.IsWishedBy(component) ? enabled.size() : Unlisted;
  if (component.slot != Unlisted) enabled.push_back(&component);
  if (!component.started) unstarted.emplace_back(component);
}

void Scene::removeEnabled(Component& component) {
  if (component.slot != Unlisted) enabled[component.slot] = nullptr;
}

void Scene::callEnabled(void (Component::*hook)()) {
  const size_t count = enabled.size();
  for (size_t index = 0; index < count; ++index) {
    if (enabled[index] && enabled[index]->started) call(*enabled[index], hook);
  }
}

void Scene::runStarts() {
  for (size_t index = 0; index < unstarted.size(); ++index) {
    Component* component = unstarted[index].Get();
    if (!component || component->started || !component->enabled || isDoomed(*component)) continue;
    component->started = true;
    call(*component, &Component::OnStarted);
  }
  unstarted.clear();
}

/// Whether the component, its node or a node above will be destroyed at the end of the frame.
bool Scene::isDoomed(const Component& component) {
  const Node* node = component.node;
  while (node && !node->doomed) node = node->parent;
  return node || component.doomed;
}

void Scene::finishDestruction() {
  for (const auto& component : std::exchange(doomedComponents, {})) {
    if (component) bury(*component);
  }
  for (const auto& node : std::exchange(doomedNodes, {})) {
    if (node) bury(*node);
  }
  if (std::erase(enabled, nullptr) > 0) {
    for (size_t index = 0; index < enabled.size(); ++index) enabled[index]->slot = index;
  }
  std::exchange(graveyard, {}).clear();
}

/// Disables the component, stops its routines and calls OnDestroyed. Does nothing if it was called before.
void Scene::end(Component& component) {
  if (std::exchange(component.ending, true)) return;
  component.disable();
  component.StopRoutines();
  component.GetScene().routines.StopAll({&component, true});
  if (component.created) call(component, &Component::OnDestroyed);
}

void Scene::bury(Component& component) {
  end(component);
  component.markGone();
  auto& components = component.node->components;
  const auto place = std::ranges::find(components, &component, &std::unique_ptr<Component>::get);
  graveyard.push_back(std::move(*place));
  components.erase(place);
}

void Scene::bury(Node& node) {
  if (std::exchange(node.ending, true)) return;
  node.refreshActivity();
  auto components = node.FindAllBelow<Component>(Search::All);
  // The calls of OnDestroyed may destroy further objects.
  while (!std::ranges::all_of(components, &Component::ending)) {
    for (auto* component : components) end(*component);
    components = node.FindAllBelow<Component>(Search::All);
  }
  graveyard.push_back(node.release());
  for (auto* component : components) component->markGone();
  node.markGone();
}

}  // namespace engine
