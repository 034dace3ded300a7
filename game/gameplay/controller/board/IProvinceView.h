#pragma once

#include <glm/vec3.hpp>
#include <vector>

namespace game {

/// The area of a province on the board, which lights up.
class IProvinceView {
public:
  virtual ~IProvinceView() = default;

  virtual void SetVisible(bool /*visible*/, float /*alpha*/) {}
  virtual void FadeIn() {}
  virtual void FadeOut() {}
  virtual void FadeInSelectAnimate() {}
  virtual void FadeInSelectHover() {}
  virtual void FadeOutSelect() {}
  virtual void SetIgnoreHoverTrigger(bool /*ignore*/) {}
  /// Its lower and its upper corner; none where it has no picture.
  virtual std::vector<glm::vec3> Bounds() const { return {}; }
};

}  // namespace game
