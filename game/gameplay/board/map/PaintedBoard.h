#pragma once

#include <atomic>
#include <memory>
#include <thread>

#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"

namespace game {

/// The painted map under a board. It is painted in the background and appears when it is ready.
class PaintedBoard : public engine::Element {
public:
  engine::Ref<engine::PictureView> Picture;

  void Show(MapName map);
  /// Waits for it: for pictures of the screen.
  void Finish();

protected:
  void OnUpdate() override;

private:
  struct Painting;
  std::shared_ptr<Painting> painting;
  std::jthread painter;
};

}  // namespace game
