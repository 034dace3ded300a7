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

/// Knows the other servers that use the same database, and where each user is. The table `servers` lists the running
/// servers. The table `presences` says by which connection a user is in a room ("room/NAME") or at a server
/// ("server/ID"). The parts of the server write these rows themselves, with the statements of Arrive and Depart. A
/// server that crashes leaves its rows behind. Another server finds these rows in Serve and reports each of the users
/// as gone. If there is only one server, it does so after its next start.
class Peers {
public:
  using GoneHandler = std::function<void(const std::string& subject, const Presence& who)>;

  Peers(Surroundings& surroundings, Storage& storage);

  /// The id of this server. Each start gets a new one.
  int64_t Id() const { return id; }
  /// Adds this server to the table of running servers. If other servers take this one for dead, they remove it from the
  /// table.
  void Enter();

  /// Returns the statement that stores by which connection the user is in a room or at a server, in place of his
  /// earlier connection there. Write it together with the change that brings the user there.
  static Statement Arrive(const std::string& subject, const Presence& who);
  /// Returns the statement that deletes what Arrive has stored, unless the user has come by another connection since.
  static Statement Depart(const std::string& subject, const Presence& who);
  /// Find reads by which connection a user is in a room or at a server. IsElsewhere says whether the rows that it has
  /// found name another connection than `who`.
  static Statement Find(const std::string& subject, const std::string& userId);
  static bool IsElsewhere(const Rows& found, const Presence& who);

  /// Finds the ids of a room's members whose newest connection is at another server than this one.
  static Statement FindMembersElsewhere(const std::string& subject, int64_t server);

  /// AddNews stores a step of a room for members at other servers. FindNews reads the steps whose numbers are higher
  /// than `after` and at most `last`. These steps have a table of their own, because those that are stored with the
  /// room are deleted each time the whole room is stored, perhaps before other servers have read them.
  Statement AddNews(const std::string& room, int64_t number, std::string step) const;
  static Statement FindNews(const std::string& room, int64_t after, int64_t last);

  /// Returns the statements that tell the other servers what has changed in the database. The announcement is sent when
  /// the statements are written. For a room, `number` is the number of the new step.
  std::vector<Statement> Announce(const std::string& subject, int64_t number = 0) const;
  /// Reads the text of an announcement. Returns nothing if this server has sent the announcement itself.
  std::optional<News> Read(const std::string& announced) const;

  /// Looks each second for servers that have died, and calls `gone` for each user who was at such a server or in a room
  /// there. To be called often.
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
  /// The ids of the servers that seemed dead at the last search, and since when, in milliseconds of
  /// Surroundings::SteadyNow.
  std::map<int64_t, int64_t> suspects;
};

}  // namespace game::online
