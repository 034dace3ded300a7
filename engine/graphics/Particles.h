#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <random>
#include <string>
#include <vector>

namespace engine {

class DrawList;
class Pictures;

/// Settings of a particle emitter. Distances are in units of the view that shows it. Angles are in degrees,
/// counterclockwise, and 0 points to the right. A pair holds the bounds of a random value (Lifetime, Speed, Direction,
/// Spin), or the value at the beginning and end of a particle's life (Size).
struct ParticleSettings {
  std::string Picture = "glow";
  float PerSecond = 20;
  /// Number of particles that are emitted at once at the start.
  int Burst = 0;
  /// How long particles are emitted, in seconds; 0 for ever.
  float Seconds = 0;
  glm::vec2 Lifetime{1, 2};
  glm::vec2 Speed{40, 80};
  glm::vec2 Direction{0, 360};
  /// Size of the rectangle around the middle in which particles begin.
  glm::vec2 Area{0};
  /// Acceleration, in units per second squared.
  glm::vec2 Pull{0};
  glm::vec2 Size{16, 4};
  glm::vec2 Spin{0};
  glm::vec4 FirstColor{1};
  glm::vec4 LastColor{1, 1, 1, 0};
  /// Whether particles are drawn with additive blending.
  bool Glows = false;
};

/// A particle emitter with its particles.
class Particles {
public:
  explicit Particles(ParticleSettings settings, unsigned seed = 1);

  void Advance(float seconds);
  /// Stops emitting. Existing particles live on.
  void Stop() { isStopped = true; }
  void Restart();
  bool IsOver() const;
  size_t Count() const { return particles.size(); }

  void Draw(DrawList& list, Pictures& pictures, const glm::mat4& place, const glm::vec4& tint) const;

private:
  struct Particle {
    glm::vec2 Position;
    glm::vec2 Velocity;
    float Angle;
    float Spin;
    float Age;
    float Lifetime;
  };

  void send();
  float between(const glm::vec2& range);

  ParticleSettings settings;
  std::minstd_rand random;
  std::vector<Particle> particles;
  float age = 0;
  /// The particles to be emitted, counted in fractions: one is emitted whenever this value reaches 1.
  float due = 0;
  bool isStopped = false;
};

}  // namespace engine
