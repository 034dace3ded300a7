/*
 * Builds the canvas, its scaler and the node for the safe area, and connects the components that
 * size them.
 */
#include "game/windows/screen/SafeScreen.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasScaler.h"
#include "game/windows/screen/SafeAreaHelper.h"

namespace game {

engine::Node& AddSafeScreen(engine::Node& root, int sortOrder) {
  root.Add<engine::Canvas>().SetSortOrder(sortOrder);
  // Added before MainCanvasManager, which takes the scaler on its node and would otherwise add one
  // itself.
  root.Add<engine::CanvasScaler>().SetMatch(1);
  engine::Node& area = root.AddChild("Safe Area");
  engine::Rectangle::Of(area);
  auto& helper = root.Add<SafeAreaHelper>();
  helper.MainCanvasManager = root.Add<MainCanvasManager>();
  helper.SafeAreaTransform = area;
  return area;
}

}  // namespace game
