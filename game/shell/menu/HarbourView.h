#pragma once

#include <string_view>
#include <vector>

#include "engine/interface/Label.h"

namespace game {

class WindowRatioAdjuster_core;

/// The painted harbour behind the menu. Its ship rocks, gulls circle over the water and the beacon flickers, until
/// nobody has touched the program for a while: then all comes to rest, and nothing has to be drawn.
class HarbourView : public engine::Element {
public:
  engine::Ref<engine::Node> Ship;
  engine::Ref<engine::Node> Beacon;
  std::vector<engine::Ref<engine::Node>> Gulls;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  void moveTo(float time);

  /// The time in seconds from which on the picture comes to rest. 0 before the first frame.
  double restsAt = 0;
  double sinceMove = 0;
  /// How fast time passes in the picture: from 0 to 1.
  float pace = 0;
  float time = 0;
};

void AddHarbour(engine::Node& parent);

/// The name of the painting without its moving parts.
constexpr std::string_view HarbourPicture = "title_harbour";
/// Adds a picture that covers the parent, whatever the proportions of both are.
WindowRatioAdjuster_core& AddCoveringPicture(engine::Node& parent, std::string_view picture);

/// Styles a text for a painted background: one line with a light outline, as large as there is room for.
void LetterOnPainting(engine::Label& text, float size, const glm::vec4& color);

}  // namespace game
