#include "game/gameplay/board/camera/BoardGround.h"

#include "engine/interface/Pointers.h"
#include "engine/scene/Scene.h"

namespace game {

const engine::Pointer* BoardGround::findOther(const engine::Pointer& finger) const {
  if (finger.Id < 0) return nullptr;
  for (const int id : {0, 1, 2}) {
    const auto* other = GetScene().Service<engine::Pointers>().Find(id);
    if (id != finger.Id && other && other->Dragged == &GetNode()) return other;
  }
  return nullptr;
}

void BoardGround::OnDragged(engine::Pointer& pointer) {
  if (pointer.Id == engine::Pointer::RightButton) return;
  const glm::vec2 from = pointer.Position - pointer.Moved;
  if (const auto* other = findOther(pointer)) {
    Camera->Pinch(other->Position, from, pointer.Position);
  } else {
    Camera->Drag(from, pointer.Position);
  }
}

void BoardGround::OnDragEnded(engine::Pointer& pointer) {
  if (!findOther(pointer)) Camera->LetGo();
}

void BoardGround::OnPointerClick(engine::Pointer& pointer) {
  if (pointer.IsPrimary() && !pointer.IsDragging) Clicked(Camera->PointAt(pointer.Position));
}

}  // namespace game
