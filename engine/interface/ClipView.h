#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/graphics/ClipPlayer.h"
#include "engine/interface/Graphic.h"

namespace engine {

/// A figure on a canvas that is moved by clips, around the pivot of its element.
class ClipView : public Graphic {
public:
  void SetClips(std::shared_ptr<const std::vector<Clip>> clips);
  /// Uses the clips of a file in assets/clips.
  void SetFigure(std::string_view name);
  /// The player of the figure's clips; null before the figure is set.
  ClipPlayer* Player() const { return player.get(); }

  void Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

protected:
  void OnUpdate() override;

private:
  std::unique_ptr<ClipPlayer> player;
};

}  // namespace engine
