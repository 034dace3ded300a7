#include "kit/controls/dragging/DragAndCollectController_core.h"

#include <algorithm>

#include "game/windows/controls/places/RectTransformHelper.h"

namespace game {

void DragAndCollectController_core::OnCreated() {
  for (auto* each : GetNode().FindAllBelow<DraggableUIElement_core>(engine::Search::All)) {
    engine::Node& node = each->GetNode();
    auto* pointers = node.Find<RectTransformHelper>();
    if (!pointers) pointers = &node.Add<RectTransformHelper>();
    Listen(pointers->OnRectTransformPointerEnter,
           [this, each](engine::Pointer&, engine::Rectangle&) { collect(*each); });
    Listen(each->OnDraggingStarted,
           [this](DraggableUIElement_core& sender, engine::Pointer&) { collected = {engine::Ref(sender)}; });
    Listen(each->OnDraggingEnded, [this](DraggableUIElement_core&, engine::Pointer&) { drop(); });
  }
}

void DragAndCollectController_core::collect(DraggableUIElement_core& found) {
  if (collected.empty() || std::ranges::find(collected, &found) != collected.end()) return;
  collected.emplace_back(found);
  found.SetVisualRepresentationActive(false);
  if (auto* view = collected.front()->DraggedObjectView()) view->RefreshDraggable(static_cast<int>(collected.size()));
  OnObjectCollected(found);
}

void DragAndCollectController_core::drop() {
  const auto dropped = std::exchange(collected, {});
  for (const auto& each : dropped) {
    if (each) each->SetVisualRepresentationActive(true);
  }
  if (!dropped.empty()) OnObjectsDropped(dropped);
}

}  // namespace game
