#pragma once

#include <map>
#include <optional>

#include "game/online/server/Surroundings.h"
#include "game/online/server/storage/Storage.h"

namespace game::online {

/// Somebody at one of the servers.
struct Presence {
  int64_t Server = 0;
  ConnectionId Connection = 0;
  std::string UserId;
};

/// What one server tells the others: that there is something new in the database.
struct News {
  /// A room, a channel or a user: its kind, a stroke, its name.
  std::string Subject;
  int64_t Number = 0;
};

/// The name of a subject of this kind; nothing for one of another.
std::optional<std::string> NameIn(std::string_view subject, std::string_view kind);

/// The servers that share this one's database, and who is where. A server that has died can't say that its members are
/// away: whoever notices it does that, also the next start of the only one.
class Peers {
public:
  using GoneHandler = std::function<void(const std::string& subject, const Presence& who)>;

  Peers(Surroundings& surroundings, Storage& storage);

  /// Of this server, for as long as it runs.
  int64_t Id() const { return id; }
  /// Puts this server on the list of those that run, from which others may have struck it.
  void Enter();

  /// He is there by this connection now, and by no other. Written with what makes it so.
  static Statement Arrive(const std::string& subject, const Presence& who);
  /// Unless he has come by another one.
  static Statement Depart(const std::string& subject, const Presence& who);
  /// By which connection he is there.
  static Statement Find(const std::string& subject, const std::string& userId);
  static bool IsElsewhere(const Rows& found, const Presence& who);

  /// Whose newest connection to it is at another server.
  static Statement FindOthersAt(const std::string& subject, int64_t server);

  /// A step of a room, for members at other servers; and those after one step, up to another. So it goes to the
  /// database twice. The room has it for whoever comes later, and once its game is saved, only as part of its state:
  /// its own steps are forgotten then, perhaps before the others have read them.
  Statement AddNews(const std::string& room, int64_t number, std::string step) const;
  static Statement FindNews(const std::string& room, int64_t after, int64_t last);

  /// Wakes the others once it is written.
  std::vector<Statement> Announce(const std::string& subject, int64_t number = 0) const;
  /// Nothing for this server's own.
  std::optional<News> Read(const std::string& announced) const;

  /// Looks who has died, and names everybody who was there.
  void Serve(const GoneHandler& gone);
  /// The last look isn't answered yet.
  bool IsLooking() const { return isLooking; }

private:
  Surroundings& surroundings;
  Storage& storage;
  int64_t id;
  int64_t nextLook = 0;
  bool isLooking = false;
  /// Who seemed to be dead at the last look, and since when.
  std::map<int64_t, int64_t> suspects;
};

}  // namespace game::online
