#pragma once

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

enum class MapName : int32_t;

/// Sums up the game that the windows are preparing: its map and the pictures of its modules.
class GameSetup : public engine::Component {
public:
  engine::Ref<engine::PictureView> MapImage;
  engine::Ref<engine::Label> MapNameText;
  engine::Ref<engine::Label> RecommendedPlayersText;
  engine::Ref<TextWithIcon_Core> ModulesText;

  static std::string RecommendedPlayers(MapName name);

protected:
  void OnEnabled() override;
};

}  // namespace game
