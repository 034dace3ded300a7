#pragma once

namespace game {

/// The list of all provinces.
class IProvinceSummaryViewController {
public:
  virtual ~IProvinceSummaryViewController() = default;

  /// The player chooses a province for the Prefect.
  virtual void SetIsPrefectAction(bool /*isPrefectAction*/) {}
  virtual void UnselectProvinces() {}
};

}  // namespace game
