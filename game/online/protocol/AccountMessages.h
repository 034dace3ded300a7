#pragma once

#include "game/online/protocol/Value.h"

// Each request names the answer that it gets. Those marked BeforeSignIn are all that a connection may ask before
// anybody has signed in on it.

namespace game::online {

struct Nothing {};

using UserData = std::map<std::string, std::string>;

struct Statistic {
  std::string Name;
  int32_t Value = 0;
  int32_t Version = 0;
};

/// Times are milliseconds since 1970, UTC.
struct Account {
  std::string UserId;
  std::string Username;
  std::string DisplayName;
  /// Only its owner reads it.
  std::string Email;
  int64_t Created = 0;
  int64_t LastLogin = 0;
};

struct SignedIn {
  /// Signs in again without a password.
  std::string Token;
  /// The sign-in created it.
  bool NewlyCreated = false;
  online::Account Account;
  online::UserData UserData;
  std::vector<Statistic> Statistics;
};

struct SignUp {
  using Answer = SignedIn;
  static constexpr bool BeforeSignIn = true;
  /// May be empty: then the e-mail address alone names the account.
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
  /// A secret that the program has made for itself. Wrong passwords of others don't count for whoever has signed in
  /// with it before.
  std::string Device = {};
};

struct SignInAgain {
  using Answer = SignedIn;
  static constexpr bool BeforeSignIn = true;
  std::string Token;
};

/// A mail with a new password. The old one works until the new one is used.
struct RecoverPassword {
  using Answer = Nothing;
  static constexpr bool BeforeSignIn = true;
  std::string Email;
};

/// The token ends, too.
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

/// For an account that has no username yet. The answer is the username.
struct AddUsernameAndPassword {
  using Answer = std::string;
  std::string Username;
  std::string Email;
  /// That of the account: whoever has only found it open doesn't know it.
  std::string Password;
};

struct CreateSharedGroup {
  using Answer = Nothing;
  std::string Id;
};

/// Sets a new password, for whoever knows the current one. All sessions end, all known devices are forgotten, and the
/// user is signed in anew.
struct ChangePassword {
  using Answer = SignedIn;
  std::string Current;
  std::string Future;
  /// The secret of this program, as in SignIn. It is the only device that is known afterwards.
  std::string Device = {};
};

/// What one should know of a server before one signs in.
struct ServerFacts {
  /// The page that whoever plays here accepts; empty where there is none.
  std::string PrivacyPolicy;
  bool SendsMail = false;
};

struct GetServerFacts {
  using Answer = ServerFacts;
  static constexpr bool BeforeSignIn = true;
};

/// "SetInitVersionNumber" is the one function: its "InitVersion" stands in the user data afterwards.
struct ExecuteFunction {
  using Answer = Dictionary;
  std::string Name;
  Dictionary Parameters;
};

enum class Service : int32_t { Rooms, Chat };

/// One of the server's procedures, by name: text in, text out.
struct CallProcedure {
  using Answer = std::string;
  std::string Id;
  std::string Payload;
};

/// A token with which this user enters a service.
struct GetServiceToken {
  using Answer = std::string;
  online::Service Service = online::Service::Rooms;
};

/// Errors of accounts that programs tell apart.
enum class AccountError : int32_t {
  InvalidParameters = 1000,
  AccountNotFound = 1001,
  InvalidPassword = 1003,
  EmailNotAvailable = 1006,
  UsernameNotAvailable = 1009,
  DisplayNameNotAvailable = 1058,
  NotSignedIn = 1074,
  /// Guessed passwords, or too many of anything.
  TooManyTries = 1199,
  /// Whoever runs the server can set a new password.
  NoMail = 1200,
};

}  // namespace game::online
