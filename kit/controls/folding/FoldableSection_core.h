#pragma once

#include <vector>

#include "engine/motion/Motion.h"
#include "kit/controls/folding/FoldableLayoutElement_core.h"

namespace game {

class CustomInteractabilityButton_core;

/// A foldable section, which stacks elements below each other. Sections can be nested. The trigger button must be
/// outside the section, since a folded section is inactive.
class FoldableSection_core : public engine::Element {
public:
  enum class FoldState { Invalid, Folding, Folded, Unfolding, Unfolded };

  std::vector<engine::Ref<FoldableLayoutElement_core>> Elements;
  engine::Ref<CustomInteractabilityButton_core> TriggerButton;
  bool FoldOnStart = true;
  /// Whether the elements are stacked upwards from the lower edge.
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
  /// Places the elements, and returns the height that they need.
  float arrange();
  FoldableLayoutElement_core& own() const;

  FoldState state = FoldState::Invalid;
  engine::Motion motion;
};

}  // namespace game
