#pragma once

namespace game {

/// Angles for the board's camera. The functions see whole degrees only: the camera moves in the steps that this gives.
struct MathHelper_core {
  /// The same angle in [0, 360).
  static float ClampDeg(float degrees);

  static float CheapSinDeg(float degrees);
  static float CheapCosDeg(float degrees);
  static float CheapTanDeg(float degrees);
};

}  // namespace game
