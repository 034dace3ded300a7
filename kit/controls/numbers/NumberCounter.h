#pragma once

#include "engine/interface/Label.h"
#include "kit/controls/numbers/ImageNumber_Core.h"

namespace game {

/// Counts a number up or down before the player's eyes.
class NumberCounter : public engine::Component {
public:
  // Where it is shown: as letters, or else as pictures.
  engine::Ref<engine::Label> Text;
  engine::Ref<ImageNumber_Core> ImageNumber;
  /// Steps in a second.
  int CountFPS = 30;
  double Duration = 1;

  void ChangeNumber(int newValue) { ChangeNumber(newValue, Duration); }
  void ChangeNumber(int newValue, double duration);
  /// The next count begins at 0. Until then the number stays.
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
