#pragma once

namespace engine {

class World;

/// Base of the systems of a world, which work with its entities. The world makes each system at the first request.
class System {
public:
  System() = default;
  virtual ~System() = default;
  System(const System&) = delete;
  System& operator=(const System&) = delete;

protected:
  /// Called after the system was added to the world's list, so that two systems may request each other here.
  virtual void OnCreate() {}

  World& GetWorld() { return *world; }
  const World& GetWorld() const { return *world; }

private:
  friend class World;
  World* world = nullptr;
};

}  // namespace engine
