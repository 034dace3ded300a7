#include "game/gameplay/cards/hand/OverlayBackground.h"

#include "engine/scene/Scene.h"
#include "game/windows/controls/effects/Fading.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr double FadeTime = 0.35;

}  // namespace

void OverlayBackground::OnCreated() {
  Listen(GetNode().Find<engine::Button>()->Clicked, [this] {
    // The second click of a double click on a card doesn't put the card back.
    if (isVisible && GetScene().GetClock().RealTime() > shownAt + FadeTime) OnBackgroundClicked();
  });
}

void OverlayBackground::Show() {
  if (!std::exchange(isVisible, true)) shownAt = GetScene().GetClock().RealTime();
  Surface->SetTakesHits(true);
  FadeLayer(Surface, look::Shade.a, FadeTime);
}

void OverlayBackground::Hide() {
  if (!std::exchange(isVisible, false)) return;
  // Clicks reach the game again while the layer fades out.
  Surface->SetTakesHits(false);
  FadeLayer(Surface, 0, FadeTime);
}

OverlayBackground& AddOverlayBackground(engine::Node& screen, std::string name) {
  auto& surface = look::AddSurface(screen, std::move(name), ColorExtender::ModifyAlpha(look::Shade, 0));
  engine::Node& node = surface.GetNode();
  if (const engine::Node* panel = screen.FindChild("PlayerPanel")) node.SetIndex(panel->Index());
  node.Add<engine::Button>().SetTransition(engine::Control::Transition::None);
  auto& background = node.Add<OverlayBackground>();
  background.Surface = surface;
  node.SetActive(false);
  return background;
}

}  // namespace game
