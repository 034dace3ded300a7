#include "game/windows/look/Portrait.h"

#include "game/windows/look/Controls.h"

namespace game::look {

void FramePortrait(engine::PictureView& portrait) {
  auto& frame = AddLayer(portrait.GetNode(), "Frame", glm::vec4(-4)).Add<engine::PictureView>();
  frame.SetPicture("frame");
  frame.SetFillsCenter(false);
  frame.SetTakesHits(false);
}

}  // namespace game::look
