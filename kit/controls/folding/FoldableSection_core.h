#pragma once

#include <vector>

#include "engine/motion/Motion.h"
#include "kit/controls/folding/FoldableLayoutElement_core.h"

namespace game {

class CustomInteractabilityButton_core;

/// Stacks elements below each other, and folds them away. Sections may stand in each other. The button that folds it
/// stands outside, since a folded section is not active.
class FoldableSection_core : public engine::Element {
public:
  enum class FoldState { Invalid, Folding, Folded, Unfolding, Unfolded };

  std::vector<engine::Ref<FoldableLayoutElement_core>> Elements;
  engine::Ref<CustomInteractabilityButton_core> TriggerButton;
  bool FoldOnStart = true;
  /// Stacks upwards from the lower edge.
  bool IsSetUpAsDrawer = false;
  float TopPadding = 0;
  float BottomPadding = 0;
  float ElementSpacing = 0;
  float HeightChangeAfterCalculation = 0;

  FoldState State() const { return state; }
  void ToggleFolding();
  void Fold(bool animate);
  void Unfold(bool animate);

protected:
  void OnCreated() override;
  void OnStarted() override;

private:
  void moveTo(float height, bool animate, FoldState during, FoldState after);
  void childChanged();
  /// Places the elements. The answer is the height that they take.
  float arrange();
  FoldableLayoutElement_core& own() const;

  FoldState state = FoldState::Invalid;
  engine::Motion motion;
};

}  // namespace game
