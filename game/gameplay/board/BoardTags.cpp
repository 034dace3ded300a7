#include "game/gameplay/board/BoardTags.h"

#include "engine/scene/Transform.h"

namespace game {

glm::vec3 LineTag::MiddlePosition() const {
  return (StartLinkedCity->GetTransform().Position() + EndLinkedPlace->GetTransform().Position()) * 0.5F;
}

}  // namespace game
