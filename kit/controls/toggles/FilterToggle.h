#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"

namespace game {

/// A button for a filter with three states: off, show only the entries with a property, or hide all entries with it.
/// Each click switches to the next state.
class FilterToggle : public engine::Component {
public:
  enum class State : int32_t { NoAffect, PositiveFilter, NegativeFilter };

  /// The button. If it isn't set, it's the one on the same node.
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::PictureView> PositiveStateImage;
  engine::Ref<engine::PictureView> NegativeStateImage;

  State CurrentSate() const { return state; }
  void SetCurrentSate(State value);
  /// Raised after a click.
  engine::Event<void(State newState)> OnStateHasChanged;

protected:
  void OnCreated() override;

private:
  State state = State::NoAffect;
};

}  // namespace game
