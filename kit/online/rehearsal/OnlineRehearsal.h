#pragma once

#include "engine/scene/Component.h"
#include "game/online/host/ServerInProcess.h"
#include "kit/online/desk/SystemsDesk.h"

namespace game {

class Samples;

/// Runs the second layer of online play with a server in the same process, so that the online windows can be tried
/// without a network. The server's time goes on with that of the scene.
class OnlineRehearsal : public engine::Component {
public:
  /// A user with a client of his own.
  struct Person {
    Person(online::ServerInProcess& server, const std::string& name);

    const std::string Name;
    online::systems::OnlineManager_core Systems;
    SystemsDesk Desk;
  };

  /// Adds a rehearsal to the menu's scene, and connects the online windows with it.
  static OnlineRehearsal& Begin(engine::Node& menu, const OnlineKind& kind);

  /// The user at the screen. He has no account until SignUp is called for him.
  Person& User() { return *people.front(); }
  /// Adds another user, who has an account and is online.
  Person& Add(const std::string& name);
  void SignUp(Person& person);
  /// Gives the person a place in the ranking of this season.
  void Rank(const Person& person, int32_t points, const online::systems::SeasonPlayerStatistics& games);
  /// Moves the server's clock on by `seconds`, and then runs the server and all clients until no messages are left.
  void Settle(int seconds = 0);
  /// Cuts all connections, as if the network had failed.
  void CutAll() { server.CutAll(); }

protected:
  void OnUpdate() override;

private:
  bool serve();

  online::ServerInProcess server;
  std::vector<std::unique_ptr<Person>> people;

public:
  OnlineRehearsal();
};

/// Adds the online windows over the second layer to the samples, in both versions.
void AddRehearsalSamples(Samples& samples);
/// Adds the samples of the online windows that show other users.
void AddPeopleRehearsals(Samples& samples);

}  // namespace game
