#pragma once

#include "engine/interface/Label.h"
#include "kit/controls/numbers/ImageNumber_Core.h"

namespace game {

/// Shows a number, and counts up or down to a new one.
class NumberCounter : public engine::Component {
public:
  // Where the number is shown. ImageNumber is only used without a Text.
  engine::Ref<engine::Label> Text;
  engine::Ref<ImageNumber_Core> ImageNumber;
  /// How many steps are shown per second.
  int CountFPS = 30;
  double Duration = 1;

  void ChangeNumber(int newValue) { ChangeNumber(newValue, Duration); }
  void ChangeNumber(int newValue, double duration);
  /// Makes the next count begin at 0. The shown number stays until then.
  void ResetNumber() { value = 0; }

protected:
  void OnDisabled() override;

private:
  engine::Routine countText(int from, int to, double duration);
  void show(int number);

  int value = 0;
  engine::RoutineHandle counting;
  bool isCounting = false;
};

}  // namespace game
