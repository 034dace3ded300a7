#pragma once

#include "game/gameplay/states/goods/PrefectActionState.h"

namespace game {

/// The player chooses one of the provinces that can produce, by a click on it, on one of its cities or on its token.
/// Those that have produced may offer him their coins instead.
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

  /// The cities of a selectable province to which the camera moves. By default these are all its cities.
  virtual std::vector<Entity> findCitiesToSee(Entity province) const;
  /// Shows in the hint and in the panels what the selected province would bring. Also called when no province is
  /// selected.
  virtual void showGains() = 0;

  Entity selectedProvince() const { return selected; }
  /// Selects a province. Null cancels the selection.
  void select(Entity province);
  /// Provinces that have produced, if the player can take their coins instead. A click on any of them chooses the coins
  /// of all.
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
  /// The frame of the last click. The province, a city and the token can all report the same click, which only counts
  /// once.
  int clickedInFrame = -1;
};

}  // namespace game
