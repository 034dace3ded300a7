#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// For a user or a room that nobody knows yet, from 16 random bytes.
std::string NewId(std::string_view randomBytes);

/// Who is who: sign-up, sign-in, sessions, lost passwords.
class Accounts : public ServerPart {
public:
  /// Takes somebody out of all that his connection was.
  using SignOutCaller = std::function<void(const Caller& caller)>;

  Accounts(Office office, SignOutCaller signOut);

  void Answer(Caller& caller, const SignUp& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignIn& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignInAgain& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignOut& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const GetServiceToken& request, Reply<std::string> reply);
  void Answer(Caller& caller, const RecoverPassword& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const ChangePassword& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const GetServerFacts& request, Reply<ServerFacts> reply);

  /// A new password or a deletion has ended sessions: whoever came with one of them has to go.
  void DismissEnded(const std::string& userId);
  /// The same, by another server.
  void Hear(const News& news) override;

private:
  /// Somebody who comes in.
  struct Entrance {
    ConnectionId Connection = 0;
    online::Reply<SignedIn> Reply;
    /// What he came with doesn't hold any more.
    std::function<void()> Refuse;
    bool IsNew = false;
    /// With a new password: nobody else stays.
    bool IsAlone = false;
  };

  /// Older accounts, from this one on.
  void listNames(const std::shared_ptr<const Rows>& unlisted, size_t next);
  /// The operator.
  void warn(ConnectionId connection, const std::string& what);
  /// With a session of its own, if the account still has the password with this hash.
  void open(const Entrance& entrance, const std::string& userId, const std::string& hash, std::vector<Statement> write);
  /// The connection is his from now on, if all this can be written.
  void admit(const Entrance& entrance, const std::string& token, std::vector<Statement> write);
  std::string newToken();

  Office office;
  SignOutCaller signOut;
};

}  // namespace game::online
