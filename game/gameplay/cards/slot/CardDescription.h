#pragma once

#include "engine/interface/Element.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/Entity.h"

namespace game {

/// Tells below the cards of a window what the one that was clicked does, and for what its god gives points. Keyboard
/// and gamepad need only select a card.
class CardDescription : public engine::Element {
public:
  engine::Ref<TextWithIcon_Core> Text;

  /// Without a card it asks to choose one.
  void Show(Entity card);
  /// Why the card cannot be had. It goes with the next call of Show.
  void Warn(const std::string& warning);
  /// In few lines, which can be read where there is little room. A warning then takes the place of the god.
  void SetBrief(bool value);

protected:
  void OnEnabled() override;
  void OnRectangleChanged() override { refresh(); }

private:
  /// In the same window, by keyboard or gamepad.
  Entity selectedCard() const;

  void refresh();

  std::string warning, effect, scoring;
  bool isBrief = false;
};

CardDescription& AddCardDescription(engine::Node& parent);

}  // namespace game
