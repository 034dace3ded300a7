#pragma once

#include <memory>
#include <string_view>

#include "engine/graphics/ClipPlayer.h"
#include "engine/graphics/WorldShape.h"

namespace engine {

/// A figure in the world that is moved by clips.
class WorldClip : public WorldShape {
public:
  void SetClips(std::shared_ptr<const std::vector<Clip>> clips);
  /// Uses the clips of a file in assets/clips.
  void SetFigure(std::string_view name);
  /// The player of the figure's clips; null before the figure is set.
  ClipPlayer* Player() const { return player.get(); }

protected:
  void OnUpdate() override;
  void Draw(DrawList& list, const glm::mat4& place) override;

private:
  std::unique_ptr<ClipPlayer> player;
};

}  // namespace engine
