#pragma once

namespace engine {
class Node;
class Scene;
}  // namespace engine

namespace game {

class Samples;

/// Version, frames in a second and the developers' log, for a node that fills the screen.
void BuildOverlays(engine::Node& screen);

/// The same over everything that the running program shows, whatever scene it opens, with F12 for pictures, which are
/// so many times as large as the screen.
void AddOverlays(engine::Scene& scene, int pictureSize = 1);

/// Something that fails now and then.
void AddErrors(engine::Scene& scene);

void AddOverlaySamples(Samples& samples);

}  // namespace game
