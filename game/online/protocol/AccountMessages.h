#pragma once

#include "game/online/protocol/Value.h"

// Requests about accounts, with their answers. The member type `Answer` of a request is the type of its answer. Before
// a user has signed in, a connection may only send requests whose member BeforeSignIn is true.

namespace game::online {

struct Nothing {};

using UserData = std::map<std::string, std::string>;

struct Statistic {
  std::string Name;
  int32_t Value = 0;
  int32_t Version = 0;
};

/// A user's account. Its times are milliseconds since 1970, UTC.
struct Account {
  std::string UserId;
  std::string Username;
  std::string DisplayName;
  /// The user's e-mail address; empty in the accounts of other users.
  std::string Email;
  int64_t Created = 0;
  int64_t LastLogin = 0;
};

struct SignedIn {
  /// The token of the new session. With it, SignInAgain signs the user in without a password.
  std::string Token;
  /// Whether this request has created the account.
  bool NewlyCreated = false;
  online::Account Account;
  online::UserData UserData;
  std::vector<Statistic> Statistics;
};

struct SignUp {
  using Answer = SignedIn;
  static constexpr bool BeforeSignIn = true;
  /// The new username. If it is empty, the user signs in with his e-mail address.
  std::string Username;
  std::string Email;
  std::string Password;
  std::string DisplayName;
  std::string Device = {};
};

struct SignIn {
  using Answer = SignedIn;
  static constexpr bool BeforeSignIn = true;
  std::string UsernameOrEmail;
  std::string Password;
  /// A random secret that this installation of the game has made. It marks the device as known once a user has signed
  /// in here. After that, wrong passwords that others try elsewhere don't lock him out on this device.
  std::string Device = {};
};

struct SignInAgain {
  using Answer = SignedIn;
  static constexpr bool BeforeSignIn = true;
  std::string Token;
};

/// Requests an e-mail with a new password for the account. The old password works until the new one is used.
struct RecoverPassword {
  using Answer = Nothing;
  static constexpr bool BeforeSignIn = true;
  std::string Email;
};

/// Signs out and ends the session, so that its token is no longer valid.
struct SignOut {
  using Answer = Nothing;
};

struct GetOwnAccount {
  using Answer = Account;
};

struct GetUserData {
  using Answer = UserData;
};

struct UpdateUserData {
  using Answer = Nothing;
  online::UserData Values;
};

struct GetStatistics {
  using Answer = std::vector<Statistic>;
};

struct ChangeDisplayName {
  using Answer = std::string;
  std::string DisplayName;
};

/// Adds a username to an account that has none yet. The answer is the username.
struct AddUsernameAndPassword {
  using Answer = std::string;
  std::string Username;
  std::string Email;
  /// The account's present password, as a proof that its owner sends the request.
  std::string Password;
};

struct CreateSharedGroup {
  using Answer = Nothing;
  std::string Id;
};

/// Sets a new password, ends all sessions of the user, and forgets all known devices. The answer signs the user in
/// again.
struct ChangePassword {
  using Answer = SignedIn;
  std::string Current;
  std::string Future;
  /// The secret of this installation, as in SignIn. Afterwards, this device is the only known one.
  std::string Device = {};
};

/// What a client has to know of a server before a user signs in.
struct ServerFacts {
  /// The address of the privacy policy, which users have to accept; empty if there is none.
  std::string PrivacyPolicy;
  bool SendsMail = false;
  /// The words that the operator has forbidden, in the form that WordFilter reads.
  std::string OffensiveWords;
};

struct GetServerFacts {
  using Answer = ServerFacts;
  static constexpr bool BeforeSignIn = true;
};

/// Calls a function of the server. The only function is "SetInitVersionNumber", which stores its parameter
/// "InitVersion" in the user data.
struct ExecuteFunction {
  using Answer = Dictionary;
  std::string Name;
  Dictionary Parameters;
};

enum class Service : int32_t { Rooms, Chat };

/// Calls a procedure of the server by its name, `Id`. The parameter and the answer are texts.
struct CallProcedure {
  using Answer = std::string;
  std::string Id;
  std::string Payload;
};

/// Requests a token for entering a service. The user sends the token in EnterRooms or EnterChat.
struct GetServiceToken {
  using Answer = std::string;
  online::Service Service = online::Service::Rooms;
};

/// Error codes of requests for accounts.
enum class AccountError : int32_t {
  InvalidParameters = 1000,
  AccountNotFound = 1001,
  InvalidPassword = 1003,
  EmailNotAvailable = 1006,
  UsernameNotAvailable = 1009,
  DisplayNameNotAvailable = 1058,
  NotSignedIn = 1074,
  /// There were too many wrong passwords, or too many requests of one kind.
  TooManyTries = 1199,
  /// The server sends no e-mails. Its operator can set a new password.
  NoMail = 1200,
};

}  // namespace game::online
