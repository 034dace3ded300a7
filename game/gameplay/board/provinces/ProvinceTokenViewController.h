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
  /// The sign of a province; null if the entity is no province of this board.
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
  /// Where coins rise on the canvas: at the middle of each province, and at trading posts.
  std::vector<std::pair<Entity, glm::vec2>> payingPlaces;
  /// Where coins rise that the map itself gives.
  glm::vec2 bonusPlace{0};
};

}  // namespace game
