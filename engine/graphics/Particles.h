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

/// What an emitter sends out. Distances are in the units of whoever shows it, angles in degrees against the clock,
/// where 0 points to the right. Pairs are the least and the most, or the first and the last value in a life.
struct ParticleSettings {
  std::string Picture = "glow";
  float PerSecond = 20;
  /// Sent at once at the start.
  int Burst = 0;
  /// For so long new ones come; for ever at 0.
  float Seconds = 0;
  glm::vec2 Lifetime{1, 2};
  glm::vec2 Speed{40, 80};
  glm::vec2 Direction{0, 360};
  /// The rectangle around the middle where they begin.
  glm::vec2 Area{0};
  /// Change of speed per second.
  glm::vec2 Pull{0};
  glm::vec2 Size{16, 4};
  glm::vec2 Spin{0};
  glm::vec4 FirstColor{1};
  glm::vec4 LastColor{1, 1, 1, 0};
  /// Adds its light to what is behind.
  bool Glows = false;
};

/// An emitter and what it has sent out.
class Particles {
public:
  explicit Particles(ParticleSettings settings, unsigned seed = 1);

  void Advance(float seconds);
  /// No new ones come. Those on their way live on.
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
  /// Part of the next one that is due.
  float due = 0;
  bool isStopped = false;
};

}  // namespace engine
