#include "game/windows/look/Frame.h"

#include "engine/interface/LayoutElement.h"
#include "game/windows/look/Controls.h"

namespace game::look {

void AddFrame(engine::Node& framed) {
  engine::Node& node = AddLayer(framed, "Frame", glm::vec4(-4));
  node.Add<engine::LayoutElement>().SetIgnored(true);
  auto& frame = node.Add<engine::PictureView>();
  frame.SetPicture("frame");
  frame.SetFillsCenter(false);
  frame.SetTakesHits(false);
}

}  // namespace game::look
