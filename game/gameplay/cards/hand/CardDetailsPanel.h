#pragma once

#include "game/gameplay/cards/card/CardView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

/// A card in large, with what it does.
class CardDetailsPanel : public engine::Element {
public:
  engine::Ref<CardView> Card;
  engine::Ref<TextWithIcon_Core> Description;
  /// Below a line, for what its god gives points.
  engine::Ref<TextWithIcon_Core> Scoring;
  engine::Ref<CustomInteractabilityButton_core> Play, Back, Previous, Next;

  void Show(const CardData& card);
  /// The partner's card, with what it lets the player do.
  void ShowAsPartnerHint(Entity card, const std::string& hint);
  void Hide();
  /// The button that plays the card, where that is possible.
  void SelectDefaultSelectable();
  /// Keyboard and gamepad go on where they were before it opened.
  void ReturnSelection();
  bool IsVisible() const { return GetNode().IsSwitchedOn(); }

protected:
  void OnEnabled() override;

private:
  void open(bool isOwn);
  void showScoring(const std::string& text);
  bool hasSelection() const;

  engine::Ref<SelectableComponent> selectedBefore;
};

CardDetailsPanel& AddCardDetailsPanel(engine::Node& screen);

}  // namespace game
