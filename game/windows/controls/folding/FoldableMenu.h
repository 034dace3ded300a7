#pragma once

#include <cstdint>
#include <vector>

#include "engine/motion/Motion.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

enum class FoldableMenuState : int32_t { INVALID, FOLDED, UNFOLDED };

/// An entry of a foldable menu.
class FoldableMenuElement : public engine::Element {
public:
  bool HideOnStart = true;
  /// Whether the entry's whole ElementGroup is faded, and not only its own graphic.
  bool AnimateCanvasAlpha = false;

  void Show(bool animating);
  void Hide(bool animating);

protected:
  void OnCreated() override;

private:
  void fade(float alpha, double delay);
  void setAlpha(float alpha);
};

/// A header with entries below it. In the folded menu, the entries are hidden behind the header.
class FoldableMenu : public engine::Element {
public:
  struct Spacings {
    float Top = 0;
    float Between = 1;
    float Bottom = 0;
  };

  /// The parent of the entries. Its height follows theirs, also in a column if it has a LayoutElement.
  engine::Ref<engine::Node> Content;
  std::vector<engine::Ref<FoldableMenuElement>> ContentList;
  engine::Ref<CustomInteractabilityButton_core> Button;
  engine::Ref<engine::Node> Header;
  bool FoldOnStart = true;
  /// Whether the menu unfolds with an animation when it is enabled. Only used without FoldOnStart.
  bool UpdateUnfoldOnStart = false;

  void Fold() { moveTo(FoldableMenuState::FOLDED); }
  void Unfold() { moveTo(FoldableMenuState::UNFOLDED); }
  /// Folds the menu without an animation and without an event. Call it after a change of ContentList.
  void FoldAtOnce();
  void OnButtonClicked();
  FoldableMenuState CurrentState() const { return state; }
  bool Animating() const { return motion.IsPlaying(); }
  /// Sets the spacings of the unfolded menu, and applies them at once.
  void SetSpacing(const Spacings& value);

  using StateEvent = engine::Event<void(FoldableMenu&, FoldableMenuState)>;
  /// Raised after every click on the header.
  StateEvent OnFoldableMenuClicked;
  StateEvent OnFoldableMenuChangedState;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnRectangleChanged() override { placeElements(); }

private:
  void moveTo(FoldableMenuState newState);
  Spacings foldedSpacings() const;
  void placeElements();
  void activateElements();

  FoldableMenuState state = FoldableMenuState::FOLDED;
  Spacings defaults;
  Spacings current;
  engine::Motion motion;
};

/// Keeps at most one menu of a group unfolded: when one unfolds, all others fold.
class FoldableMenuSynchronizer : public engine::Component {
public:
  std::vector<engine::Ref<FoldableMenu>> ContentList;

protected:
  void OnEnabled() override;
};

}  // namespace game
