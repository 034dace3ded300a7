#pragma once

#include "engine/interface/Control.h"
#include "engine/interface/ToggleGroup.h"

namespace engine {

class Toggle : public Control, public PointerClickHandler, public SubmitHandler {
public:
  bool IsOn() const { return on; }
  /// Switches the toggle and raises Changed. In a group, the toggle that was on is switched off first.
  void SetOn(bool value) { set(value, true); }
  /// Switches the toggle without raising Changed.
  void SetOnQuietly(bool value) { set(value, false); }
  Event<void(bool on)> Changed;

  ToggleGroup* Group() const { return group.Get(); }
  void SetGroup(const Ref<ToggleGroup>& value);
  /// The graphic that is visible while the toggle is on.
  Graphic* CheckMark() const { return checkMark.Get(); }
  void SetCheckMark(const Ref<Graphic>& graphic);

  void OnPointerClick(Pointer& pointer) override;
  void OnSubmitted() override;

protected:
  void OnEnabled() override;
  void OnDisabled() override;

private:
  void set(bool value, bool tell);
  void join();
  void leave();
  void switchOthersOff(bool tell);
  void showMark(bool instant);

  bool on = false;
  Ref<ToggleGroup> group;
  Ref<Graphic> checkMark;
};

}  // namespace engine
