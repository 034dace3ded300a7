#pragma once

#include "game/online/desk/IPeople.h"
#include "game/online/desk/IRooms.h"
#include "game/online/desk/ITalk.h"
#include "game/online/service/profanity/ListProfanityChecker_core.h"

namespace game {

inline std::vector<UserText> UserTexts(RoomEntry& room) {
  return {{&room.CurrentPlayerNick}, {&room.DisplayRoomName}};
}
inline std::vector<UserText> UserTexts(Person& person) {
  return {{&person.DisplayName}};
}
inline std::vector<UserText> UserTexts(ChatLine& line) {
  return {{&line.SenderName}, {&line.Message, false}};
}
inline std::vector<UserText> UserTexts(NotificationEntry& notification) {
  return {{&notification.RoomDisplayName, false}, {&notification.SenderDisplayName}};
}

/// The profanity filter for all texts of other users. Each kind of list has a checker of its own, so that lists don't
/// wait for each other.
class ProfanityHelper_core {
public:
  /// How many checked names are remembered. This is several times the length of the longest lists, because a room is
  /// only listed while the checked form of its name is known.
  static constexpr size_t MostNames = 10'000;

  explicit ProfanityHelper_core(Masker masker) : dictionary(std::move(masker), MostNames) {}

  /// The checked form of a name; empty until it has been checked. The call also starts the check.
  std::string GetCheckedStringFromDictionary(const std::string& originalString) const {
    dictionary.AddToCheckIfNeeded(originalString);
    return dictionary.GetCheckedString(originalString);
  }
  void AddToDictionaryCheckIfNeeded(const std::string& original) { dictionary.AddToCheckIfNeeded(original); }

private:
  mutable ProfanityCheckedStringsDictionary_core dictionary;

public:
  ListProfanityChecker_core<RoomEntry> OpenedSavedRoomsProfanityHelper{dictionary};
  ListProfanityChecker_core<RoomEntry> SavedRoomsProfanityHelper{dictionary};
  ListProfanityChecker_core<Person> ProfanityFriendsHelper{dictionary};
  ListProfanityChecker_core<Person> ProfanityLastSeenHelper{dictionary};
  ListProfanityChecker_core<NotificationEntry> ProfanityNotificationsHelper{dictionary};
  ListProfanityChecker_core<ChatLine> ProfanityGlobalChatMessagesHelper{dictionary};
  ListProfanityChecker_core<ChatLine> ProfanityRoomChatMessagesHelper{dictionary};
};

}  // namespace game
