#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Graphic.h"

namespace game {

/// A large button for one option of a ChoiceWindow. A double click also confirms the choice.
class ChoiceCard : public engine::Component, public engine::PointerClickHandler {
public:
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::Graphic> Background;
  /// The nodes that are shown while the card is chosen.
  std::vector<engine::Ref<engine::Node>> Marks;

  /// The scale of the card while it is chosen.
  float ChosenScale = 1;

  engine::Event<void(ChoiceCard& sender)> OnClicked;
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
