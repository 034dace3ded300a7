#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

class ReadableGame;

/// Many forum tiles work by themselves. This one follows the turn, and lets the player see it as soon as one of his
/// tiles has changed what he did.
class HelpingTiles : public engine::Component {
protected:
  void OnUpdate() override;

private:
  void tell(const ReadableGame& model);

  int32_t knownActions = -1;
  /// In this turn. Unknown when the game is opened.
  std::optional<std::vector<ForumTileType>> known;
};

}  // namespace game
