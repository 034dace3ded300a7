/*
 * Steps through the three states by clicks and shows the picture that fits, or none for NoAffect.
 * Setting the state from code raises no event.
 */
#include "kit/controls/toggles/FilterToggle.h"

namespace game {

void FilterToggle::OnCreated() {
  if (!Button) Button = GetNode().Find<engine::Button>();
  Listen(Button->Clicked, [this] {
    constexpr int Count = 3;
    // After the last state the count starts again: (2 + 1) % 3 = 0, which is NoAffect.
    SetCurrentSate(static_cast<State>((static_cast<int>(state) + 1) % Count));
    OnStateHasChanged(state);
  });
  SetCurrentSate(state);
}

void FilterToggle::SetCurrentSate(State value) {
  state = value;
  PositiveStateImage->GetNode().SetActive(state == State::PositiveFilter);
  NegativeStateImage->GetNode().SetActive(state == State::NegativeFilter);
}

}  // namespace game
