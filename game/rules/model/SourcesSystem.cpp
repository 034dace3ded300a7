/*
 * Tells what caused an action by reading the source components on its entity: a personality, a
 * forum tile or the fish market tag. Questions about the whole turn run the same test over two
 * lists of the timeline, the expected actions and those done since the turn began. The timeline is
 * looked up once in OnCreate, so these questions need it to have run.
 */
#include "game/rules/model/SourcesSystem.h"

#include "game/rules/model/Actions.h"
#include "game/rules/model/EnumsLogic.h"

namespace game {

void SourcesSystem::OnCreate() {
  timelineSystem = &GetWorld().GetSystem<TimelineSystem>();
}

// The personality comes first: an entity with a PersonalitySource is judged by that alone, and its
// fish market tag, if it has one, isn't read.
bool SourcesSystem::HasMercatorSourceOrFishMarketSource(Entity entity) const {
  if (!GetWorld().Has<PersonalitySource>(entity)) return ContainsFishMarketSourceTag(entity);
  return EnumsLogic::IsMercatorPersonality(GetPersonalitySource(entity));
}

PersonalityType SourcesSystem::GetPersonalitySource(Entity entity) const {
  return GetWorld().Has<PersonalitySource>(entity) ? GetWorld().Get<PersonalitySource>(entity).Personality
                                                   : PersonalityType::NoType;
}

ForumTileType SourcesSystem::GetForumTileSource(Entity entity) const {
  return GetWorld().Has<ForumTileSource>(entity) ? GetWorld().Get<ForumTileSource>(entity).ForumTileType
                                                 : ForumTileType::NoType;
}

// The Has test matters when NoType is asked for: GetPersonalitySource also returns NoType for an
// entity without a source, which would otherwise count as a match.
bool SourcesSystem::ContainsPersonalitySource(Entity entity, PersonalityType personalityType) const {
  return GetWorld().Has<PersonalitySource>(entity) && GetPersonalitySource(entity) == personalityType;
}

bool SourcesSystem::ContainsFishMarketSourceTag(Entity entity) const {
  return GetWorld().Has<FishMarketSourceTag>(entity);
}

bool SourcesSystem::ExpectedActionContainsPersonalitySource(PersonalityType personalityType) const {
  return std::ranges::any_of(timelineSystem->GetExpectedList(),
                             [&](Entity action) { return ContainsPersonalitySource(action, personalityType); });
}

bool SourcesSystem::DoneActionThisTurnContainsPersonalitySource(PersonalityType personalityType) const {
  return std::ranges::any_of(timelineSystem->GetAllDoneEntitiesUntilStartOfTurn(),
                             [&](Entity action) { return ContainsPersonalitySource(action, personalityType); });
}

bool SourcesSystem::PersonalitySourceExistOnExpectedOrDoneThisTurn(PersonalityType personalityType) const {
  return ExpectedActionContainsPersonalitySource(personalityType) ||
         DoneActionThisTurnContainsPersonalitySource(personalityType);
}

void SourcesSystem::CopyPersonalitySourceIfNeeded(Entity copyFrom, Entity copyTo) {
  auto& world = GetWorld();
  // A null copyTo is skipped, so a caller may pass the result of a creation that made no action.
  if (copyTo && world.Has<PersonalitySource>(copyFrom)) world.Put(copyTo, world.Get<PersonalitySource>(copyFrom));
}

void SourcesSystem::CopyFishMarketSourceIfNeeded(Entity copyFrom, Entity copyTo) {
  if (ContainsFishMarketSourceTag(copyFrom)) GetWorld().Add<FishMarketSourceTag>(copyTo);
}

}  // namespace game
