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

  /// What must be seen of a province that can be chosen: all its cities, or some of them.
  virtual std::vector<Entity> findCitiesToSee(Entity province) const;
  /// What the chosen province would bring, in the hint and in the panels. There may be none.
  virtual void showGains() = 0;

  Entity selectedProvince() const { return selected; }
  /// Null for none.
  void select(Entity province);
  /// Each of them stands for the coins of all.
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
  /// A click on a province is heard once, whatever lies there one above the other.
  int clickedInFrame = -1;
};

}  // namespace game
