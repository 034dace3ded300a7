#include "game/windows/input/SelectableComponentContainer.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/interface/Rectangle.h"
#include "engine/scene/Scene.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableDropdown.h"

namespace game {

namespace {

constexpr float SteepestWay = 4;

glm::vec3 wayOf(NavigationDirection direction) {
  switch (direction) {
    case NavigationDirection::UP:
      return {0, 1, 0};
    case NavigationDirection::DOWN:
      return {0, -1, 0};
    case NavigationDirection::LEFT:
      return {-1, 0, 0};
    case NavigationDirection::RIGHT:
      return {1, 0, 0};
    default:
      return {0, 0, 0};
  }
}

glm::vec3 middleOf(const engine::Node& node) {
  const auto* rectangle = engine::Rectangle::Find(node);
  return rectangle ? rectangle->PointToWorld({rectangle->LocalRect().Center(), 0}) : node.GetTransform().Position();
}

/// The middle of a node's edge, in the world. `side` is the direction in which the edge lies.
glm::vec3 edgeOf(const engine::Node& node, const glm::vec3& side) {
  const auto* rectangle = engine::Rectangle::Find(node);
  if (!rectangle) return node.GetTransform().Position();
  const glm::vec2 half = rectangle->Size() / 2.f * glm::vec2(side);
  return rectangle->PointToWorld({rectangle->LocalRect().Center() + half, 0});
}

/// The point of a node's edge to which the distance from `from` is measured. It is the point straight ahead of `from`
/// if the edge reaches there, and otherwise the middle of the edge.
glm::vec3 facingPointOf(const engine::Node& node, const glm::vec3& side, const glm::vec3& from) {
  const glm::vec3 middle = edgeOf(node, side);
  const auto* rectangle = engine::Rectangle::Find(node);
  if (!rectangle) return middle;
  const glm::vec3 half(rectangle->Size() / 2.f * glm::abs(glm::vec2(side.y, side.x)), 0);
  const glm::vec3 edge = rectangle->PointToWorld(half) - rectangle->PointToWorld(glm::vec3(0));
  const float way = glm::dot(from - middle, edge);
  const float reach = glm::dot(edge, edge);
  return reach > 0 && std::abs(way) <= reach ? middle + edge * (way / reach) : middle;
}

}  // namespace

bool SelectableComponentContainer::Enter(NavigationDirection fromDirection) {
  SelectableComponent* current = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  if (current && fromDirection != NavigationDirection::INVALID) return selectNearest(*current, fromDirection);
  const auto all = candidates(nullptr);
  return !all.empty() && all.front()->Enter(fromDirection);
}

SelectableComponent* SelectableComponentContainer::GetClosest(const glm::vec3& worldPosition) const {
  SelectableComponent* closest = nullptr;
  float distance = std::numeric_limits<float>::max();
  for (SelectableComponent* candidate : candidates(nullptr)) {
    const float own = glm::distance(worldPosition, middleOf(candidate->GetNode()));
    if (own >= distance) continue;
    closest = candidate;
    distance = own;
  }
  return closest;
}

void SelectableComponentContainer::onDirectionSelected(NavigationDirection direction) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  SelectableComponent* current = manager.CurrentSelectedComponent();
  if (!current || manager.HasSelectionMoved() || current->IgnoreOnAutomaticTransitions) return;
  if (dynamic_cast<const SelectableDropdownListElement*>(current) || current->Uses(direction)) return;
  const engine::Node& node = current->GetNode();
  if (current->GetSelectableInDirection(direction) || !(node.IsBelow(GetNode()) || &node == &GetNode())) return;
  if (automatic.at(static_cast<size_t>(direction))) {
    selectNearest(*current, direction);
  } else {
    leave(direction);
  }
}

std::vector<SelectableComponent*> SelectableComponentContainer::candidates(const SelectableComponent* except) const {
  auto found = GetNode().FindAllBelow<SelectableComponent>();
  std::erase_if(found, [&](const SelectableComponent* candidate) {
    return candidate == except || candidate == this || candidate->IgnoreOnAutomaticTransitions ||
           !candidate->IsActive();
  });
  return found;
}

bool SelectableComponentContainer::isReachable(const glm::vec3& from, const glm::vec3& to,
                                               NavigationDirection direction) const {
  const glm::vec3 side = wayOf(direction);
  if (side == glm::vec3(0)) return true;
  const bool isVertical = side.y != 0;
  const glm::vec2 way = to - from;
  const float along = glm::dot(way, glm::vec2(side));
  const float beside = std::abs(isVertical ? way.x : way.y);
  // Components that are nearly above or below don't count as being to the left or right.
  if (!isVertical && beside > along * SteepestWay) return false;
  return along > 0 && along < (isVertical ? MaxDistance.y : MaxDistance.x) &&
         beside < (isVertical ? DirectionThreshold.x : DirectionThreshold.y);
}

bool SelectableComponentContainer::selectNearest(SelectableComponent& current, NavigationDirection direction) {
  SelectableComponent* next = nearest(current, direction);
  return next ? next->Enter(direction) : leave(direction);
}

SelectableComponent* SelectableComponentContainer::nearest(const SelectableComponent& current,
                                                           NavigationDirection direction) const {
  const glm::vec3 side = wayOf(direction);
  const engine::Node& start = current.GetNode();
  const glm::vec3 from = OffsetCenterByWidthAndHeigth ? edgeOf(start, side) : middleOf(start);
  SelectableComponent* nearest = nullptr;
  float distance = std::numeric_limits<float>::max();
  for (SelectableComponent* candidate : candidates(&current)) {
    const engine::Node& node = candidate->GetNode();
    if (!isReachable(from, middleOf(node), direction)) continue;
    const float own = glm::distance(from, facingPointOf(node, -side, from));
    if (own >= distance) continue;
    nearest = candidate;
    distance = own;
  }
  return nearest;
}

bool SelectableComponentContainer::leave(NavigationDirection direction) {
  SelectableComponent* neighbour = GetSelectableInDirection(direction);
  return neighbour && neighbour->Enter(direction);
}

}  // namespace game
