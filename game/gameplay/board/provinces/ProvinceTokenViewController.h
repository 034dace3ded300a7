#pragma once

#include <vector>

#include "game/gameplay/board/provinces/ProvinceBonusToken.h"
#include "game/gameplay/controller/board/IProvinceTokenViewController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"

namespace game {

class BoardTag;
struct BoardFile;

/// The signs of all provinces, each at a position where it covers nothing important.
class ProvinceTokenViewController : public engine::Component, public IProvinceTokenViewController, public IVisibleView {
public:
  engine::Event<void(Entity province)> Clicked;

  void Setup(const BoardTag& board, const BoardFile& file);
  /// The sign of a province; null if the entity is no province of this board.
  ProvinceBonusToken* Find(Entity province) const;

  void Refresh() override;
  void SetTokenWithAnim(Entity province, bool coinsToGet, std::function<void()> finished) override;
  std::shared_ptr<void> HoldFood() override;
  void AnimateMoveFood(Entity from, Entity to, std::function<void()> finished) override;
  glm::vec3 AnimateCoins(Entity payer, int32_t coins, bool isLocal, std::function<void()> finished) override;

private:
  struct Sign {
    Entity Province;
    engine::Ref<ProvinceBonusToken> Token;
  };
  std::vector<Sign> signs;
  /// The positions on the canvas from which coins rise: the middle of each province, and each trading post.
  std::vector<std::pair<Entity, glm::vec2>> payingPlaces;
  /// The position on the canvas from which the coins rise that every Prefect gets on this map.
  glm::vec2 bonusPlace{0};
  std::weak_ptr<void> heldFood;
};

}  // namespace game
