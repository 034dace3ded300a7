#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/motion/Motion.h"

namespace game {

/// A small panel that explains an element. It comes when the pointer has rested there for a moment, stands beside the
/// element wherever that goes, and never leaves the screen.
///
/// Each class has one panel in a scene: its Instance() asks for it with its builder.
class TooltipBase : public engine::Element {
public:
  /// Puts the pivot of the panel at that pixel. Without a delay it takes the usual one.
  void Show(const glm::vec2& position, const glm::vec2& transformPivot, engine::Node& parentObjectTransform,
            double delay = -1);
  void Dismiss();
  /// Whatever explains that element goes.
  static void DismissOf(const engine::Node& explained);

protected:
  template <typename T>
  static T& instance(engine::Builder build) {
    return *layer(typeid(T), std::move(build)).template Find<T>();
  }

  virtual double DelayBeforeShowDefaultConst() const { return 0.9; }
  void OnCreated() override;
  void OnLateUpdate() override;

private:
  static engine::Node& layer(const std::type_info& type, engine::Builder build);

  void fadeTo(float alpha, double delay);
  void place();

  engine::Ref<engine::ElementGroup> group;
  engine::Ref<engine::Node> owner;
  /// From the owner to the pivot, in pixels.
  glm::vec2 distance{0};
  engine::Motion fading;
  bool wanted = false;
};

}  // namespace game
