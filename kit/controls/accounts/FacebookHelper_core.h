#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/events/Event.h"

namespace game {

/// The interface to the library of a social network. The library must answer on the main thread. `error` is empty after
/// a success.
class SocialNetwork {
public:
  struct Post {
    std::string LinkName = {};
    std::string LinkCaption = {};
    std::string LinkDescription = {};
    std::string LinkURL = {};
    std::string PictureURL = {};
  };

  virtual ~SocialNetwork() = default;
  virtual bool IsLoggedIn() = 0;
  virtual std::string AccessToken() = 0;
  virtual void LogIn(std::function<void(const std::string& error)> onResult) = 0;
  virtual void LogOut() = 0;
  /// Asks for a field of the user's profile, such as "email". The value is empty if he doesn't share it.
  virtual void AskFor(std::string_view field,
                      std::function<void(const std::string& value, const std::string& error)> onResult) = 0;
  virtual void Share(const Post& post, std::function<void(const std::string& error)> onResult) = 0;
};

/// Signs in with the account of a social network. Only available after SetNetwork.
class FacebookHelper_core {
public:
  static FacebookHelper_core& Instance();

  /// Sets the social network to use, or null for none. The object must live until another one is set.
  void SetNetwork(SocialNetwork* value);
  bool IsFacebookFeatureAvailable() const { return network != nullptr; }

  bool IsLoggedIn() const { return network && network->IsLoggedIn(); }
  std::string AccesToken() const { return network ? network->AccessToken() : std::string(); }
  const std::string& FirstName() const { return firstName; }
  const std::string& Email() const { return email; }

  /// Starts the sign-in. Returns false and raises no event if no social network is set, or if the user is already
  /// signed in.
  bool LogIn();
  void LogOut();
  /// Asks the user to publish a link. The result is only logged.
  void Share(const SocialNetwork::Post& post);

  engine::Event<void(bool success, const std::string& accesToken, const std::string& errorMessage)>
      OnUserLoggedToFacebook;
  engine::Event<void(const std::string& firstName)> OnUserFirstNameRecived;  // Misspelt: OnUserFirstNameReceived.
  engine::Event<void(const std::string& email)> OnUserEmailRecived;

private:
  void finishLogIn(const std::string& error);
  void askForProfile();

  SocialNetwork* network = nullptr;
  std::string firstName;
  std::string email;
};

}  // namespace game
