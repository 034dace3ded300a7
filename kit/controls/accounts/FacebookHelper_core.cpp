/*
 * Passes sign-in, profile requests and sharing on to a replaceable SocialNetwork. A successful
 * LogIn runs through finishLogIn to askForProfile, which fills in the name and the e-mail address.
 * SetNetwork takes the same last step at once if the user is already signed in.
 */
#include "kit/controls/accounts/FacebookHelper_core.h"

#include "game/foundation/DebugLogger_core.h"

namespace game {

FacebookHelper_core& FacebookHelper_core::Instance() {
  static FacebookHelper_core instance;
  return instance;
}

void FacebookHelper_core::SetNetwork(SocialNetwork* value) {
  network = value;
  // Both values belong to the user of the previous network, so they go even if the new one is
  // null.
  firstName.clear();
  email.clear();
  if (IsLoggedIn()) askForProfile();
}

bool FacebookHelper_core::LogIn() {
  if (!network || network->IsLoggedIn()) return false;
  network->LogIn([this](const std::string& error) { finishLogIn(error); });
  return true;
}

void FacebookHelper_core::LogOut() {
  if (IsLoggedIn()) network->LogOut();
}

void FacebookHelper_core::Share(const SocialNetwork::Post& post) {
  if (!network) return;
  network->Share(post, [](const std::string& error) {
    DebugLogger_core::Log(error.empty() ? "Share success." : "Error during shareing content to facebook: " + error);
  });
}

void FacebookHelper_core::finishLogIn(const std::string& error) {
  std::string message = error;
  // An empty error alone is no success. If nobody is signed in, the message set here makes the
  // checks below report a failure.
  if (message.empty() && !IsLoggedIn()) message = "Operation failure: User has canceled log-in request.";
  DebugLogger_core::Log(message.empty() ? "The user has signed in with a social network." : message);
  if (message.empty()) askForProfile();
  OnUserLoggedToFacebook(message.empty(), AccesToken(), message);
}

/// Asks for the user's first name and e-mail address. Both are personal data, so the log doesn't contain them.
void FacebookHelper_core::askForProfile() {
  const auto ask = [this](std::string_view field, std::string& target, engine::Event<void(const std::string&)>& event) {
    // The answer may come after this function has returned. The view `field` stays valid because
    // both names are literals, and the references lead to members, not to locals.
    network->AskFor(field, [field, &target, &event](const std::string& value, const std::string& error) {
      if (!error.empty() || value.empty()) {
        DebugLogger_core::Log(std::string("The social network does not tell: ").append(field));
        return;
      }
      target = value;
      event(value);
    });
  };
  ask("first_name", firstName, OnUserFirstNameRecived);
  ask("email", email, OnUserEmailRecived);
}

}  // namespace game
