#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// For a user or a room that nobody knows yet, from 16 random bytes.
std::string NewId(std::string_view randomBytes);
/// The form in which the database holds a session's token: it never knows the token itself.
std::string StoredToken(std::string_view token);

/// Who is who: sign-up, sign-in, sessions, lost passwords.
class Accounts {
public:
  explicit Accounts(Office office);

  void Answer(Caller& caller, const SignUp& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignIn& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignInAgain& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignOut& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const GetServiceToken& request, Reply<std::string> reply);
  void Answer(Caller& caller, const RecoverPassword& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const ChangePassword& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const GetServerFacts& request, Reply<ServerFacts> reply);

private:
  /// The operator.
  void warn(ConnectionId connection, const std::string& what);
  /// The connection is his from now on.
  void admit(ConnectionId connection, const Row& account, const std::string& token, bool newlyCreated,
             const Reply<SignedIn>& reply);
  std::string newToken();
  /// The token that signs in again.
  std::string openSession(const Row& account);

  Office office;
};

}  // namespace game::online
