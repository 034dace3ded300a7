#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// A button that shows a pile of forum tiles and their number.
class ForumPileButton : public engine::Component {
public:
  engine::Ref<engine::Button> Button;
  engine::Ref<ForumTileView> Top;
  /// The visible edges of the tiles below the top one.
  std::vector<engine::Ref<engine::Node>> Below;
  engine::Ref<engine::Label> Count;

  /// Shows a pile of `count` tiles. Without `top`, the pile is face down.
  void Show(size_t count, Entity top = {});
};

ForumPileButton& AddForumPileButton(engine::Node& row, std::string name, std::string_view key);

}  // namespace game
