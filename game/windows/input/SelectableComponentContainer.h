#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <limits>

#include "game/windows/input/SelectableComponent.h"

namespace game {

/// Leads the selection among the components below it where they name no neighbour: to the nearest one in that
/// direction.
class SelectableComponentContainer : public SelectableComponent {
public:
  /// Distances begin at the edge of the selected element, not in its middle.
  bool OffsetCenterByWidthAndHeigth = true;
  /// Whether it looks for the nearest one in that direction. Otherwise the way leads out of it, to its own neighbour.
  void SetAutomatic(NavigationDirection direction, bool value) { automatic[static_cast<size_t>(direction)] = value; }
  /// Farther ones are not chosen: along the direction, and beside it.
  glm::vec2 MaxDistance{std::numeric_limits<float>::max()};
  glm::vec2 DirectionThreshold{std::numeric_limits<float>::max()};

  bool IsActive() const override { return false; }
  /// Selects the one that is nearest to the present selection in that direction. Without a direction it is the first
  /// one.
  bool Enter(NavigationDirection fromDirection) override;
  /// Selects nothing.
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
  struct Step {
    engine::Ref<SelectableComponent> From, To;
    NavigationDirection Direction = NavigationDirection::INVALID;
  };
  /// The last one out of a list. The opposite direction takes it back, although something else may be nearer.
  Step wayOut;
};

}  // namespace game
