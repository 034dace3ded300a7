#pragma once

#include <vector>

#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// One of the choices of a switch.
class SwitchItem : public engine::Component {
public:
  engine::Ref<CustomInteractabilityButton_core> Button;
  /// The node that is shown while this item is chosen.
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

/// A row of buttons of which one is chosen. If there are two, a submit by keyboard or gamepad chooses the other one.
class SwitchController : public engine::Component, public engine::SubmitHandler {
public:
  std::vector<engine::Ref<SwitchItem>> SwitchItems;
  /// The chosen item. If it isn't set, the first one is chosen at the start.
  engine::Ref<SwitchItem> ActualItem;
  /// Whether a click on either of two items chooses the other one.
  bool OnOffSwitch = true;

  void SetItem(SwitchItem& item);
  /// Acts like a click on the item.
  void ChangeSwitched(SwitchItem& item);
  void OnSubmitted() override;

protected:
  void OnCreated() override;

private:
  /// The item that isn't chosen; null if there aren't exactly two.
  SwitchItem* other() const;
};

}  // namespace game
