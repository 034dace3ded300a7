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

  /// As large as that, or as the screen. Without a height, it is as high as what it shows.
  MenuWindow(engine::Node& menu, std::string name, std::string_view titleKey, float width, float height = -1);

  /// It is at least as high as that, and higher on large screens, where it shows more. For a window without a height.
  void GrowWithScreen(float leastHeight);
  /// Its title stands where windows of that size have theirs. For a window without a height.
  void BeginLike(float width, float height);
  /// Below everything else. What is put there stands on the right.
  engine::Node& AddFooter();

  /// Makes it a window of that class, which is hidden until it is opened.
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
