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

/// Adds the online windows of the main menu, from the sign-in to the room. Each time they are built, `fillDesk` is
/// called first, and has to fill the scene's OnlineDesk.
void AddOnlineMenus(engine::Templates& templates, std::function<void(engine::Scene&)> fillDesk);
/// Adds the same windows with an OnlineStandIn in place of a server.
void AddOnlineMenusWithStandIn(engine::Templates& templates);
void AddOnlineMenuSamples(Samples& samples);
void AddRoomSamples(Samples& samples);
/// Adds the pop-ups that find, describe and report other users.
void AddPeoplePopUps(engine::Templates& templates);
void BuildReportWindow(engine::Node& node);

// Builders of the single windows.
SignInWindow& AddSignInWindow(engine::Node& menu);
SignInWindow& AddRegistrationWindow(engine::Node& menu);
MultiplayerWindowTemplate_core& AddResetPasswordWindow(engine::Node& menu);
MultiplayerWindowTemplate_core& AddChangePasswordWindow(engine::Node& menu);
MultiplayerUserAccountWindow& AddAccountWindow(engine::Node& menu);

}  // namespace game
