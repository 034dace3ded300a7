#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// Makes the id of a new user or room from 16 random bytes.
std::string NewId(std::string_view randomBytes);

/// Answers requests about sign-ups, sign-ins, sessions and passwords.
class Accounts : public ServerPart {
public:
  /// Signs the caller out and closes the connection.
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
  /// Calls DismissEnded if another server has announced that sessions of a user have ended.
  void Hear(const News& news) override;

private:
  /// A sign-in or sign-up that isn't finished, or a change of the password, which opens a new session, too.
  struct SignInAttempt {
    ConnectionId Connection = 0;
    online::Reply<SignedIn> Reply;
    /// Refuses the request. Called if the password or session is no longer valid when the database writes the sign-in.
    std::function<void()> Refuse;
    bool IsNew = false;
    /// Whether all other sessions of the account are ended, as after a change of the password.
    bool IsAlone = false;
  };

  /// Logs what a client does wrong.
  void warn(ConnectionId connection, const std::string& what);
  /// Opens a new session and signs the user in, if the account still has the password with this hash. The statements
  /// `write` are carried out in the same transaction.
  void open(const SignInAttempt& attempt, const std::string& userId, const std::string& hash,
            std::vector<Statement> write);
  /// Writes the statements, signs the connection in as the user of the session `token`, and answers the request. Each
  /// sign-in and sign-up ends with this call. If the database refuses the statements, attempt.Refuse is called instead.
  void admit(const SignInAttempt& attempt, const std::string& token, std::vector<Statement> write);
  std::string newToken();

  Office office;
  SignOutCaller signOut;
};

}  // namespace game::online
