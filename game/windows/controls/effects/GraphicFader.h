#pragma once

#include <vector>

#include "engine/motion/Property.h"
#include "engine/scene/Component.h"

namespace engine {
class Graphic;
class WorldPicture;
}  // namespace engine

namespace game {

/// Fades a group of graphics and board pictures in and out together. While they are hidden, their nodes and the fader's
/// own node are inactive.
class GraphicFader : public engine::Component {
public:
  double FadeDuration = 0.5;
  /// The alpha of the group while it is shown.
  float Alpha = 0.5f;

  void Add(engine::Graphic& graphic);
  void Add(engine::WorldPicture& sprite);

  void Show() { Show(Alpha); }
  void Show(float alpha) { show(alpha, FadeDuration); }
  void ShowDuration(double duration) { show(Alpha, duration); }
  void Hide() { Hide(FadeDuration); }
  void Hide(double duration);
  void HideInstant() { Hide(0); }
  /// Sets the alpha of the group at once. Doesn't activate or deactivate any node.
  void SetAlphaInstant(float alpha);

private:
  struct Member {
    engine::Ref<engine::Node> Node;
    engine::Property<float> Alpha;
  };

  void show(float alpha, double duration);
  void switchAll(bool on);

  std::vector<Member> members;
};

}  // namespace game
