#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <vector>

namespace game {

/// What the player gets if he chooses a province. This decides how the province is highlighted.
enum class ProvinceOffer : int32_t { GoodsOfOwnCities, Goods, Coins };

/// The land of a province on the board, which can be highlighted.
class IProvinceView {
public:
  struct StandIn;
  virtual ~IProvinceView() = default;

  virtual void FadeIn(ProvinceOffer offer) = 0;
  virtual void FadeOut() = 0;
  virtual void FadeInSelectAnimate() = 0;
  virtual void FadeInSelectHover() = 0;
  virtual void FadeOutSelect() = 0;
  virtual void SetIgnoreHoverTrigger(bool ignore) = 0;
  /// The lower left and the upper right corner of the land in the world. Empty if the province has no picture.
  virtual std::vector<glm::vec3> Bounds() const = 0;
};

struct IProvinceView::StandIn : IProvinceView {
  void FadeIn(ProvinceOffer) override {}
  void FadeOut() override {}
  void FadeInSelectAnimate() override {}
  void FadeInSelectHover() override {}
  void FadeOutSelect() override {}
  void SetIgnoreHoverTrigger(bool) override {}
  std::vector<glm::vec3> Bounds() const override { return {}; }
};

}  // namespace game
