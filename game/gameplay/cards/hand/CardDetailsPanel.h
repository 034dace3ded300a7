#pragma once

#include "game/gameplay/cards/card/CardView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

/// A panel with a large picture of a card and its description.
class CardDetailsPanel : public engine::Element {
public:
  engine::Ref<CardView> Card;
  engine::Ref<TextWithIcon_Core> Description;
  /// The text that tells for what the card's god gives points.
  engine::Ref<TextWithIcon_Core> Scoring;
  engine::Ref<CustomInteractabilityButton_core> Play, Back, Previous, Next;

  void Show(const CardData& card);
  /// Shows the partner's card, with a text about what the player may do because of it.
  void ShowAsPartnerHint(Entity card, const std::string& hint);
  void Hide();
  /// Selects the button that plays the card, or Back if the card can't be played.
  void SelectDefaultSelectable();
  /// Selects again what keyboard or gamepad had selected before the panel was opened.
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
