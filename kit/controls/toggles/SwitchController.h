#pragma once

#include <vector>

#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// One of the choices of a switch.
class SwitchItem : public engine::Component {
public:
  engine::Ref<CustomInteractabilityButton_core> Button;
  /// Glows while this is chosen.
  engine::Ref<engine::Node> Gradient;
  engine::Event<void()> OnSwitchEnable;
  engine::Event<void()> OnSwitchDisable;

  bool IsEnabled() const { return chosen; }
  void OnSwitchChange(bool enabled);

private:
  friend class SwitchController;
  void show(bool enabled);

  bool chosen = false;
};

/// A row of buttons of which one is chosen. Keyboard and gamepad flip one with two choices by a submit.
class SwitchController : public engine::Component, public engine::SubmitHandler {
public:
  std::vector<engine::Ref<SwitchItem>> SwitchItems;
  /// At first the first one, unless it is set.
  engine::Ref<SwitchItem> ActualItem;
  /// With two choices, every click flips it.
  bool OnOffSwitch = true;

  void SetItem(SwitchItem& item);
  /// As if the user had clicked on it.
  void ChangeSwitched(SwitchItem& item);
  void OnSubmitted() override;

protected:
  void OnCreated() override;

private:
  /// The one that is not chosen; none where there are not two.
  SwitchItem* other() const;
};

}  // namespace game
