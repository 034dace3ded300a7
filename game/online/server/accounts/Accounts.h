#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// Makes the id of a new user or room from 16 random bytes.
std::string NewId(std::string_view randomBytes);

/// Sign-up, sign-in, sessions and passwords.
class Accounts : public ServerPart {
public:
  /// Signs the user of a connection out and closes it.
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

  /// Disconnects the user's clients whose session has ended, as after a new password or the deletion of the account.
  void DismissEnded(const std::string& userId);
  /// Calls DismissEnded for a user whom another server has announced.
  void Hear(const News& news) override;

private:
  /// What the last steps of a sign-in or sign-up need to know.
  struct SignInAttempt {
    ConnectionId Connection = 0;
    online::Reply<SignedIn> Reply;
    /// Refuses the request because the password or session was no longer valid when it was written.
    std::function<void()> Refuse;
    bool IsNew = false;
    /// Whether all other sessions of the account end, as with a new password.
    bool IsAlone = false;
  };

  /// Adds older accounts to the table of names, from the row `next` on, some hundred at a time.
  void listNames(const std::shared_ptr<const Rows>& unlisted, size_t next);
  /// Logs what a client does wrong.
  void warn(ConnectionId connection, const std::string& what);
  /// Opens a new session and signs the user in, if the account still has the password with this hash. `write` is
  /// written in the same transaction.
  void open(const SignInAttempt& attempt, const std::string& userId, const std::string& hash,
            std::vector<Statement> write);
  /// The last step of each sign-in and sign-up. Writes the statements, signs the connection in as the user of this
  /// session, and answers the request. If the statements are refused, calls attempt.Refuse instead.
  void admit(const SignInAttempt& attempt, const std::string& token, std::vector<Statement> write);
  std::string newToken();

  Office office;
  SignOutCaller signOut;
};

}  // namespace game::online
