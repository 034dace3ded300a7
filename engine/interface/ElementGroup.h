#pragma once

#include "engine/interface/Element.h"

namespace engine {

/// Settings for an element and everything below it. Nested groups are combined: alphas are multiplied, and a switch
/// that is off in one group is off.
class ElementGroup : public RoleElement<ElementGroup, &ElementRoles::Group> {
public:
  float Alpha() const { return alpha; }
  void SetAlpha(float value);
  /// Whether the controls below react. If not, they still keep their normal look, as in a window that fades in.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool value) { interactable = value; }
  /// Whether the group's elements take hits. Otherwise pointers reach what lies behind the elements.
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
