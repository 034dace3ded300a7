#pragma once

#include <span>
#include <string_view>

namespace engine {
class Node;
}

namespace gallery {

struct Page {
  std::string_view Name;
  /// Puts columns of sheets on the first node, and what lies in the world below the second one.
  void (*Build)(engine::Node& sheets, engine::Node& world);
  /// The sheets stand before the world, not before the plain sea.
  bool ShowsWorld = false;
};

void BuildControls(engine::Node& sheets, engine::Node& world);
void BuildLayouts(engine::Node& sheets, engine::Node& world);
void BuildTexts(engine::Node& sheets, engine::Node& world);
void BuildPictures(engine::Node& sheets, engine::Node& world);
void BuildMotions(engine::Node& sheets, engine::Node& world);
void BuildTiltedBoard(engine::Node& sheets, engine::Node& world);
void BuildFlatBoard(engine::Node& sheets, engine::Node& world);

constexpr Page Pages[] = {
    {"Controls", BuildControls},          {"Layouts", BuildLayouts}, {"Texts", BuildTexts},
    {"Pictures", BuildPictures},          {"Motions", BuildMotions}, {"Tilted board", BuildTiltedBoard, true},
    {"Flat board", BuildFlatBoard, true},
};

}  // namespace gallery
