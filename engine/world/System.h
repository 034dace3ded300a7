#pragma once

namespace engine {

class World;

/// A service of one world, made on first request and once only.
class System {
public:
  System() = default;
  virtual ~System() = default;
  System(const System&) = delete;
  System& operator=(const System&) = delete;

protected:
  /// Runs when the system already stands in the world's list, so that systems may request each other in circles.
  virtual void OnCreate() {}

  World& GetWorld() { return *world; }
  const World& GetWorld() const { return *world; }

private:
  friend class World;
  World* world = nullptr;
};

}  // namespace engine
