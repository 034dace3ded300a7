#pragma once

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"

namespace engine {
class Button;
}

namespace game {

enum class MapName : int32_t;

/// On a button that leads straight into a game: tells which one.
class GameOnOffer : public engine::Component {
public:
  engine::Ref<engine::PictureView> Map;
  engine::Ref<TextWithIcon_Core> Detail;

  /// Its board, and what else there is to say of it.
  void Show(MapName map, const std::string& detail);
};

engine::Button& AddGameOnOffer(engine::Node& column, std::string name, std::string_view key);

}  // namespace game
