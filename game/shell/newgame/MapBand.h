#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"

namespace game {

enum class MapName : int32_t;

/// A strip of a map, which fills the height that a window leaves. Where that is too little for a picture, it is empty.
class MapBand : public engine::Element {
public:
  engine::Ref<engine::PictureView> Image;
  /// Stands beside the map, of which the whole is shown then.
  engine::Ref<engine::Label> Description;
  /// Say the same where the map has no room.
  std::vector<engine::Ref<engine::Node>> Substitutes;

  void Show(MapName map);

protected:
  void OnRectangleChanged() override;
  void OnUpdate() override;

private:
  bool hasRoom() const;

  bool isShown = false;
};

MapBand& AddMapBand(engine::Node& column);
MapBand& AddWholeMap(engine::Node& column);
/// The same with the map of the game that is being prepared.
void AddChosenMap(engine::Node& column);
/// The same with the whole map and all that is known of the game.
MapBand& AddChosenGame(engine::Node& column);

}  // namespace game
