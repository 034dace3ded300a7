#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Graphic.h"

namespace game {

/// One of the large buttons among which a window lets the user choose. A second click at once also confirms the choice.
class ChoiceCard : public engine::Component, public engine::PointerClickHandler {
public:
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::Graphic> Background;
  /// Seen on the chosen one.
  std::vector<engine::Ref<engine::Node>> Marks;

  engine::Event<void(ChoiceCard& sender)> OnSlotClicked;
  engine::Event<void(ChoiceCard& sender)> OnDoubleClicked;

  bool IsSelected() const { return selected; }
  void SetSelected(bool value);

  void OnPointerClick(engine::Pointer& pointer) override;

protected:
  void OnCreated() override;

private:
  bool selected = false;
};

}  // namespace game
