#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Node.h"

namespace game {

class MainMenuWindowTemplate_core;

/// The frame that all menu windows share: a sheet of parchment in the middle of the screen, with a title and the way
/// back.
struct MenuWindow {
  engine::Node& Root;
  /// A column below the title, for what the window shows.
  engine::Node& Body;

  /// Adds the sheet, which gets smaller on small screens. With a negative height, the sheet is as high as its contents.
  MenuWindow(engine::Node& menu, std::string name, std::string_view titleKey, float width, float height = -1);

  /// Lets the sheet grow with the screen, from `leastHeight` on. Only for a sheet that was made with a negative height.
  void GrowWithScreen(float leastHeight);
  /// Places the title where windows of the given size have it. Only for a sheet that was made with a negative height.
  void PlaceTitleForSize(float width, float height);
  /// Adds a row at the bottom of the sheet. Its contents are aligned to the right.
  engine::Node& AddFooter();

  /// Adds the component of the window, of class T, and hides the window until it is opened.
  template <typename T>
  T& Become() {
    T& window = Root.template Add<T>();
    finish(window);
    return window;
  }

private:
  void finish(MainMenuWindowTemplate_core& window);
};

}  // namespace game
