#pragma once

#include "game/online/server/Office.h"
#include "game/online/server/accounts/Guesses.h"

namespace game::online {

/// For a user or a room that nobody knows yet, from 16 random bytes.
std::string NewId(std::string_view randomBytes);
/// The form in which the database holds a session's token: it never knows the token itself.
std::string StoredToken(std::string_view token);

/// Who is who: sign-up, sign-in, sessions, lost passwords.
class Accounts {
public:
  explicit Accounts(Office office) : office(office) {}

  void Answer(Caller& caller, const SignUp& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignIn& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignInAgain& request, Reply<SignedIn> reply);
  void Answer(Caller& caller, const SignOut& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const GetServiceToken& request, Reply<std::string> reply);
  void Answer(Caller& caller, const RecoverPassword& request, Reply<Nothing> reply);

  /// Goes on with the passwords that had to wait. Whether there were any.
  bool Serve();

private:
  /// Looks at the password after the wait that whoever guesses gets.
  void check(ConnectionId connection, const Row& account, const SignIn& request, const Reply<SignedIn>& reply);
  /// Passwords to hash and mails to send are dear: whoever asks for them without end is refused like one who guesses.
  bool countAsGuess(const Caller& caller, const std::string& email);
  /// With the password that a mail brought him.
  void signInWithMail(ConnectionId connection, const Row& account, const SignIn& request, const Reply<SignedIn>& reply);
  /// The connection is his from now on.
  void admit(ConnectionId connection, const Row& account, const std::string& token, bool newlyCreated,
             const Reply<SignedIn>& reply);
  std::string newToken();
  /// The token that signs in again.
  std::string openSession(const Row& account);

  Office office;
  Guesses guesses;
  std::multimap<int64_t, std::function<void()>> waiting;
};

}  // namespace game::online
