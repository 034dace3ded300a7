/*
 * Evens out the font sizes of similar labels after the layout phase, whenever the scene's revision
 * has changed. First collect walks the active nodes, lets each fitting label determine its own
 * size and keeps the smallest per kind. Only then does adjust write the limits, since the minimum
 * isn't known before all labels were visited.
 */
#include "engine/interface/SameTextSize.h"

#include <algorithm>
#include <utility>

#include "engine/interface/Label.h"

namespace engine {

namespace {

bool looksAlike(const TextStyle& one, const TextStyle& other) {
  return one.Font == other.Font && one.Bold == other.Bold && one.LargestSize == other.LargestSize;
}

}  // namespace

void SameTextSize::OnEnabled() {
  // After the layout, all labels have their final space.
  ListenWhileEnabled(GetScene().During(Phase::Layout), &SameTextSize::adjust);
}

void SameTextSize::adjust() {
  if (GetScene().Revision() == seenRevision) return;
  std::vector<Kind> kinds;
  collect(GetNode(), kinds);
  for (const Kind& kind : kinds) {
    for (Label* label : kind.Labels) {
      auto& shared = *label->GetNode().Find<SharedTextSize>();
      // Labels that already have this limit are left alone, so a settled scene isn't marked as
      // changed again.
      if (std::exchange(shared.Limit, kind.Size) == kind.Size) continue;
      GetScene().MarkChanged();
      // Moves the templates in the text to their new places.
      label->MarkForLayout();
    }
  }
  // Read after the loop, so that the changes made above don't cause another pass.
  seenRevision = GetScene().Revision();
}

void SameTextSize::collect(const Node& node, std::vector<Kind>& kinds) {
  if (!node.IsActive()) return;
  if (auto* label = node.Find<Label>(); label && label->Style().LargestSize > 0 && !label->Text().empty()) {
    const TextStyle& style = label->Style();
    auto kind = std::ranges::find_if(kinds, [&](const Kind& known) { return looksAlike(known.Style, style); });
    if (kind == kinds.end()) {
      kinds.push_back({style, style.LargestSize, {}});
      kind = std::prev(kinds.end());
    }
    auto* shared = node.Find<SharedTextSize>();
    // Has to exist before the call of Layout below, in which the label stores its own size.
    if (!shared) shared = &label->GetNode().Add<SharedTextSize>();
    label->Layout();
    kind->Size = std::min(kind->Size, shared->Own);
    kind->Labels.push_back(label);
  }
  for (int index = 0; index < node.ChildCount(); ++index) collect(node.Child(index), kinds);
}

}  // namespace engine
