#include "game/windows/manager/WindowBackground.h"

#include "engine/graphics/Screen.h"
#include "engine/interface/Canvas.h"
#include "game/windows/controls/places/ViewConsts.h"

namespace game {

void WindowBackground::OnCreated() {
  if (!Button) Button = GetNode().Find<engine::Button>();
  if (!Image) Image = GetNode().Find<engine::PictureView>();
  if (!Button) return;
  Listen(Button->Clicked, [this] {
    if (Interactable) OnBackgroundClicked(*this);
  });
}

void WindowBackground::OnEnabled() {
  if (Window) ListenWhileEnabled(Window->OnDimensionsChanged, [this](engine::Rectangle&) { Refresh(); });
}

void WindowBackground::Refresh() {
  if (const ViewConsts* panels = ViewConsts::Instance(); panels && Window && Image) {
    const auto heightOf = [](const engine::Ref<engine::Node>& panel) {
      return panel ? engine::Rectangle::Of(*panel).Height() : 0;
    };
    const auto* canvas = GetNode().FindAbove<engine::Canvas>();
    const float screen = GetScene().Service<engine::Screen>().Size().y / (canvas ? canvas->Scale() : 1);
    const float free =
        screen - heightOf(panels->UpperPanel) - heightOf(panels->BottomPanel) - Window->GetRectangle().Height();
    Image->SwitchOn(free / screen < ViewConsts::MinimalPercentageScreenHeight);
  }
  if (StretchToScreenEdge) StretchToScreenEdge->Refresh();
}

}  // namespace game
