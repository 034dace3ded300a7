#pragma once

namespace game {

/// The token of a province, which shows what a harvest there brings.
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
