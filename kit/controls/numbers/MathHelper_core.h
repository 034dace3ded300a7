#pragma once

namespace game {

/// Functions for the angles of the board's camera, in degrees. Those named Cheap aren't faster than the standard ones:
/// they drop fractions of degrees, so that the camera moves in whole degrees.
struct MathHelper_core {
  /// Returns the angle as a number in [0, 360).
  static float ClampDeg(float degrees);

  static float CheapSinDeg(float degrees);
  static float CheapCosDeg(float degrees);
  static float CheapTanDeg(float degrees);

  // The same for angles in radians.
  static float CheapSinRad(float radians) { return CheapSinDeg(radians * DegreesPerRadian); }
  static float CheapCosRad(float radians) { return CheapCosDeg(radians * DegreesPerRadian); }
  static float CheapTanRad(float radians) { return CheapTanDeg(radians * DegreesPerRadian); }

private:
  static constexpr float DegreesPerRadian = 57.29578F;
};

}  // namespace game
