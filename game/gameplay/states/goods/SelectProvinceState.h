#pragma once

#include "game/gameplay/states/goods/PrefectActionState.h"

namespace game {

/// The base of input states in which the player chooses one of the provinces that can produce, by a click on the
/// province, one of its cities or its token. In some states, he can choose the coins of the provinces that have
/// produced instead.
class SelectProvinceState : public PrefectActionState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ToButtonResult(bool{selected}); }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override {
    return selected ? ConfirmButtonType::GainGoods : ConfirmButtonType::SelectProvince;
  }

protected:
  void onEnter() override;
  void onExit() override;
  std::vector<Entity> findProvinces() const override;
  ProvinceOffer offerOf(Entity province) const override;
  void enableGlowInProvinces(bool enable) override;

  /// The cities of a province that have to be visible when the camera shows the provinces. By default, these are all
  /// its cities.
  virtual std::vector<Entity> findCitiesToSee(Entity province) const;
  /// Shows in the hint and in the panels what the selected province would bring. Called when another province is
  /// selected, or none.
  virtual void showGains() = 0;

  Entity selectedProvince() const { return selected; }
  /// Selects a province. Null ends the selection.
  void select(Entity province);
  /// The provinces that have produced, if the player can choose their coins instead. A click on one of them chooses the
  /// coins of all these provinces.
  virtual std::vector<Entity> findProvincesWithCoins() const { return {}; }
  virtual void chooseCoins() {}
  const std::vector<Entity>& provincesWithCoins() const { return coinProvinces; }
  void showSelected(Entity province, bool isSelected);
  void showChoice();

private:
  void showProvinces();
  void onProvinceClick(Entity province);
  void onHover(Entity province, bool entered);
  void shadeCities(bool shaded);

  std::vector<Entity> coinProvinces;
  Entity selected;
  /// The frame in which the last click was handled; -1 if there was none. The province, a city and the token can all
  /// report the same click, which must be handled only once.
  int clickedInFrame = -1;
};

}  // namespace game
