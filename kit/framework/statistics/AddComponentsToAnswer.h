#pragma once

#include "kit/framework/model/GameModel_core.h"

namespace game {

/// Adds a component for each record to the answer that the timeline element holds.
template <typename Component, typename Record>
void AddComponentsToAnswer(const TimelineElement_core& doneTimelineElement, const std::vector<Record>& records) {
  if (!doneTimelineElement.PAD) return;
  std::vector<Owned<Component_core>> components;
  for (const auto& record : records) components.push_back(Component(record));
  GameModel_core::AddStatOrAchievementComponentToPAD(*doneTimelineElement.PAD, components);
}

}  // namespace game
