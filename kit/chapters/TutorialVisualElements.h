#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/Component.h"

namespace engine {
class ElementGroup;
}

namespace game {

class ChangeMeshColor_core;
class CustomInteractabilityButton_core;

/// A part of the screen that a tutorial switches on and off.
class ATutorialVisualElement_core : public engine::Component {
public:
  virtual void Enable(bool animated) = 0;
  virtual void Disable(bool animated) = 0;
};

/// A visual element that reports clicks.
class ITutorialVisualClickableElement_core {
public:
  virtual ~ITutorialVisualClickableElement_core() = default;
  engine::Event<void()> Clicked;
};

/// Shows and hides shapes in the world by changing their colour.
class TutorialChangeMeshColor_core : public ATutorialVisualElement_core {
public:
  glm::vec4 disableColor{0, 0, 0, 0};
  glm::vec4 enableColor{0, 0, 0, 1};
  /// Whether hiding the shapes without an animation also deactivates them. Hiding them with an animation always does.
  bool changeObjectActive = true;
  double changeTime = 0.4;
  engine::Ref<ChangeMeshColor_core> changeMeshColor;

  void Enable(bool animated) override;
  void Disable(bool animated) override;

protected:
  void OnCreated() override { Require<&TutorialChangeMeshColor_core::changeMeshColor>(); }
};

/// Shows and hides an object. An object with an ElementGroup is faded.
class TutorialEnableDisableObject_core : public ATutorialVisualElement_core {
public:
  engine::Ref<engine::Node> objectToDisable;

  void Enable(bool animated) override;
  void Disable(bool animated) override;

protected:
  void OnCreated() override { Require<&TutorialEnableDisableObject_core::objectToDisable>(); }

private:
  /// Shows or hides the object at once if nothing has to be faded. Returns the group to fade, or null.
  engine::ElementGroup* prepare(bool animated, bool visible);
};

class TutorialSetButtonInteractabillity_core : public ATutorialVisualElement_core {  // Misspelt: Interactability.
public:
  engine::Ref<CustomInteractabilityButton_core> button;

  void Enable(bool animated) override;
  void Disable(bool animated) override;

protected:
  void OnCreated() override { Require<&TutorialSetButtonInteractabillity_core::button>(); }
};

/// Several visual elements that are enabled and disabled together, in their order.
class TutorialVisualElementsArray_core : public ATutorialVisualElement_core {
public:
  std::vector<engine::Ref<ATutorialVisualElement_core>> elements;

  void AddElement(ATutorialVisualElement_core& element) { elements.emplace_back(element); }
  void Enable(bool animated) override;
  void Disable(bool animated) override;
};

}  // namespace game
