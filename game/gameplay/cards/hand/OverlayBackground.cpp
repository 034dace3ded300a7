#include "game/gameplay/cards/hand/OverlayBackground.h"

#include "game/windows/controls/effects/Fading.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr double FadeTime = 0.35;

}  // namespace

void OverlayBackground::OnCreated() {
  Listen(GetNode().Find<engine::Button>()->Clicked, [this] {
    // The second click of a double click on a card comes before the layer has appeared, and doesn't put the card back.
    if (isVisible && Surface->Alpha() == look::Shade.a) OnBackgroundClicked();
  });
}

void OverlayBackground::Show() {
  isVisible = true;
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
