#pragma once

#include "game/rules/model/Entity.h"

namespace game {

/// The list of all provinces.
class IProvinceSummaryViewController {
public:
  virtual ~IProvinceSummaryViewController() = default;

  /// The player chooses a province for the Prefect.
  virtual void SetIsPrefectAction(bool /*isPrefectAction*/) {}
  /// Marks it as the chosen one. Null for none.
  virtual void SelectProvince(Entity /*province*/) {}
  virtual void ScrollTo(Entity /*province*/) {}
};

}  // namespace game
