#pragma once

namespace game {

/// The token of a province on the board, which tells what its production brings.
class IProvinceBonusToken {
public:
  virtual ~IProvinceBonusToken() = default;

  virtual void SetGlowEnabled(bool /*enabled*/) {}
  virtual void SetSelectionGlowEnabled(bool /*enabled*/) {}
};

}  // namespace game
