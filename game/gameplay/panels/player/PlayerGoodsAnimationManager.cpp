#include "game/gameplay/panels/player/PlayerGoodsAnimationManager.h"

#include "engine/graphics/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "engine/scene/Scene.h"
#include "game/catalogue/SpritesManager.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr float GoodSize = 40;

}  // namespace

void PlayerGoodsAnimationManager::Add(GoodType good, const glm::vec3& startWorldPosition, const engine::Node& target,
                                      double time, float startScale, std::function<void()> afterAnimation) {
  fly(SpritesManager::GetGoodIcon(good), startWorldPosition, target, time, startScale, std::move(afterAnimation));
  FxSingleton_core::Instance().PlayFx(SoundType::GainGoods);
}

void PlayerGoodsAnimationManager::AddCoin(const glm::vec3& startWorldPosition, const engine::Node& target, double time,
                                          float startScale, std::function<void()> afterAnimation) {
  fly(SpritesManager::GetCoinsIcon(), startWorldPosition, target, time, startScale, std::move(afterAnimation));
}

void PlayerGoodsAnimationManager::fly(const engine::Picture* flying, const glm::vec3& startWorldPosition,
                                      const engine::Node& target, double time, float startScale,
                                      std::function<void()> afterAnimation) {
  const auto* camera = GetScene().Find<engine::Camera>();
  const auto* canvas = GetNode().FindAbove<engine::Canvas>();
  const auto start = camera && canvas
                         ? canvas->FromScreen(GetTransform(), glm::vec2(camera->WorldToScreen(startWorldPosition)))
                         : std::nullopt;
  if (!start) {
    if (afterAnimation) afterAnimation();
    return;
  }
  auto& picture = look::AddPicture(GetNode(), "FlyingGood", "White");
  picture.SetPicture(flying);
  picture.SetTakesHits(false);
  picture.GetRectangle().SetSizeDelta(glm::vec2(GoodSize));
  engine::Node& node = picture.GetNode();
  node.GetTransform().SetPosition(GetTransform().PointToWorld({*start, 0}));
  ++flyingCount;
  engine::MoveFrom(engine::LocalScale(node), glm::vec3(startScale), glm::vec3(1), {.Duration = time});
  engine::Move(engine::WorldPosition(node), target.GetTransform().Position(),
               {.Duration = time, .Curve = engine::Ease::InOutQuadratic})
      .SetCompletion([this, &node, afterAnimation = std::move(afterAnimation)] {
        --flyingCount;
        node.Destroy();
        if (afterAnimation) afterAnimation();
      });
}

}  // namespace game
