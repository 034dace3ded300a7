#pragma once

#include <cstddef>
#include <initializer_list>
#include <vector>

namespace engine {

/// Leads from number to number through given points: prices by count, heights of a flight by its progress. Before the
/// first point and after the last one it stays as it is there.
class Curve {
public:
  struct Point {
    float At;
    float Value;
  };

  /// Straight from point to point.
  Curve(std::initializer_list<Point> points = {{0, 0}, {1, 1}}) : points(points) {}
  /// Bends gently through the points and never leaves the values between two of them.
  static Curve Smooth(std::initializer_list<Point> points);

  float operator()(float at) const;

private:
  float slopeAt(size_t point) const;

  /// By their places.
  std::vector<Point> points;
  bool isSmooth = false;
};

}  // namespace engine
