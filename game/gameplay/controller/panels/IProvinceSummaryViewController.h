#pragma once

#include "game/rules/model/Entity.h"

namespace game {

/// The list of all provinces.
class IProvinceSummaryViewController {
public:
  struct StandIn;
  virtual ~IProvinceSummaryViewController() = default;

  /// Sets whether the player can choose a province for a Prefect in the list.
  virtual void SetIsPrefectAction(bool isPrefectAction) = 0;
  /// Marks only this province as chosen. Null removes the mark.
  virtual void SelectProvince(Entity province) = 0;
};

struct IProvinceSummaryViewController::StandIn : IProvinceSummaryViewController {
  void SetIsPrefectAction(bool) override {}
  void SelectProvince(Entity) override {}
};

}  // namespace game
