#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/LayoutElement.h"

namespace game {

/// A tab that is open or folded.
class TabElement : public engine::Component {
public:
  engine::Ref<engine::Button> Button;
  /// Sets the width of the tab in the row.
  engine::Ref<engine::LayoutElement> LayoutElement;
  // Each of these nodes is shown in only one of the tab's two states.
  engine::Ref<engine::Node> FoldedImage;
  engine::Ref<engine::Node> UnfoldedImage;

  bool Folded() const { return folded; }
  /// Folds the tab. The folded tab shares the free width of the row with the others.
  void Fold() { show(true, 0, 1); }
  void Unfold(bool equalDivision, float unfoldedTabWidth);
  void SetTabInteractable(bool interactable) { Button->SetInteractable(interactable); }
  /// Acts like a click on the tab.
  void Click() { OnTabClicked(*this); }
  engine::Event<void(TabElement&)> OnTabClicked;

protected:
  void OnCreated() override { Listen(Button->Clicked, &TabElement::Click); }

private:
  void show(bool isFolded, float minimumWidth, float share);

  bool folded = false;
};

}  // namespace game
