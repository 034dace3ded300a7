/*
 * Moves sea colonists from lines into the trading posts linked to them, with several lines
 * possible in one action. GetAvailableLines finds the candidates, which are stored in a buffer on
 * the expected action; judge later compares the chosen lines with that buffer and with the current
 * board, and apply moves one colonist for each chosen line. The destination is not part of the
 * answer but is derived from the line by GetTradingPostEntityConnectedWithLine, and
 * shareTradingPost detects two lines with the same destination.
 */
#include "game/rules/board/MoveColonistsToTradingPostsSystem.h"

#include <algorithm>

#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/State.h"

namespace game {

Entity MoveColonistsToTradingPostsSystem::CreateMoveColonistsToTradingPostsExpected(int32_t playerId) {
  auto& world = GetWorld();
  const Entity expected =
      world.GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped);
  const auto offered = world.AddBuffer<MoveColonistsToTradingPostsE>(expected);
  for (const Entity line : GetAvailableLines(playerId)) offered.Add({line});
  return expected;
}

std::vector<Entity> MoveColonistsToTradingPostsSystem::GetAvailableLines(int32_t playerId) const {
  const auto& posts = GetWorld().GetSystem<TradingPostSystem>();
  if (posts.GetAllTradingPosts().empty()) return {};
  auto lines = GetWorld().GetSystem<LinesSystem>().GetLinesWithColonistsOfPlayer(playerId);
  std::erase_if(lines, [&](Entity line) {
    const Entity post = GetTradingPostEntityConnectedWithLine(line);
    // The null test comes first, so that only a real post is asked about its colonists. A line is
    // dropped if it leads to no post or if the player is already in that post.
    return !post || posts.HasPlayerColonistInTradingPost(post, playerId);
  });
  return lines;
}

Entity MoveColonistsToTradingPostsSystem::GetTradingPostEntityConnectedWithLine(Entity lineEntity) const {
  auto& world = GetWorld();
  if (!world.Has<LinkedCity>(lineEntity)) return {};
  // The first linked place that is a trading post wins. Other linked places, such as cities, are
  // passed over.
  for (const auto& [place] : world.GetBuffer<LinkedCity>(lineEntity)) {
    if (world.Has<TradingPost>(place)) return place;
  }
  return {};
}

bool MoveColonistsToTradingPostsSystem::shareTradingPost(const std::vector<Entity>& lines) const {
  std::vector<Entity> posts;
  for (const Entity line : lines) {
    const Entity post = GetTradingPostEntityConnectedWithLine(line);
    // Lines without a post are stored as null, and the test for a real post keeps two such lines
    // from counting as a shared one. For lines that lead to posts A, B and A, the third one gives
    // true.
    if (post && std::ranges::find(posts, post) != posts.end()) return true;
    posts.push_back(post);
  }
  return false;
}

bool MoveColonistsToTradingPostsSystem::ChoiceRequired(int32_t playerId,
                                                       const std::vector<Entity>& offeredLines) const {
  auto open = offeredLines;
  // Lines to posts that the player has already entered cannot be used, so they must not force a
  // choice. Two lines to post A need a choice only while the player has no colonist in A.
  std::erase_if(open, [&](Entity line) {
    return GetWorld().GetSystem<TradingPostSystem>().HasPlayerColonistInTradingPost(
        GetTradingPostEntityConnectedWithLine(line), playerId);
  });
  return shareTradingPost(open);
}

ActionStatus MoveColonistsToTradingPostsSystem::judge(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto offered = world.GetBuffer<MoveColonistsToTradingPostsE>(action);
  std::vector<Entity> chosen;
  bool allOffered = true;
  for (const auto& [line] : world.GetBuffer<MoveColonistsToTradingPostsA>(action)) {
    chosen.push_back(line);
    if (world.GetSystem<ColonistHolderSystem>().GetColonistsCount(line, ColonistType::SeaColonist, player) <= 0) {
      return ActionStatus::PlayerHasNoColonists;
    }
    const Entity post = GetTradingPostEntityConnectedWithLine(line);
    if (!post) return ActionStatus::LineIsntConnectedToTradingPost;
    if (world.GetSystem<TradingPostSystem>().HasPlayerColonistInTradingPost(post, player)) {
      return ActionStatus::IllegalPlaceForAColonist;
    }
    // A line that was not offered is only remembered here, so that a more precise status for a
    // later line takes precedence. If the first line was not offered and the second has no
    // colonist of the player, the result is PlayerHasNoColonists.
    allOffered &= std::ranges::find(offered, line, &MoveColonistsToTradingPostsE::AvailableLines) != offered.end();
  }
  if (!allOffered) return ActionStatus::EntitiesDoesNotMatch;
  // A line that is chosen twice also ends here, because both entries lead to the same post.
  return shareTradingPost(chosen) ? ActionStatus::TooManyColonistsInTradingPost : ActionStatus::OK;
}

void MoveColonistsToTradingPostsSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& holders = world.GetSystem<ColonistHolderSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  // Each line gives up one colonist, even if more stand there. The post is not tested for null,
  // because judge refuses lines without one.
  for (const auto& [line] : world.GetBuffer<MoveColonistsToTradingPostsA>(action)) {
    holders.ChangeColonistsCount(action, player, ColonistType::SeaColonist, -1, line, true);
    holders.ChangeColonistsCount(action, player, ColonistType::SeaColonist, 1,
                                 GetTradingPostEntityConnectedWithLine(line), true);
  }
}

}  // namespace game
