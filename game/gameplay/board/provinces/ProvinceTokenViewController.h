#pragma once

#include <vector>

#include "game/gameplay/board/provinces/ProvinceBonusToken.h"
#include "game/gameplay/controller/board/IProvinceTokenViewController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"

namespace game {

class BoardTag;
struct BoardFile;

/// The signs of all provinces, each at a place where it hides nothing.
class ProvinceTokenViewController : public engine::Component, public IProvinceTokenViewController, public IVisibleView {
public:
  engine::Event<void(Entity province)> Clicked;

  void Setup(const BoardTag& board, const BoardFile& file);
  /// None where no province is.
  ProvinceBonusToken* Find(Entity province) const;

  void Refresh() override;
  void SetTokenWithAnim(Entity province, bool coinsToGet, std::function<void()> finished) override;
  void AnimateMoveFood(Entity from, Entity to, std::function<void()> finished) override;
  glm::vec3 AnimateCoins(Entity payer, int32_t coins, double time, std::function<void()> finished) override;

private:
  struct Sign {
    Entity Province;
    engine::Ref<ProvinceBonusToken> Token;
  };
  std::vector<Sign> signs;
  /// The middle of each province, and trading posts.
  std::vector<std::pair<Entity, glm::vec2>> payingPlaces;
  /// Of the coins that the map gives.
  glm::vec2 bonusPlace{0};
};

}  // namespace game
