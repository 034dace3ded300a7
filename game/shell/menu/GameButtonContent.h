#pragma once

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"

namespace engine {
class Button;
}

namespace game {

enum class MapName : int32_t;

/// Shows on a button which game it opens.
class GameButtonContent : public engine::Component {
public:
  engine::Ref<engine::PictureView> Map;
  engine::Ref<TextWithIcon_Core> Detail;

  /// Shows the map and `detail`, a text about the game, such as its round.
  void Show(MapName map, const std::string& detail);
};

engine::Button& AddGameButton(engine::Node& column, std::string name, std::string_view key);

}  // namespace game
