#pragma once

#include "game/rules/model/Entity.h"

namespace game {

/// The list of all provinces.
class IProvinceSummaryViewController {
public:
  struct StandIn;
  virtual ~IProvinceSummaryViewController() = default;

  /// The player chooses a province for the Prefect.
  virtual void SetIsPrefectAction(bool isPrefectAction) = 0;
  /// Marks it as the chosen one. Null for none.
  virtual void SelectProvince(Entity province) = 0;
};

struct IProvinceSummaryViewController::StandIn : IProvinceSummaryViewController {
  void SetIsPrefectAction(bool) override {}
  void SelectProvince(Entity) override {}
};

}  // namespace game
