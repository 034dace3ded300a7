#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/scene/ItemList.h"

namespace game {

enum class MapName : int32_t;
struct RulesDataContainer;

/// The map and the rules of a game in the height that a window leaves. Where that is too little for a picture, it is
/// empty.
class MapBand : public engine::Element {
public:
  engine::Ref<engine::PictureView> Image;
  /// Stand beside the map.
  engine::Ref<engine::Node> Texts;
  engine::Ref<engine::Label> Name, Players;
  /// Each in a frame.
  engine::ItemList<engine::Label> Modules;
  /// Say the same where the map has no room.
  std::vector<engine::Ref<engine::Node>> Substitutes;

  void Show(MapName map, const RulesDataContainer& rules);

protected:
  void OnRectangleChanged() override;
  void OnUpdate() override;

private:
  bool hasRoom() const;
  void placeTexts(float left);
  float breakIntoRows(float width);

  bool isShown = false;
};

MapBand& AddWholeMap(engine::Node& column);
/// The same with the game that is being prepared.
MapBand& AddChosenGame(engine::Node& column);

}  // namespace game
