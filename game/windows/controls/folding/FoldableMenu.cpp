#include "game/windows/controls/folding/FoldableMenu.h"

#include <cmath>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/Properties.h"

namespace game {

namespace {

constexpr double FoldTime = 0.35;
constexpr double FadeTime = 0.2;
/// Seconds until the entries fade in. By then they have moved out from behind the header.
constexpr double ShowDelay = 0.2;

float heightOf(const engine::Ref<engine::Node>& node) {
  return node ? engine::Rectangle::Of(*node).Height() : 0;
}

/// The group that is faded with an entry. Null if only the entry's own graphic is faded.
engine::ElementGroup* groupOf(const FoldableMenuElement& entry) {
  return entry.AnimateCanvasAlpha ? entry.GetNode().Find<engine::ElementGroup>() : nullptr;
}

}  // namespace

void FoldableMenuElement::OnCreated() {
  if (HideOnStart) setAlpha(0);
}

void FoldableMenuElement::Show(bool animating) {
  GetNode().SetActive(true);
  if (animating) {
    fade(1, ShowDelay);
  } else {
    setAlpha(1);
  }
}

void FoldableMenuElement::Hide(bool animating) {
  if (animating) {
    fade(0, 0);
  } else {
    setAlpha(0);
  }
}

void FoldableMenuElement::fade(float alpha, double delay) {
  const engine::Pace pace{.Duration = FadeTime, .Delay = delay};
  if (auto* group = groupOf(*this)) {
    engine::Move(engine::AlphaOf(*group), alpha, pace);
  } else if (auto* graphic = GetNode().Find<engine::Graphic>()) {
    engine::Move(engine::AlphaOf(*graphic), alpha, pace);
  }
}

void FoldableMenuElement::setAlpha(float alpha) {
  if (auto* group = groupOf(*this)) {
    engine::StopMotions(*group, "alpha");
    group->SetAlpha(alpha);
  } else if (auto* graphic = GetNode().Find<engine::Graphic>()) {
    engine::StopMotions(*graphic, "alpha");
    graphic->SetAlpha(alpha);
  }
}

void FoldableMenu::OnCreated() {
  if (Button) Listen(Button->Clicked, &FoldableMenu::OnButtonClicked);
}

void FoldableMenu::OnEnabled() {
  if (FoldOnStart) return FoldAtOnce();
  if (UpdateUnfoldOnStart) Unfold();
  current = defaults;
  placeElements();
}

void FoldableMenu::FoldAtOnce() {
  motion.Kill();
  state = FoldableMenuState::FOLDED;
  for (const auto& element : ContentList) {
    if (element) element->Hide(false);
  }
  activateElements();
  current = foldedSpacings();
  placeElements();
}

void FoldableMenu::OnButtonClicked() {
  if (Button && Button->IsCustomInteractable()) {
    if (state == FoldableMenuState::UNFOLDED) {
      Fold();
    } else {
      Unfold();
    }
  }
  OnFoldableMenuClicked(*this, state);
}

void FoldableMenu::SetSpacing(const Spacings& value) {
  defaults = current = value;
  placeElements();
}

void FoldableMenu::moveTo(FoldableMenuState newState) {
  const auto before = std::exchange(state, newState);
  const bool isFolding = state == FoldableMenuState::FOLDED;
  const Spacings from = current;
  const Spacings to = isFolding ? foldedSpacings() : defaults;
  motion.Kill();
  motion = engine::Run(*this,
                       [this, from, to](float part) {
                         current = {std::lerp(from.Top, to.Top, part), std::lerp(from.Between, to.Between, part),
                                    std::lerp(from.Bottom, to.Bottom, part)};
                         placeElements();
                       },
                       {.Duration = FoldTime, .Curve = isFolding ? engine::Ease::InBack : engine::Ease::InOutBack});
  motion.SetCompletion([this] { activateElements(); });
  for (const auto& element : ContentList) {
    if (!element) continue;
    if (isFolding) {
      element->Hide(true);
    } else {
      element->Show(true);
    }
  }
  if (before != state) OnFoldableMenuChangedState(*this, state);
}

/// The spacings with which all entries lie on top of each other, at the lower edge of the header.
FoldableMenu::Spacings FoldableMenu::foldedSpacings() const {
  if (ContentList.empty() || !ContentList.front()) return {0, 0, 0};
  const float height = ContentList.front()->GetRectangle().Height();
  return {Header ? heightOf(Header) - height : 0, -height, 0};
}

void FoldableMenu::placeElements() {
  float top = current.Top;
  float lower = 0;
  for (const auto& element : ContentList) {
    if (!element || element->GetRectangle().Height() <= 0) continue;
    auto& rectangle = element->GetRectangle();
    rectangle.SetAnchoredPosition({rectangle.AnchoredPosition().x, -top});
    lower = top + rectangle.Height();
    top = lower + current.Between;
  }
  if (lower <= 0 || !Content) return;
  const float height = lower + current.Bottom;
  engine::Rectangle::Of(*Content).SetHeight(height);
  if (auto* place = Content->Find<engine::LayoutElement>()) place->Set(engine::Vertical, {height, height});
}

void FoldableMenu::activateElements() {
  for (const auto& element : ContentList) {
    if (element) element->GetNode().SetActive(state == FoldableMenuState::UNFOLDED);
  }
}

void FoldableMenuSynchronizer::OnEnabled() {
  for (const auto& menu : ContentList) {
    if (!menu) continue;
    ListenWhileEnabled(menu->OnFoldableMenuChangedState, [this](FoldableMenu& changed, FoldableMenuState state) {
      if (state != FoldableMenuState::UNFOLDED) return;
      for (const auto& other : ContentList) {
        if (other && other != &changed) other->Fold();
      }
    });
  }
}

}  // namespace game
