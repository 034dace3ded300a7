#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "game/windows/input/WindowCover.h"

namespace game {

class WindowRatioAdjuster_core;
enum class MapName : int32_t;

/// The loading screen. It covers everything while a scene is replaced, and shows a picture of the next scene: the map
/// of a game, or the harbour of the menu.
class LoadingSceneView_core : public engine::Element, public WindowCover {
public:
  engine::Ref<engine::ElementGroup> Screen;
  engine::Ref<WindowRatioAdjuster_core> Picture;
  /// The banner that holds BoardName. It is hidden while the menu is loaded.
  engine::Ref<engine::Node> Banner;
  engine::Ref<engine::Label> BoardName;

  /// Whether the loading screen is seen, from the beginning of its fading in to the end of its fading out.
  bool IsVisible() const { return visible; }
  engine::Routine ShowLoadingScreen(MapName board);
  /// Replaces the picture by that of another map, for a game whose map becomes known only while the game is loaded. The
  /// routine ends when a frame has been drawn with the new picture.
  engine::Routine ShowBoard(MapName board);
  /// Fades the loading screen out as soon as no LoadingPart of the new scene is loading any more.
  engine::Routine HideLoadingScreen();

  bool CoversWindows() const override { return visible; }
  bool StopsNavigation() const override { return visible; }

protected:
  void OnCreated() override;

private:
  void show(MapName board);

  bool visible = false;
  MapName shown{};
};

}  // namespace game
