#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

class ReadableGame;

/// Shows the player when one of his forum tiles has changed an action automatically, as soon as that happens.
class HelpingTiles : public engine::Component {
protected:
  void OnUpdate() override;

private:
  void tell(const ReadableGame& model);

  int32_t knownActions = -1;
  /// The tiles that have already helped in this turn. No value until the first check after the game was opened.
  std::optional<std::vector<ForumTileType>> known;
};

}  // namespace game
