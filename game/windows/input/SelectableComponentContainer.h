#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <limits>

#include "game/windows/input/SelectableComponent.h"

namespace game {

/// Moves the selection among the components below its node. It is used for directions in which the selected component
/// has no neighbour, and selects the nearest component in that direction.
class SelectableComponentContainer : public SelectableComponent {
public:
  /// Whether distances are measured from the edge of the selected component, and not from its middle.
  bool OffsetCenterByWidthAndHeigth = true;
  /// Sets whether a direction selects the nearest component in the container. Otherwise the direction leads out of the
  /// container, to the container's neighbour.
  void SetAutomatic(NavigationDirection direction, bool value) { automatic[static_cast<size_t>(direction)] = value; }
  /// The greatest distances at which a direction selects a component: MaxDistance along the direction, and
  /// DirectionThreshold across it. Each has a value for the horizontal (x) and one for the vertical distance (y).
  glm::vec2 MaxDistance{std::numeric_limits<float>::max()};
  glm::vec2 DirectionThreshold{std::numeric_limits<float>::max()};

  bool IsActive() const override { return false; }
  /// Selects the component that is nearest to the present selection in a direction. INVALID selects the first
  /// component. Returns false if there is none.
  bool Enter(NavigationDirection fromDirection) override;
  /// Returns the component that is nearest to a point of the world, or null. Doesn't select it.
  SelectableComponent* GetClosest(const glm::vec3& worldPosition) const;

protected:
  void OnCreated() override {}
  void onDirectionSelected(NavigationDirection direction) override;
  void onButtonDown(ActionType, int) override {}
  void onConfirmClicked(bool) override {}

private:
  std::vector<SelectableComponent*> candidates(const SelectableComponent* except) const;
  bool isReachable(const glm::vec3& from, const glm::vec3& to, NavigationDirection direction) const;
  bool selectNearest(SelectableComponent& current, NavigationDirection direction);
  SelectableComponent* nearest(const SelectableComponent& current, NavigationDirection direction) const;
  bool leave(NavigationDirection direction);

  std::array<bool, 5> automatic{true, true, true, true, true};
};

}  // namespace game
