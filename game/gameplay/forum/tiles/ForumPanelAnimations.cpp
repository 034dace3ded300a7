#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/forum/tiles/ForumPanelViewController.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/FxSingleton_core.h"

namespace game {

namespace {

constexpr engine::Pace Flight{.Duration = 0.55, .Curve = engine::Ease::InOutQuintic};
constexpr double ShowTime = 0.4;
/// The distance between the middles of two tiles, in widths of a tile.
constexpr float Step = 1.1f;
constexpr float FarScale = 0.1f;
/// The position of the forum's button, from the upper right corner of the screen.
constexpr glm::vec2 ForumButton{-190, -38};

void send(ForumTileView& tile, const glm::vec2& to, float scale) {
  engine::Move(engine::AnchoredPositionOf(tile.GetNode()), to, Flight);
  engine::Move(engine::LocalScale(tile.GetNode()), glm::vec3(scale), Flight);
}

}  // namespace

engine::Ticket ForumPanelViewController::AnimateGainTileForNonLocal(Entity tile) {
  return present({tile}, true);
}

engine::Ticket ForumPanelViewController::AnimatePlayTileForNonLocal(const std::vector<Entity>& tiles) {
  return present(tiles, false);
}

engine::Ticket ForumPanelViewController::present(const std::vector<Entity>& tiles, bool isGain) {
  auto end = engine::Ticket::Open();
  StartLastingRoutine(fly(tiles, isGain, end));
  return end;
}

/// Moves tiles to the middle of the screen, and on to their new place: the players' side, or the forum for a citizen
/// that was played.
engine::Routine ForumPanelViewController::fly(std::vector<Entity> tiles, bool isGain, engine::Ticket end) {
  engine::Node& screen = *GetNode().Parent();
  const glm::vec2 corner = engine::Rectangle::Of(screen).Size() / 2.f;
  const glm::vec2 players{-corner.x - ForumTileSize.x, 0};
  const glm::vec2 forum = corner + ForumButton;
  std::vector<engine::Ref<ForumTileView>> views;
  for (size_t i = 0; i < tiles.size(); ++i) {
    auto& view = AddForumTile(screen);
    views.emplace_back(view);
    view.Setup(tiles[i]);
    view.DisableAllRaycastTargets();
    view.GetRectangle().SetAnchoredPosition(isGain ? forum : players);
    view.GetRectangle().SetLocalScale(glm::vec3(isGain ? FarScale : 1));
    const float place = static_cast<float>(i) - static_cast<float>(tiles.size() - 1) / 2;
    send(view, {place * Step * ForumTileSize.x, 0}, 1);
    FxSingleton_core::Instance().PlayFx(SoundType::BuyAICard);
  }
  auto shown = engine::Seconds(Flight.Duration + ShowTime);
  co_await shown;
  for (size_t i = 0; i < tiles.size(); ++i) {
    const bool isCitizen =
        GameOf(*this).GetComponentData<ForumTile>(tiles[i]).ForumTilePlayability == ForumTilePlayability::Citizen;
    if (!isGain && isCitizen) {
      send(*views[i], forum, FarScale);
    } else {
      send(*views[i], players, 1);
    }
  }
  auto gone = engine::Seconds(Flight.Duration);
  co_await gone;
  for (const auto& view : views) view->GetNode().Destroy();
  end.Settle(true);
}

}  // namespace game
