#pragma once

#include <functional>

namespace engine {
class Node;
class Scene;
class Templates;
}  // namespace engine

namespace game {

class MultiplayerUserAccountWindow;
class MultiplayerWindowTemplate_core;
class Samples;
class SignInWindow;

/// Adds the windows that lead from the main menu to an online room. Each time they are built,
/// manDesk is called first: whoever answers has to stand at the scene's OnlineDesk then.
void AddOnlineMenus(engine::Templates& templates, std::function<void(engine::Scene&)> manDesk);
/// The same with nobody behind it but an OnlineStandIn.
void AddOnlineMenusWithStandIn(engine::Templates& templates);
void AddOnlineMenuSamples(Samples& samples);
void AddRoomSamples(Samples& samples);
/// Those that find other users and tell of them.
void AddPeoplePopUps(engine::Templates& templates);
void BuildReportWindow(engine::Node& node);

// Their builders.
SignInWindow& AddSignInWindow(engine::Node& menu);
SignInWindow& AddRegistrationWindow(engine::Node& menu);
MultiplayerWindowTemplate_core& AddResetPasswordWindow(engine::Node& menu);
MultiplayerWindowTemplate_core& AddChangePasswordWindow(engine::Node& menu);
MultiplayerUserAccountWindow& AddAccountWindow(engine::Node& menu);

}  // namespace game
