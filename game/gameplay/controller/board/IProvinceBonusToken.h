#pragma once

namespace game {

/// The token of a province. It shows the good or the coins that a Prefect gets there now.
class IProvinceBonusToken {
public:
  struct StandIn;
  virtual ~IProvinceBonusToken() = default;

  virtual void SetGlowEnabled(bool enabled) = 0;
  virtual void SetSelectionGlowEnabled(bool enabled) = 0;
};

struct IProvinceBonusToken::StandIn : IProvinceBonusToken {
  void SetGlowEnabled(bool) override {}
  void SetSelectionGlowEnabled(bool) override {}
};

}  // namespace game
