#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

class ReadableGame;

/// Shows the player at once when one of his forum tiles has changed an action automatically.
class HelpingTiles : public engine::Component {
protected:
  void OnUpdate() override;

private:
  void tell(const ReadableGame& model);

  int32_t knownActions = -1;
  /// The forum tiles that have already helped in this turn. nullopt until the first check after the game was opened.
  std::optional<std::vector<ForumTileType>> known;
};

}  // namespace game
