/*
 * Shows a number at once or lets a routine count towards it. The member value holds the target
 * from the start of a count, so a count that interrupts another begins at the earlier target, not
 * at the number on display.
 */
#include "kit/controls/numbers/NumberCounter.h"

#include <algorithm>
#include <cmath>

#include "game/services/texts/GroupDigits.h"

namespace game {

void NumberCounter::ChangeNumber(int newValue, double duration) {
  const int from = std::exchange(value, newValue);
  counting.Stop();
  isCounting = IsEnabled() && duration > 0 && CountFPS > 0;
  if (isCounting) {
    StartRoutine(countText(from, newValue, duration), counting);
  } else {
    show(newValue);
  }
}

engine::Routine NumberCounter::countText(int from, int to, double duration) {
  const double step = (to - from) / (duration * CountFPS);
  // Rounded away from zero, so that each step moves and the loop ends. From 0 to 100 in one second
  // at 30 steps, 3.33 becomes 4, and the count takes 25 steps.
  const int amount = static_cast<int>(step < 0 ? std::floor(step) : std::ceil(step));
  while (from != to) {
    from = amount < 0 ? std::max(from + amount, to) : std::min(from + amount, to);
    show(from);
    co_await engine::Seconds(1.0 / CountFPS);
  }
  isCounting = false;
}

/// Ends a running count, so that the result is shown when the component is enabled again.
void NumberCounter::OnDisabled() {
  if (std::exchange(isCounting, false)) show(value);
}

void NumberCounter::show(int number) {
  if (Text) {
    Text->SetText(GroupDigits(number));
  } else if (ImageNumber) {
    ImageNumber->SetNumber(number);
  }
}

}  // namespace game
