#include "engine/interface/CaretView.h"

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Pictures.h"

namespace engine {

void CaretView::Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  const Picture& white = GetScene().Service<Pictures>().White();
  for (const Rect& area : Selection) list.AddPicture(white, place, area, SelectionColor * tint);
  if (ShowsCaret) list.AddPicture(white, place, Caret, CaretColor * tint);
}

}  // namespace engine
