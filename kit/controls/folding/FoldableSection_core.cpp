#include "kit/controls/folding/FoldableSection_core.h"

#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

void FoldableSection_core::OnCreated() {
  if (TriggerButton) Listen(TriggerButton->Clicked, &FoldableSection_core::ToggleFolding);
  for (const auto& element : Elements) {
    if (element) Listen(element->HeightChanged, &FoldableSection_core::childChanged);
  }
}

void FoldableSection_core::OnStarted() {
  if (FoldOnStart && state == FoldState::Invalid) Fold(false);
}

void FoldableSection_core::ToggleFolding() {
  if (!TriggerButton || !TriggerButton->IsCustomInteractable()) return;
  if (state == FoldState::Folding || state == FoldState::Folded) {
    Unfold(true);
  } else if (state != FoldState::Invalid) {
    Fold(true);
  }
}

void FoldableSection_core::Fold(bool animate) {
  moveTo(0, animate, FoldState::Folding, FoldState::Folded);
  GetNode().SetActive(false);
}

void FoldableSection_core::Unfold(bool animate) {
  GetNode().SetActive(true);
  moveTo(arrange(), animate, FoldState::Unfolding, FoldState::Unfolded);
}

/// Changes the height of the section. Each step raises HeightChanged, by which the sections around this one adapt.
void FoldableSection_core::moveTo(float height, bool animate, FoldState during, FoldState after) {
  motion.Kill();
  if (!animate) {
    state = after;
    own().SetHeight(height);
    return;
  }
  state = during;
  const float from = GetRectangle().Height();
  motion =
      engine::Run(own(), [this, from, height](float part) { own().SetHeight(engine::Between(from, height, part)); },
                  {.Duration = 0.35});
  motion.SetCompletion([this, after] {
    state = after;
    // The elements may have changed their heights during the animation.
    childChanged();
  });
}

void FoldableSection_core::childChanged() {
  const float height = arrange();
  if (state != FoldState::Unfolded && state != FoldState::Invalid) return;
  own().SetHeight(height);
}

float FoldableSection_core::arrange() {
  float place = IsSetUpAsDrawer ? BottomPadding : TopPadding;
  for (const auto& element : Elements) {
    if (!element) continue;
    engine::Rectangle& rectangle = element->GetRectangle();
    rectangle.SetAnchoredPosition({rectangle.AnchoredPosition().x, IsSetUpAsDrawer ? place : -place});
    const float height = element->Height();
    place += height + (height > 0 ? ElementSpacing : 0);
  }
  return place - ElementSpacing + (IsSetUpAsDrawer ? TopPadding : BottomPadding) + HeightChangeAfterCalculation;
}

FoldableLayoutElement_core& FoldableSection_core::own() const {
  auto* element = GetNode().Find<FoldableLayoutElement_core>();
  return element ? *element : GetNode().Add<FoldableLayoutElement_core>();
}

}  // namespace game
