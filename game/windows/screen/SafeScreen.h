#pragma once

namespace engine {
class Node;
}

namespace game {

/// Makes a root a canvas that lies before all those of a lower order. Answers the part of it that no notch and no
/// rounded corner hides, for whatever stands there.
engine::Node& AddSafeScreen(engine::Node& root, int sortOrder);

}  // namespace game
