/*
 * Passes clicks on as an event and shows the selection it is given; a click alone selects nothing.
 */
#include "game/windows/controls/tabs/HeaderTab.h"

#include "game/windows/controls/effects/Fading.h"

namespace game {

void HeaderTab::OnCreated() {
  if (Button) Listen(Button->Clicked, [this] { OnTabClicked(*this); });
}

void HeaderTab::SetSelected(bool value) {
  selected = value;
  if (Button) Button->IsSelectedTab = value;
  // ExpandWhenSelected limits growing only; deselecting scales back to 1 regardless.
  if (Tab && (ExpandWhenSelected || !value)) ScaleTo(*Tab, value ? 1.1f : 1, 0.2);
  FadeLayer(Glow, value ? 1 : 0, 0.2);
}

}  // namespace game
