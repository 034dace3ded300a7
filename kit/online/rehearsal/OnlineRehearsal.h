#pragma once

#include "engine/scene/Component.h"
#include "game/online/host/ServerInProcess.h"
#include "kit/online/desk/SystemsDesk.h"

namespace game {

class Samples;

/// The second layer with a server of its own, so that its windows can be seen and tried without a network. It
/// answers at the scene's OnlineDesk from when it is added. Its time is that of the scene.
class OnlineRehearsal : public engine::Component {
public:
  /// Somebody with a device of his own.
  struct Person {
    Person(online::ServerInProcess& server, const std::string& name);

    const std::string Name;
    online::systems::OnlineManager_core Systems;
    SystemsDesk Desk;
  };

  /// Opens the menu's windows with this layer behind them.
  static OnlineRehearsal& Begin(engine::Node& menu, const OnlineKind& kind);

  /// Who sits at the screen, and has no account yet.
  Person& User() { return *people.front(); }
  /// Has an account and is there.
  Person& Add(const std::string& name);
  void SignUp(Person& person);
  /// Gives him a place in the ranking of this season.
  void Rank(const Person& person, int32_t points, const online::systems::SeasonPlayerStatistics& games);
  /// Until nobody has anything left to say; after some seconds, where that is asked.
  void Settle(int seconds = 0);
  /// Everybody loses his connection, as with a lost network.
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

/// The online windows as the second layer shows them, in both versions.
void AddRehearsalSamples(Samples& samples);
/// Those that are about other people.
void AddPeopleRehearsals(Samples& samples);

}  // namespace game
