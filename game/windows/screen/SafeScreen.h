#pragma once

namespace engine {
class Node;
}

namespace game {

/// Makes a root node a canvas with the given sort order. Returns a node in its safe area, the part that no notch and no
/// rounded corner hides. Everything has to be added to that node.
engine::Node& AddSafeScreen(engine::Node& root, int sortOrder);

}  // namespace game
