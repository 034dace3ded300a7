#pragma once

#include <memory>

namespace engine {
class Object;
class Scene;
}  // namespace engine

namespace game {

class GameplayHelper;
class ReadableGame;
class ViewControllersManager;
struct RulesDataContainer;

// Access to the game that a scene shows. The scene has its game before its parts are built, so GameOf and HelperOf
// always find it there.

const ReadableGame& GameOf(const engine::Object& part);
GameplayHelper& HelperOf(const engine::Object& part);
/// The game of a part's scene. Null in a menu.
const ReadableGame* FindGame(const engine::Object& part);
/// The rules of the scene's game. In a menu, the default rules.
RulesDataContainer GameRulesOf(const engine::Object& part);

/// Gives the open game to a scene. Called by the builder of the gameplay scene. If no game is open, as when developers
/// open the scene, a test game is used.
void GiveOpenGame(ViewControllersManager& windows);
/// Replaces the scene's game. Null when the game is left.
void GiveGame(engine::Scene& scene, std::unique_ptr<GameplayHelper> helper);

}  // namespace game
