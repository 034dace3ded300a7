/*
 * Simulates short-lived pictures that fly out of an area, and draws them as rotated quads. Restart
 * sends the initial burst; Advance moves the particles, removes expired ones and sends new ones at
 * a steady rate. Draw derives colour and size from the fraction of its lifetime that a particle
 * has passed. All random values come from one generator, which is seeded only in the constructor,
 * so a restart continues its sequence.
 */
#include "engine/graphics/Particles.h"

#include <array>
#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Pictures.h"

namespace engine {

namespace {

/// The longest time step. After a longer pause, an emitter doesn't emit all that it has missed.
constexpr float LongestStep = 0.25f;
constexpr std::array<uint16_t, 6> Quad{0, 1, 2, 2, 3, 0};

}  // namespace

Particles::Particles(ParticleSettings settings, unsigned seed) : settings(std::move(settings)), random(seed) {
  Restart();
}

void Particles::Restart() {
  particles.clear();
  age = due = 0;
  isStopped = false;
  for (int i = 0; i < settings.Burst; ++i) send();
}

bool Particles::IsOver() const {
  // With Seconds at 0 or less, sending has no time limit, so such an emitter isn't over until it
  // is stopped and its last particle has expired.
  const bool isSending = !isStopped && settings.PerSecond > 0 && (settings.Seconds <= 0 || age < settings.Seconds);
  return !isSending && particles.empty();
}

float Particles::between(const glm::vec2& range) {
  return std::uniform_real_distribution<float>(0, 1)(random) * (range.y - range.x) + range.x;
}

void Particles::send() {
  // Angles are set in degrees: 0 sends along x, 90 along y.
  const float direction = glm::radians(between(settings.Direction));
  const glm::vec2 half = settings.Area / 2.0f;
  particles.push_back({.Position = {between({-half.x, half.x}), between({-half.y, half.y})},
                       .Velocity = glm::vec2(std::cos(direction), std::sin(direction)) * between(settings.Speed),
                       .Angle = 0,
                       .Spin = glm::radians(between(settings.Spin)),
                       .Age = 0,
                       .Lifetime = between(settings.Lifetime)});
}

void Particles::Advance(float seconds) {
  const float step = std::min(seconds, LongestStep);
  for (Particle& particle : particles) {
    particle.Age += step;
    // The velocity changes first, so the position already moves with the new one.
    particle.Velocity += settings.Pull * step;
    particle.Position += particle.Velocity * step;
    particle.Angle += particle.Spin * step;
  }
  // Expired particles go before the next drawing, which keeps the fraction of life in Draw below 1
  // for positive lifetimes. New ones are sent after this and start unmoved at age 0.
  std::erase_if(particles, [](const Particle& particle) { return particle.Age >= particle.Lifetime; });
  age += step;
  if (isStopped || (settings.Seconds > 0 && age > settings.Seconds)) return;
  // The fraction left in `due` carries over to the next step. At 10 per second and steps of 0.016,
  // it grows by 0.16, sends one particle at 1.12 in the seventh step and keeps 0.12.
  for (due += settings.PerSecond * step; due >= 1; --due) send();
}

void Particles::Draw(DrawList& list, Pictures& pictures, const glm::mat4& place, const glm::vec4& tint) const {
  const Picture& picture = pictures.Find(settings.Picture);
  const Rect& part = picture.Place;
  // In the same order as `corners` below, counterclockwise from the lower left. The lower corners
  // take the greater y, since the picture's y runs downwards.
  const glm::vec2 uvs[] = {{part.Min.x, part.Max().y}, part.Max(), {part.Max().x, part.Min.y}, part.Min};
  const auto blend = settings.Glows ? DrawList::Blend::Glow : DrawList::Blend::Cover;
  for (const Particle& particle : particles) {
    const float life = particle.Age / particle.Lifetime;
    const glm::vec4 color = glm::mix(settings.FirstColor, settings.LastColor, life) * tint;
    // The size is the height, and the width follows the picture's proportions: a picture of 200 x
    // 100 at size 10 is 20 wide.
    const glm::vec2 half =
        glm::mix(settings.Size.x, settings.Size.y, life) / 2 * glm::vec2(picture.Size.x / picture.Size.y, 1);
    const glm::vec2 right = glm::vec2(std::cos(particle.Angle), std::sin(particle.Angle)) * half.x;
    const glm::vec2 up = glm::vec2(-std::sin(particle.Angle), std::cos(particle.Angle)) * half.y;
    const glm::vec2 corners[] = {-right - up, right - up, right + up, up - right};
    std::array<DrawList::Corner, 4> quad;
    for (size_t i = 0; i < quad.size(); ++i) {
      quad[i] = {place * glm::vec4(particle.Position + corners[i], 0, 1), uvs[i], color};
    }
    list.AddMesh(picture.Surface, quad, Quad, blend);
  }
}

}  // namespace engine
