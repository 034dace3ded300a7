#pragma once

#include "game/gameplay/forum/tiles/ForumTileView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/tooltips/TooltipBase.h"

namespace game {

/// A note beside a forum tile that has just taken effect by itself. It tells what the tile did.
class TileHelpNote : public TooltipBase {
public:
  static TileHelpNote& Instance() { return instance<TileHelpNote>(build); }
  static std::string TextFor(const ForumTile& tile, const RulesDataContainer& rules);

  void Show(const std::string& text, const ForumTileView& tile);

private:
  static void build(engine::Node& node);

  engine::Ref<TextWithIcon_Core> label;
};

}  // namespace game
