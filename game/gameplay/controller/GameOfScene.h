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

// The game that a scene shows. It gets it before its parts are made, so that none of them has to fetch it from
// elsewhere or can find it missing.

const ReadableGame& GameOf(const engine::Object& part);
GameplayHelper& HelperOf(const engine::Object& part);
/// None in a menu.
const ReadableGame* FindGame(const engine::Object& part);
/// The usual ones in a menu.
RulesDataContainer GameRulesOf(const engine::Object& part);

/// For the builder of a game's scene: the open game, or one for developers who open the scene without any.
void GiveOpenGame(ViewControllersManager& windows);
/// In place of the one before; none when the game is left.
void GiveGame(engine::Scene& scene, std::unique_ptr<GameplayHelper> helper);

}  // namespace game
