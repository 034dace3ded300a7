#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/scene/ItemList.h"

namespace game {

enum class MapName : int32_t;
struct RulesDataContainer;

/// Shows the map and the rules of a game in the height that a window has left. It is hidden if the height isn't enough
/// for a picture.
class MapBand : public engine::Element {
public:
  engine::Ref<engine::PictureView> Image;
  /// Holds the texts beside the map.
  engine::Ref<engine::Node> Texts;
  engine::Ref<engine::Label> Name, Players;
  /// The frames of the modules. Each contains a label with the module's name.
  engine::ItemList<engine::PictureView> Modules;
  /// Nodes that are shown while the band is hidden.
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
/// Adds a MapBand that shows the game that is being prepared.
MapBand& AddChosenGame(engine::Node& column);

}  // namespace game
