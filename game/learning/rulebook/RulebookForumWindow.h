#pragma once

#include "game/gameplay/forum/tiles/ForumTileView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

/// A window with all forum tiles. A click on a tile shows what it does.
class RulebookForumWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<engine::Node> Tiles;
  engine::Ref<TextWithIcon_Core> SelectedForumDescriptionText;

protected:
  void OnCreated() override;

private:
  void showTile(ForumTileView& tile);

  engine::Ref<ForumTileView> currentSelectedForum;
};

}  // namespace game
