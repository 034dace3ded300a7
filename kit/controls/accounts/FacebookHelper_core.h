#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/events/Event.h"

namespace game {

/// The network's own part of signing in. It answers on the main thread; an error is empty after a success.
class SocialNetwork {
public:
  virtual ~SocialNetwork() = default;
  virtual bool IsLoggedIn() = 0;
  virtual std::string AccessToken() = 0;
  virtual void LogIn(std::function<void(const std::string& error)> onResult) = 0;
  virtual void LogOut() = 0;
  /// A field of the user's profile, such as "email"; empty where he does not share it.
  virtual void AskFor(std::string_view field,
                      std::function<void(const std::string& value, const std::string& error)> onResult) = 0;
};

/// Signs players in with their account of a social network. It is only offered in builds that bring the network along.
class FacebookHelper_core {
public:
  static FacebookHelper_core& Instance();

  /// It must live as long as it is set.
  void SetNetwork(SocialNetwork* value);
  bool IsFacebookFeatureAvailable() const { return network != nullptr; }

  bool IsLoggedIn() const { return network && network->IsLoggedIn(); }
  std::string AccesToken() const { return network ? network->AccessToken() : std::string(); }
  const std::string& FirstName() const { return firstName; }
  const std::string& Email() const { return email; }

  /// False, and no event, for somebody who is signed in already.
  bool LogIn();
  void LogOut();

  engine::Event<void(bool success, const std::string& accesToken, const std::string& errorMessage)>
      OnUserLoggedToFacebook;
  engine::Event<void(const std::string& firstName)> OnUserFirstNameRecived;
  engine::Event<void(const std::string& email)> OnUserEmailRecived;

private:
  void finishLogIn(const std::string& error);
  void askForProfile();

  SocialNetwork* network = nullptr;
  std::string firstName;
  std::string email;
};

}  // namespace game
