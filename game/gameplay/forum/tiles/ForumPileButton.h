#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/tiles/ForumTileView.h"

namespace game {

/// A pile of forum tiles, as high as it is, with their number.
class ForumPileButton : public engine::Component {
public:
  engine::Ref<engine::Button> Button;
  engine::Ref<ForumTileView> Top;
  /// What is seen of the tiles below.
  std::vector<engine::Ref<engine::Node>> Below;
  engine::Ref<engine::Label> Count;

  /// Face up, or without an entity face down.
  void Show(size_t count, Entity top = {});
};

ForumPileButton& AddForumPileButton(engine::Node& row, std::string name, std::string_view key);

}  // namespace game
