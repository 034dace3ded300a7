#include <algorithm>

#include "engine/interface/Properties.h"
#include "engine/motion/Places.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/forum/tiles/ForumPanelViewController.h"
#include "game/gameplay/forum/tiles/TileHelpNote.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/popups/PopUpWindow.h"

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

/// Seconds for reading what one of the tiles did.
constexpr double HelpTime = 4;
constexpr float HelpScale = 1.25f;
constexpr engine::Pace HalfPulse{.Duration = 0.3};

void pulse(engine::Node& tile) {
  auto pulses = engine::Sequence(tile);
  for (const float scale : {HelpScale, 1.f, HelpScale, 1.f}) {
    pulses.Append(engine::Move(engine::LocalScale(tile), glm::vec3(scale), HalfPulse));
  }
}

}  // namespace

ForumTileView* ForumPanelViewController::find(ForumTileType tile) const {
  for (const auto* list : {&TilesThatCanBeUsed, &OtherTiles}) {
    for (const auto& view : list->Shown()) {
      if (view->ForumTileType() == tile) return view.Get();
    }
  }
  return nullptr;
}

void ForumPanelViewController::ShowHelp(const std::vector<ForumTileType>& tiles) {
  for (const ForumTileType tile : tiles) {
    const auto* view = find(tile);
    if (!view) continue;
    pulse(view->GetNode());
    if (std::ranges::count(helpers, tile) == 0) helpers.push_back(tile);
  }
  if (helpers.empty()) return;
  // The routine of the previous note is stopped first, because it would close the new note too early.
  telling.Stop();
  StartRoutine(tellOfHelp(), telling);
}

/// Tells the player which tiles have taken effect by themselves. It waits until no window is open, since the note would
/// cover prices that the tiles have changed.
engine::Routine ForumPanelViewController::tellOfHelp() {
  const auto& windows = *GetNode().FindAbove<ViewControllersManager>();
  const auto isWindowOpen = [&windows] {
    const ViewController* const window = windows.CurrentActiveViewController();
    return (window && window->State() == ViewState::OPENED) || PopUpWindow::IsAnyPopupInstanceVisible();
  };
  auto& note = TileHelpNote::Instance();
  // Wait for windows that open because of the same move.
  do {
    auto next = engine::NextFrame();
    co_await next;
    if (isWindowOpen()) note.Dismiss();
  } while (isWindowOpen());
  std::string text;
  const ForumTileView* first = nullptr;
  int count = 0;
  for (const ForumTileType tile : helpers) {
    const auto* view = find(tile);
    if (!view) continue;
    if (!first) first = view;
    text += (text.empty() ? "" : "\n\n") + TileHelpNote::TextFor(view->Tile(), GameRulesOf(*this));
    ++count;
  }
  if (first) {
    note.Show(text, *first);
    auto read = engine::Seconds(HelpTime * count);
    co_await read;
    note.Dismiss();
  }
  // Clear the list only now: if another tile takes effect while the note is shown, the next note tells of both tiles.
  helpers.clear();
}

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
