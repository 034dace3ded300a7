#pragma once

#include <map>
#include <memory>
#include <optional>

#include "game/online/server/Surroundings.h"
#include "game/online/server/storage/Storage.h"

namespace game::online {

/// A user's connection to one of the servers that share a database.
struct Presence {
  int64_t Server = 0;
  ConnectionId Connection = 0;
  std::string UserId;
};

/// An announcement from one server to the others: something in the database has changed.
struct News {
  /// The kind and the name of what has changed, as in "room/NAME", "chat/NAME" or "user/ID".
  std::string Subject;
  int64_t Number = 0;
};

/// Returns the name in a subject of this kind: "NAME" for "room/NAME" and "room". Returns nothing if the subject is of
/// another kind.
std::optional<std::string> NameIn(std::string_view subject, std::string_view kind);

/// The other servers that share this one's database, and which users are where. The table `servers` lists the running
/// servers. The table `presences` says by which connection a user is in a room ("room/NAME") or at a server
/// ("server/ID"). Parts of the server write their presences themselves, with the statements of Arrive and Depart. A
/// server that crashes leaves its rows behind. Another one finds them in Serve and reports each user as gone. If there
/// is only one server, it finds them after its next start.
class Peers {
public:
  using GoneHandler = std::function<void(const std::string& subject, const Presence& who)>;

  Peers(Surroundings& surroundings, Storage& storage);

  /// The id of this server. Each start gets a new one.
  int64_t Id() const { return id; }
  /// Adds this server to the table of running servers. Other servers remove it from there when they take it for dead.
  void Enter();

  /// Notes that the user is in this room or at this server by this connection, and no longer by an earlier one. To be
  /// written together with the change that brings the user there.
  static Statement Arrive(const std::string& subject, const Presence& who);
  /// Removes the presence, unless the user has come by another connection since.
  static Statement Depart(const std::string& subject, const Presence& who);
  /// Finds the connection by which a user is in a room or at a server, for IsElsewhere.
  static Statement Find(const std::string& subject, const std::string& userId);
  static bool IsElsewhere(const Rows& found, const Presence& who);

  /// Finds the ids of a room's members whose newest connection is at another server than this one.
  static Statement FindMembersElsewhere(const std::string& subject, int64_t server);

  /// AddNews stores a step of a room for members at other servers, and FindNews reads the steps after one number, up to
  /// another. They don't use the steps that are stored with the room: those are deleted each time the room is stored
  /// whole, perhaps before other servers have read them.
  Statement AddNews(const std::string& room, int64_t number, std::string step) const;
  static Statement FindNews(const std::string& room, int64_t after, int64_t last);

  /// Sends an announcement to the other servers when the statements are written. `number` tells more about the change,
  /// as the number of a room's step.
  std::vector<Statement> Announce(const std::string& subject, int64_t number = 0) const;
  /// Reads an announcement. Returns nothing for one of this server itself.
  std::optional<News> Read(const std::string& announced) const;

  /// Looks each second for servers that have died, and calls `gone` for each user who was there.
  void Serve(const GoneHandler& gone);
  /// Whether the database still has to answer the last search for dead servers.
  bool IsLooking() const { return !look.expired(); }

private:
  Surroundings& surroundings;
  Storage& storage;
  int64_t id;
  int64_t nextLook = 0;
  /// Expires when the last search for dead servers has ended, even if the database has rejected it.
  std::weak_ptr<bool> look;
  /// The servers that seemed dead at the last search, and since when by the steady clock.
  std::map<int64_t, int64_t> suspects;
};

}  // namespace game::online
