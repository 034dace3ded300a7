/*
 * Answers a user's requests about his own account: language, notification preferences and user
 * name. The constructor registers the procedures, which parse JSON and then read or write the user
 * data through the inherited Answer functions. Preferences are stored as one JSON text, but those
 * for e-mail are derived from settings of the first layer, so a change has to write both. Reading
 * goes through a callback, and a change is merged and stored inside it.
 */
#include "kit/online/server/accounts/OwnAccount.h"

#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/online/server/accounts/AccountRules.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"

namespace game::online::systems {

namespace {

/// Changes the user name. If it was also shown as the display name, the old one is kept as display name.
constexpr const char* RenameAccount =
    "UPDATE accounts SET username = $2, display_name = coalesce(display_name, username) WHERE id = $1 AND NOT EXISTS "
    "(SELECT 1 FROM accounts AS others WHERE others.id <> $1 AND others.username = $2)";
constexpr std::string_view PlatformsKey = "NotificationPlatforms";

/// The preferences of a new user: notifications within the program are on.
NotificationPlatforms firstPlatforms() {
  constexpr int32_t InGame = 1;
  // The bits 1 (Configured) and 2 together.
  constexpr int32_t ConfiguredAndOn = 3;
  return {{InGame, {ConfiguredAndOn, InGame}}};
}

/// A setting of the first layer for e-mails, and the flags of NotificationPlatformState that it stands for. Both layers
/// change the same settings.
struct MailSwitch {
  const char* Key;
  int32_t States;
};
constexpr int32_t Email = 2;
constexpr int32_t Configured = 1;
// The second switch stands for two flags at once, 4 | 8 = 12.
constexpr MailSwitch MailSwitches[] = {{"EmailNotification", 2}, {"EmailNewsEnabled", 4 | 8}};

// Starts with Configured and adds the flags of the switches that are on. With EmailNotification
// alone the state is 1 | 2 = 3, with both switches 1 | 2 | 12 = 15. A missing setting, or a text
// other than exactly "True", counts as off.
NotificationPreferences mailPreferences(const UserData& data) {
  int32_t state = Configured;
  for (const auto& [key, states] : MailSwitches) {
    const auto value = data.find(key);
    if (value != data.end() && value->second == "True") state |= states;
  }
  return {state, Email};
}

struct SelectedLanguage {
  game::Language language = game::Language::English;
};

struct BasicRPCResponse_core {
  bool Success = false;
  std::string Message = {};
};

}  // namespace

// The registered functions keep `this`, so the object must live as long as they can be called.
OwnAccount::OwnAccount(Office office) : Profiles(office) {
  const auto add = [&office](std::string_view name, auto function) {
    office.Procedures[std::string(name)] = std::move(function);
  };
  add(ServerMethodsNames::SetUserLanguage,
      [this](Caller& caller, const std::string& payload, Reply<std::string> reply) {
        const auto chosen = FromJson<SelectedLanguage>(payload);
        // Refuses unreadable JSON as well as a number that is no named language, so that no empty
        // name is stored.
        if (!chosen || NameOf(chosen->language).empty()) return reply.Refuse(1, "No such language");
        setUserData(caller, {{"Language", std::string(NameOf(chosen->language))}}, reply);
      });
  add(ServerMethodsNames::RegisterForPushNotifications, [](Caller&, const std::string&, Reply<std::string> reply) {
    reply(ToJson(BasicRPCResponse_core{false, "This server sends none"}));
  });
  add(ServerMethodsNames::GetUserNotificationPlatformPrefs,
      [this](Caller& caller, const std::string&, Reply<std::string> reply) {
        readPlatforms(caller, [reply](Caller&, const auto& platforms) { reply(ToJson(platforms)); });
      });
  add(ServerMethodsNames::ChangeNotificationPlatformPrefs,
      [this](Caller& caller, const std::string& payload, Reply<std::string> reply) {
        const auto request = FromJson<NotificationPlatformChangeRequest>(payload);
        // The changes are a JSON text inside a string of the request, so they are parsed in a
        // second step. If either step fails, there is nothing to apply.
        const auto changes =
            request ? FromJson<NotificationPlatformChanges>(request->stringified_notif_platforms_change) : std::nullopt;
        if (!changes) return reply.Refuse(1, "No change");
        readPlatforms(caller, [=, this](Caller& owner, auto platforms) {
          for (const auto& [type, states] : *changes) {
            const auto platform = platforms.find(type);
            // Platforms that the user's preferences do not contain are skipped, not added.
            if (platform == platforms.end()) continue;
            for (const auto& [state, isOn] : states) {
              auto& bits = platform->second.state;
              // Sets or clears just the given flag: switching 2 off in state 15 gives 15 & ~2 =
              // 13.
              bits = isOn ? bits | state : bits & ~state;
            }
          }
          UserData data = {{std::string(PlatformsKey), ToJson(platforms)}};
          for (const auto& [key, states] : MailSwitches) {
            // Keeps the first layer's settings in step, but leaves them alone if the change does
            // not concern e-mail. State 13 gives "False" for EmailNotification (13 & 2 = 0) and
            // "True" for EmailNewsEnabled (13 & 12 = 12). One of the flags 4 and 8 is enough for
            // the latter.
            if (changes->contains(Email)) data[key] = (platforms[Email].state & states) != 0 ? "True" : "False";
          }
          setUserData(owner, std::move(data), reply);
        });
      });
}

void OwnAccount::Answer(Caller& caller, const ChangeUsername& request, Reply<std::string> reply) {
  if (auto wrong = WhatIsWrongWithUsername(request.Username)) return reply.Refuse(std::move(*wrong));
  const auto& name = request.Username;
  // The user id is $1 and the new name $2. No row changes if another account has the name. SET
  // reads the old row, so a user without a display name who changes from Titus to Gaius is still
  // shown as Titus.
  rename(caller.UserId, AccountKey::Username, name, {RenameAccount, {caller.UserId, name}, true}, reply);
}

void OwnAccount::readPlatforms(Caller& caller, std::function<void(Caller&, const NotificationPlatforms&)> handler) {
  Answer(caller, GetUserData{},
         Reply<UserData>([=, this, connection = caller.Connection](const UserData* data, const Error&) {
           // The answer may come after the caller has gone, so the connection's number is kept
           // instead of the reference, and the caller is looked up again.
           auto* owner = office.Callers.Find(connection);
           if (!owner || !data) return;
           const auto stored = data->find(std::string(PlatformsKey));
           auto platforms = stored == data->end() ? std::nullopt : FromJson<NotificationPlatforms>(stored->second);
           // Covers both a user who has never changed anything and a stored text that cannot be
           // parsed.
           if (!platforms) platforms = firstPlatforms();
           // Overrides the stored entry for e-mail, so the settings of the first layer win. If the
           // server sends no mail, no entry is derived from them.
           if (office.Surroundings.SendsMail()) (*platforms)[Email] = mailPreferences(*data);
           handler(*owner, std::move(*platforms));
         }));
}

// Turns the result of the update into the answer of a procedure: success gives a reply without
// content, and an error is passed on unchanged.
void OwnAccount::setUserData(Caller& caller, UserData data, const Reply<std::string>& reply) {
  Answer(caller, UpdateUserData{std::move(data)}, Reply<Nothing>([reply](const Nothing* done, const Error& error) {
           if (done) {
             reply();
           } else {
             reply.Refuse(error);
           }
         }));
}

}  // namespace game::online::systems
