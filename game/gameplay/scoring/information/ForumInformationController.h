/*
 * Adapts PlayersInformation to forum tiles by overriding which items a player has, how they are
 * listed, and the text that invites to select one.
 */
#pragma once

#include "game/gameplay/scoring/information/PlayersInformation.h"

namespace game {

/// The forum tiles of a player.
class ForumInformationController : public PlayersInformation {
protected:
  std::vector<Entity> itemsOf(const ReadableGame& model, int32_t playerId) const override;
  void list(const ReadableGame& model, int32_t playerId) override;
  std::string_view invitation() const override { return "LKey_SelectForumTileForDetails"; }
};

}  // namespace game
