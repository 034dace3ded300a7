#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"

namespace game {

/// A filter that is off, shows only what has a property, or hides it. Each click leads on to the next of these.
class FilterToggle : public engine::Component {
public:
  enum class State : int32_t { NoAffect, PositiveFilter, NegativeFilter };

  /// That of the same node if it is not set.
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::PictureView> PositiveStateImage;
  engine::Ref<engine::PictureView> NegativeStateImage;

  State CurrentSate() const { return state; }
  void SetCurrentSate(State value);
  /// After a click.
  engine::Event<void(State newState)> OnStateHasChanged;

protected:
  void OnCreated() override;

private:
  State state = State::NoAffect;
};

}  // namespace game
