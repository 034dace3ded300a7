#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "game/windows/input/WindowCover.h"

namespace game {

class WindowRatioAdjuster_core;
enum class MapName : int32_t;

/// Covers the screen while one scene takes the place of another one. It shows where the way leads: to a board, or to
/// the harbour of the menu.
class LoadingSceneView_core : public engine::Element, public WindowCover {
public:
  engine::Ref<engine::ElementGroup> Screen;
  engine::Ref<WindowRatioAdjuster_core> Picture;
  /// With the name of the board.
  engine::Ref<engine::Node> Banner;
  engine::Ref<engine::Label> BoardName;

  /// From the beginning of its showing to the end of its hiding.
  bool IsVisible() const { return visible; }
  engine::Routine ShowLoadingScreen(MapName board);
  /// Once it is known. The next frame has it.
  engine::Routine ShowBoard(MapName board);
  /// As soon as the new scene is worth a look.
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
