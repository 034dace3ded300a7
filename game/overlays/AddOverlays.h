#pragma once

namespace engine {
class Node;
class Scene;
}  // namespace engine

namespace game {

class Samples;

/// Adds the version, the frame rate and the developers' log to a node that fills the screen.
void BuildOverlays(engine::Node& screen);

/// Shows the overlays of BuildOverlays above everything in the running program, and takes screenshots with F12.
/// `pictureSize` multiplies the resolution of the screenshots.
void AddOverlays(engine::Scene& scene, int pictureSize = 1);

/// Adds a CrashlyticsTester, which throws exceptions regularly.
void AddErrors(engine::Scene& scene);

void AddOverlaySamples(Samples& samples);

}  // namespace game
