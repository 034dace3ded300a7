/*
 * Keeps the tree of nodes: who owns whom, in which order, and which nodes are active. A node is
 * owned by its parent's list of children, and roots are children of a nameless top node held by
 * the scene, so the parent field is null just for that top node and for nodes outside the tree.
 * Switching, adding and moving a node end in refreshActivity, which derives the state from the
 * parent and tells the components. Destruction is left to the scene, which takes the node out with
 * release.
 */
#include "engine/scene/Node.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>
#include <typeinfo>
#include <utility>

#include "engine/scene/Scene.h"

namespace engine {

namespace {

/// The local scale that gives `scale` in the world. Axes on which the parent's scale is 0 are left as they are.
glm::vec3 withoutScale(glm::vec3 scale, const glm::vec3& outer) {
  for (int axis = 0; axis < 3; ++axis) {
    // A world scale of 6 below a parent's scale of 2 gives 3.
    if (outer[axis] != 0) scale[axis] /= outer[axis];
  }
  return scale;
}

}  // namespace

Node::Node(Scene& scene, std::string name)
    : Name(std::move(name)), scene(scene), transform(std::make_unique<Transform>(*this)) {}

Node::~Node() = default;

std::string Node::Path() const {
  // Parent() hides the top node, so the path of a root has no leading slash.
  return Parent() ? parent->Path() + '/' + Name : Name;
}

void Node::SetActive(bool on) {
  switchedOn = on;
  refreshActivity();
}

void Node::Destroy() {
  // The mark holds back OnStarted of components at or below this node, which otherwise stays in
  // the tree until the scene works off its list.
  doomed = true;
  scene.doomedNodes.emplace_back(this);
}

void Node::DestroyNow() {
  scene.bury(*this);
}

void Node::NotifyRectangleChanged() {
  const size_t count = components.size();
  for (size_t index = 0; index < count; ++index) {
    if (components[index]->created) Scene::call(*components[index], &Component::OnRectangleChanged);
  }
}

Node* Node::Parent() const {
  return parent == scene.top.get() ? nullptr : parent;
}

Node& Node::Root() {
  Node* root = this;
  while (root->Parent()) root = root->parent;
  return *root;
}

std::vector<Node*> Node::Children() const {
  // The result is a copy, so a caller may move or destroy children while going through it.
  std::vector<Node*> result;
  result.reserve(children.size());
  for (const auto& child : children) result.push_back(child.get());
  return result;
}

Node* Node::FindChild(std::string_view path) const {
  const size_t slash = path.find('/');
  const auto name = path.substr(0, slash);
  for (const auto& child : children) {
    if (child->Name != name) continue;
    // Just the first child of a matching name is followed, even if a later one of the same name
    // has the rest of the path.
    return slash == path.npos ? child.get() : child->FindChild(path.substr(slash + 1));
  }
  return nullptr;
}

bool Node::IsBelow(const Node& other) const {
  // The raw field is followed here, so roots count as below the top node.
  const Node* node = parent;
  while (node && node != &other) node = node->parent;
  return node;
}

Node& Node::AddChild(std::string name) {
  return AddChild(std::move(name), {});
}

Node& Node::AddChild(std::string name, const Builder& build) {
  children.push_back(std::unique_ptr<Node>(new Node(scene, std::move(name))));
  Node& child = *children.back();
  child.parent = this;
  if (build) {
    // A lambda with captures may refer to objects that no longer exist when the node is copied, so only plain functions
    // are kept.
    if (build.target<void (*)(Node&)>()) child.builder = build;
    // Keeps the child and all that is put below it inactive until the builder has set the fields;
    // refreshActivity then wakes them together.
    child.building = true;
    try {
      build(child);
    } catch (...) {
      // The result is dropped, which frees the half-built node at once.
      child.release();
      throw;
    }
    child.building = false;
  }
  scene.MarkChanged();
  child.refreshActivity();
  return child;
}

Node& Node::Copy() const {
  if (!builder) throw std::logic_error(fmt::format("{} cannot be copied: it was made by hand", Path()));
  Node& copy = parent->AddChild(Name, builder);
  // AddChild keeps plain functions only. Storing the builder again lets a copy of a template with
  // captures be copied, too.
  copy.builder = builder;
  copy.copyStateOf(*this);
  return copy;
}

// Pairs components and children by position and skips pairs that differ in type or name. If the
// original has the children A, B, C and the copy has A, C, only A receives its state.
void Node::copyStateOf(const Node& original) {
  Transform& place = *transform;
  if (typeid(place) == typeid(*original.transform)) transform->CopyPlace(*original.transform);
  for (size_t index = 0; index < std::min(components.size(), original.components.size()); ++index) {
    Component& own = *components[index];
    const Component& other = *original.components[index];
    if (typeid(own) == typeid(other)) own.OnCopied(other);
  }
  for (size_t index = 0; index < std::min(children.size(), original.children.size()); ++index) {
    if (children[index]->Name == original.children[index]->Name)
      children[index]->copyStateOf(*original.children[index]);
  }
  // Comes last, so that places, looks and the switches of the children are set before the activity
  // changes.
  SetActive(original.switchedOn);
}

void Node::SetParent(Node* newParent, bool keepWorldPlace) {
  if (!newParent) newParent = scene.top.get();
  // Both checks come before the first change, so a refused move leaves the tree as it was.
  if (newParent == this || newParent->IsBelow(*this)) throw std::logic_error("a node cannot stand below itself");
  if (newParent->IsGone()) throw std::logic_error("a destroyed node takes no children");
  const auto position = transform->Position();
  const auto rotation = transform->Rotation();
  const auto scale = transform->Scale();
  // With the same parent, this moves the node to the end of the list.
  newParent->children.push_back(release());
  parent = newParent;
  transform->ParentChanged();
  if (keepWorldPlace) {
    // Motions of the node continue.
    auto moving = std::exchange(movements, nullptr);
    const Transform* above = transform->Parent();
    // endMotion does nothing while movements is null, so setting the place doesn't stop the
    // motions.
    transform->SetPosition(position);
    transform->SetRotation(rotation);
    transform->SetLocalScale(above ? withoutScale(scale, above->Scale()) : scale);
    movements = std::move(moving);
  }
  refreshActivity();
}

int Node::Index() const {
  if (!parent) throw std::logic_error("a destroyed node has no place among others");
  const auto& siblings = parent->children;
  return static_cast<int>(std::ranges::find(siblings, this, &std::unique_ptr<Node>::get) - siblings.begin());
}

void Node::SetIndex(int index) {
  const int present = Index();
  auto& siblings = parent->children;
  const auto from = siblings.begin() + present;
  // Indices out of range are clamped, which SetLast relies on. In A B C D, moving A to 2 gives B C
  // A D, and moving D to 1 gives A D B C.
  const auto to = siblings.begin() + std::clamp(index, 0, parent->ChildCount() - 1);
  if (from < to) {
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
  scene.MarkChanged();
}

void Node::SetLast() {
  SetIndex(std::numeric_limits<int>::max());
}

void Node::add(std::unique_ptr<Component> component) {
  component->node = this;
  components.push_back(std::move(component));
  components.back()->wake();
}

void Node::refreshActivity() {
  // A node outside the tree has no parent and is therefore inactive.
  const bool on = switchedOn && !building && !ending && parent && parent->active;
  if (on == active) return;
  scene.MarkChanged();
  // All states are set before the first hook runs, so that hooks see a consistent tree.
  std::vector<Component*> changed;
  markActive(on, changed);
  for (Component* component : changed) {
    if (on) {
      // An earlier hook may have switched the node on again; its components then stay enabled.
      component->wake();
    } else if (!component->node->active) {
      component->disable();
      component->StopRoutines();
    }
  }
}

/// Sets the state of this node and of those below that follow it, before any OnEnabled or OnDisabled is called.
void Node::markActive(bool on, std::vector<Component*>& changed) {
  active = on;
  for (const auto& component : components) changed.push_back(component.get());
  for (const auto& child : children) {
    // A child that is switched off itself keeps everything below it inactive, so the descent stops
    // there.
    if (child->active != on && child->switchedOn && !child->building) child->markActive(on, changed);
  }
}

void Node::markGone() {
  // Empties each Ref to the node. Components have a life of their own, which the scene ends
  // separately.
  life.reset();
  for (const auto& child : children) child->markGone();
}

std::unique_ptr<Node> Node::release() {
  const int present = Index();
  auto& siblings = parent->children;
  const auto place = siblings.begin() + present;
  // Ownership has to be taken before the erasure, which would otherwise destroy the node.
  auto self = std::move(*place);
  siblings.erase(place);
  parent = nullptr;
  return self;
}

}  // namespace engine
