/*
 * Switches parts of the screen on and off, at once or by a motion of colour or alpha. To hide with
 * a motion, the node has to stay active until the motion ends, so deactivating it is left to the
 * motion's completion. To show, the node is activated first.
 */
#include "kit/chapters/TutorialVisualElements.h"

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Animate.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "kit/controls/pictures/ChangeMeshColor_core.h"

namespace game {

namespace {

constexpr engine::Pace Fade{.Duration = 0.4};

engine::Property<glm::vec4> colorOf(ChangeMeshColor_core& shapes) {
  return {shapes, "color", [&shapes] { return shapes.GetColor(); },
          [&shapes](const glm::vec4& color) { shapes.SetMeshColor(color); }};
}

/// Hides a node when a motion has ended. If another motion of the same property replaces it, the node stays visible.
void hideAfter(engine::Motion motion, engine::Node& node) {
  motion.SetCompletion(engine::BoundTo(node, [&node] { node.SetActive(false); }));
}

}  // namespace

void TutorialChangeMeshColor_core::Enable(bool animated) {
  engine::Node& node = changeMeshColor->GetNode();
  node.SetActive(true);
  if (changeObjectActive && !node.IsActive()) engine::Change(colorOf(*changeMeshColor), disableColor);
  if (animated) {
    engine::Move(colorOf(*changeMeshColor), enableColor, {.Duration = changeTime, .Curve = engine::Ease::Linear});
  } else {
    engine::Change(colorOf(*changeMeshColor), enableColor);
  }
}

void TutorialChangeMeshColor_core::Disable(bool animated) {
  engine::Node& node = changeMeshColor->GetNode();
  if (animated) {
    // An inactive node would show nothing of the motion.
    node.SetActive(true);
    hideAfter(
        engine::Move(colorOf(*changeMeshColor), disableColor, {.Duration = changeTime, .Curve = engine::Ease::Linear}),
        node);
  } else {
    engine::Change(colorOf(*changeMeshColor), disableColor);
    if (changeObjectActive) node.SetActive(false);
  }
}

void TutorialEnableDisableObject_core::Enable(bool animated) {
  if (auto* group = prepare(animated, true)) {
    // The fade starts from fully transparent, whatever alpha the group had.
    group->SetAlpha(0);
    engine::Move(engine::AlphaOf(*group), 1, Fade);
  }
}

void TutorialEnableDisableObject_core::Disable(bool animated) {
  if (auto* group = prepare(animated, false))
    hideAfter(engine::Move(engine::AlphaOf(*group), 0, Fade), *objectToDisable);
}

// Without an ElementGroup, an animated call switches at once and returns null, so the callers skip
// their fade. With one, hiding leaves the object active for the fade, while showing activates it
// right away.
engine::ElementGroup* TutorialEnableDisableObject_core::prepare(bool animated, bool visible) {
  auto* group = objectToDisable->Find<engine::ElementGroup>();
  if (visible || !group || !animated) objectToDisable->SetActive(visible);
  // A group that was faded out earlier still has alpha 0, so activating its node alone wouldn't
  // make it visible.
  if (group && !animated) group->SetAlpha(visible ? 1 : 0);
  return animated ? group : nullptr;
}

// Interactability is either on or off, so the flag has no use here.
void TutorialSetButtonInteractabillity_core::Enable(bool /*animated*/) {
  button->SetCustomInteractable(true);
}

void TutorialSetButtonInteractabillity_core::Disable(bool /*animated*/) {
  button->SetCustomInteractable(false);
}

void TutorialVisualElementsArray_core::Enable(bool animated) {
  for (const auto& element : elements) {
    // Empty references in the list are skipped.
    if (element) element->Enable(animated);
  }
}

void TutorialVisualElementsArray_core::Disable(bool animated) {
  for (const auto& element : elements) {
    if (element) element->Disable(animated);
  }
}

}  // namespace game
