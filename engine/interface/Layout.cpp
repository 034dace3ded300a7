#include "engine/interface/Layout.h"

#include <algorithm>
#include <limits>

#include "engine/interface/LayoutGroup.h"
#include "engine/scene/Guard.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

/// The greatest number of rounds in one layout. Callbacks that still change sizes after that would go on for ever.
constexpr int MaximumRounds = 50;

/// Combines the needs of an element's components: the highest priority counts, then the greatest value.
struct Decision {
  float Value = 0;
  int Priority = std::numeric_limits<int>::min();

  void Hear(float said, int priority) {
    if (said < 0 || priority < Priority) return;
    Value = priority > Priority ? said : std::max(Value, said);
    Priority = priority;
  }
};

}  // namespace

Layout::Layout(Scene& scene) : scene(scene) {
  frames = scene.During(Phase::Layout).Subscribe([this] { runFrame(); });
}

void Layout::Mark(Rectangle& rectangle) {
  Rectangle* top = &rectangle;
  while (!top->ignoresLayout()) {
    Rectangle* parent = top->parentRectangle();
    if (!parent || !parent->Roles.Arranger) break;
    top = parent;
  }
  if (top->awaitsLayout || top->parts.empty()) return;
  top->awaitsLayout = true;
  marked.emplace_back(top->GetNode());
}

void Layout::UpdateNow() {
  checkGroups();
  settle();
}

void Layout::UpdateNow(Rectangle& root) {
  if (running) {
    Mark(root);
    return;
  }
  layOut(root);
  tellResized();
  UpdateNow();
}

void Layout::runFrame() {
  const uint64_t revision = scene.Revision();
  if (revision != checkedRevision) checkGroups();
  checkedRevision = revision;
  settle();
}

/// Finds groups whose children have changed: a new order, or a child without components that was switched off, raises
/// no event.
void Layout::checkGroups() {
  for (LayoutGroup* group : groups) {
    if (group->hasOtherElements()) group->MarkForLayout();
  }
}

void Layout::settle() {
  if (running) return;
  for (int rounds = 0; !marked.empty(); ++rounds) {
    if (rounds == MaximumRounds) {
      LogError("the layout of {} does not settle: a change of size leads to the next one", marked.front()->Name);
      return;
    }
    round.swap(marked);
    for (const auto& node : round) {
      if (!node) continue;
      Rectangle& rectangle = Rectangle::Of(*node);
      rectangle.awaitsLayout = false;
      if (node->IsActive()) layOut(rectangle);
    }
    round.clear();
    tellResized();
  }
}

void Layout::layOut(Rectangle& root) {
  running = true;
  current = &root;
  RunGuarded("the layout of " + root.GetNode().Name, [&] {
    for (const Axis axis : {Horizontal, Vertical}) {
      measure(root, axis);
      arrange(root, axis);
    }
  });
  running = false;
}

void Layout::measure(Rectangle& rectangle, Axis axis) {
  if (LayoutGroup* group = rectangle.Roles.Arranger) {
    group->collectElements();
    for (Rectangle* element : group->arranged) measure(*element, axis);
  }
  Decision min, preferred, flexible;
  for (LayoutPart* part : rectangle.parts) {
    const Need need = part->Measure(axis);
    const int priority = part->LayoutPriority();
    min.Hear(need.Min, priority);
    preferred.Hear(need.Preferred, priority);
    flexible.Hear(need.Flexible, priority);
  }
  rectangle.needs[axis] = {min.Value, std::max(min.Value, preferred.Value), flexible.Value};
}

void Layout::arrange(Rectangle& rectangle, Axis axis) {
  LayoutGroup* group = rectangle.Roles.Arranger;
  for (LayoutPart* part : rectangle.parts) {
    if (part != group) part->Arrange(axis);
  }
  if (!group) return;
  // By now the element has its size.
  group->Arrange(axis);
  for (Rectangle* element : group->arranged) arrange(*element, axis);
}

void Layout::noteResized(Rectangle& rectangle) {
  if (!rectangle.awaitsNotice) {
    rectangle.awaitsNotice = true;
    resized.push_back(&rectangle);
  }
  // Elements that a group has resized are laid out with it.
  const Rectangle* parent = rectangle.parentRectangle();
  const bool comesUp =
      running && (&rectangle == current || (parent && parent->Roles.Arranger && !rectangle.ignoresLayout()));
  if (!comesUp) Mark(rectangle);
}

/// Calls the components whose rectangle has another size. If they change further sizes, the components of those
/// rectangles are called, too.
void Layout::tellResized() {
  if (running || telling) return;
  telling = true;
  size_t told = 0;
  for (int rounds = 0; told < resized.size() && rounds < MaximumRounds; ++rounds) {
    for (const size_t count = resized.size(); told < count; ++told) {
      Rectangle& rectangle = *resized[told];
      rectangle.awaitsNotice = false;
      if (!rectangle.GetNode().IsGone()) rectangle.GetNode().NotifyRectangleChanged();
    }
  }
  if (told < resized.size()) LogError("{} changes its size without end", resized[told]->GetNode().Name);
  for (; told < resized.size(); ++told) resized[told]->awaitsNotice = false;
  resized.clear();
  telling = false;
}

}  // namespace engine
