/*
 * Declares the object that owns the second layer's parts and stands between them and the server.
 * The parts enter functions for stored objects in one shared map, and Answer looks them up there
 * by collection. Events of the server are passed on to the parts concerned.
 */
#pragma once

#include "game/online/server/ServerPart.h"
#include "kit/online/server/accounts/OwnAccount.h"
#include "kit/online/server/matches/Matches.h"
#include "kit/online/server/matchmaking/Matchmaker.h"
#include "kit/online/server/people/People.h"
#include "kit/online/server/ranking/Ranking.h"

namespace game::online::systems {

/// The part of a server that answers clients of the second layer of online play (see kit/README.md).
class SecondLayer : public ServerPart {
public:
  explicit SecondLayer(Office office);
  static std::unique_ptr<ServerPart> Make(Office office) { return std::make_unique<SecondLayer>(office); }

  void Answer(Caller& caller, const ListObjects& request, Reply<std::vector<StoredObject>> reply);

  void Disconnected(const Caller& caller) override;
  void RemovePresence(const std::string& subject, const Presence& who) override {
    matches.RemovePresence(subject, who);
  }
  void Hear(const News& news) override { matches.Hear(news); }
  bool Serve() override;

private:
  // The order of these members matters: `office` refers to `collections`, and the parts are built
  // from `office`. They are destroyed in reverse order.
  Collections collections;
  MatchOffice office;
  OwnAccount ownAccount;
  People people;
  Matches matches;
  Ranking ranking;
  Matchmaker matchmaker;
};

}  // namespace game::online::systems
