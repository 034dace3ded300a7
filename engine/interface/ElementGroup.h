#pragma once

#include "engine/interface/Element.h"

namespace engine {

/// Settings for an element and all below it. Groups work together: alphas multiply, and what one forbids is forbidden.
class ElementGroup : public RoleElement<ElementGroup, &ElementRoles::Group> {
public:
  float Alpha() const { return alpha; }
  void SetAlpha(float value);
  /// Whether the controls react. Where they do not, they look as always: a window that fades in, for example.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool value) { interactable = value; }
  /// Whether pointers meet anything here. Otherwise they go through to what lies behind.
  bool BlocksHits() const { return blocksHits; }
  void SetBlocksHits(bool value);

protected:
  void OnCopied(const Component& original) override { SetAlpha(static_cast<const ElementGroup&>(original).alpha); }

private:
  float alpha = 1;
  bool interactable = true;
  bool blocksHits = true;
};

}  // namespace engine
