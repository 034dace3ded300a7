#include "game/online/protocol/RoomProperties.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <charconv>

#include "game/foundation/Enums.h"
#include "game/online/protocol/RoomOptions.h"

namespace game::online {

namespace {

using Keys = TolvarineMultiplayerConsts;

template <typename... Sets>
constexpr uint32_t In(Sets... sets) {
  return (static_cast<uint32_t>(sets) | ...);
}

using enum WriteSet;

std::vector<RoomProperty> withOptions(std::vector<RoomProperty> properties) {
  const auto add = [&]<typename T>(const RoomOption<T>& option) {
    const auto kind = static_cast<ValueKind>(Value(T()).index());
    properties.push_back({option.Key, KeyIndex::None, kind, In(Creation), true});
  };
  std::apply([&](const auto&... option) { (add(option), ...); }, RoomOptionsTable);
  return properties;
}

const std::vector<RoomProperty> Properties = withOptions({
    {Keys::RoomOptionsDisplayNameKey, KeyIndex::None, ValueKind::Text, In(Creation), true},
    {Keys::RoomOptionsPasswordKey, KeyIndex::None, ValueKind::Text, In(Creation), true},
    {Keys::GameLastMoveTimestampKey, KeyIndex::None, ValueKind::Int64, In(Creation, Start, Save, Turn), true},

    {Keys::PlayerReadyKey, KeyIndex::Actor, ValueKind::Bool, In(Ready, Reset)},
    {Keys::PlayerInGameIDKey, KeyIndex::Actor, ValueKind::Int32, In(Start, Conversion)},
    {Keys::PlayerColorKey, KeyIndex::Colour, ValueKind::Int32, In(Creation, ColourAndSlot, AISeats, Start, Conversion)},
    {Keys::PlayerSlotKey, KeyIndex::Slot, ValueKind::Int32, In(ColourAndSlot, AISeats, Conversion)},
    {Keys::AIPlayersCountKey, KeyIndex::None, ValueKind::Int32, In(Creation, AISeats, Conversion), true},
    {Keys::AIPlayersActorIDsKey, KeyIndex::Position, ValueKind::Int32, In(AISeats, Conversion)},
    {Keys::AIPlayerNameKey, KeyIndex::AISeat, ValueKind::Text, In(AISeats, Start, Conversion)},
    {Keys::AIPlayerType, KeyIndex::AISeat, ValueKind::Int32, In(AISeats, Conversion)},
    {Keys::AIPlayerInGameIDKey, KeyIndex::AISeat, ValueKind::Int32, In(AISeats, Start, Conversion)},
    {Keys::KickedActorsKey, KeyIndex::AISeat, ValueKind::Bool, In(Conversion)},
    {Keys::AIPlayerActorIDBeforeKickKey, KeyIndex::AISeat, ValueKind::Int32, In(Conversion)},

    {Keys::ActorRequestedRestart, KeyIndex::Actor, ValueKind::Bool, In(AskForAnotherGame, Reset)},
    {Keys::PlayerHasSeenResults, KeyIndex::Actor, ValueKind::Bool, In(SeenResults, Reset)},
    {Keys::RestartedGameKey, KeyIndex::None, ValueKind::Bool, In(PrepareAnotherGame, Reset)},

    {Keys::LogSaveKey, KeyIndex::None, ValueKind::Bytes, In(Start, Save)},
    {Keys::GameStartedKey, KeyIndex::None, ValueKind::Bool, In(PrepareAnotherGame, Start, Save)},
    {Keys::GameEndedKey, KeyIndex::None, ValueKind::Bool, In(Start, Save, Turn), true},
    {Keys::GameCurrentRoundNumberKey, KeyIndex::None, ValueKind::Int32, In(Start, Save)},
    {Keys::ControllerActionExpectedKey, KeyIndex::None, ValueKind::Bool, In(Start, Save)},
    {Keys::AIActionExpectedKey, KeyIndex::None, ValueKind::Bool, In(Start, Save)},
    // Older programs write it.
    {Keys::KeepOldTimeLimitForGamePhaseKey, KeyIndex::None, ValueKind::Bool, In(Start, Save)},
    {Keys::ActorNumberTurnKey, KeyIndex::None, ValueKind::Int32, In(Start, Save, Turn)},
    {Keys::ActorNickTurnKey, KeyIndex::None, ValueKind::Text, In(Start, Save, Turn)},
    {Keys::HumanActorsInOrder, KeyIndex::None, ValueKind::Int32, In(Start, Save, Turn)},
    {Keys::ActorNumberTurnKey, KeyIndex::Position, ValueKind::Int32, In(Start, Save, Turn)},
    {Keys::ActorNickTurnKey, KeyIndex::Position, ValueKind::Text, In(Start, Save, Turn)},
    {Keys::HumanActorsInOrder, KeyIndex::Position, ValueKind::Int32, In(Start, Save, Turn)},

    {Keys::InvitationsToRoomCountKey, KeyIndex::None, ValueKind::Int32, In(Invitation)},
    {Keys::InvatedPlayerIdKey, KeyIndex::Position, ValueKind::Text, In(Invitation)},

    {Keys::ChatMessageKey, KeyIndex::Message, ValueKind::Text, In(Chat)},
    {Keys::ChatMessageActorKey, KeyIndex::Message, ValueKind::Int32, In(Chat)},
    {Keys::ChatMessageNickKey, KeyIndex::Message, ValueKind::Text, In(Chat)},
    {Keys::ChatMessageTimeKey, KeyIndex::Message, ValueKind::Int64, In(Chat)},
    {Keys::ChatMessageUserIDKey, KeyIndex::Message, ValueKind::Text, In(Chat)},
    {Keys::ChatMessageActorColorKey, KeyIndex::Message, ValueKind::Int32, In(Chat)},
});

constexpr std::array<int32_t, 7> HighestIndex = {0, 999'999, 999'999, 5, 5, 999, Keys::ChatSizeHistory - 1};

constexpr std::pair<std::string_view, ValueKind> ActorProperties[] = {
    {Keys::ActorDisplayNameKey, ValueKind::Text},
    {Keys::ChatLastSeenTime, ValueKind::Int64},
};

bool isKind(const Value& value, ValueKind kind) {
  return value.IsNull() || value.index() == static_cast<size_t>(kind);
}

/// How many entries stand under other keys, each with its number. Whoever reads them goes through all.
constexpr std::string_view Counts[] = {Keys::AIPlayersCountKey, Keys::HumanActorsInOrder,
                                       Keys::InvitationsToRoomCountKey};

bool fits(const RoomProperty& property, const Value& value) {
  if (!isKind(value, property.Kind)) return false;
  const bool isCount = property.Index == KeyIndex::None && std::ranges::find(Counts, property.Key) != std::end(Counts);
  return !isCount || value.As<int32_t>() <= HighestIndex[static_cast<size_t>(KeyIndex::Position)];
}

bool isBackToNo(const Value& value) {
  return !value.As<bool>();
}

bool isMove(const RoomChange& change) {
  const auto* event = std::get_if<RoomEvent>(&change);
  return event && event->Code == static_cast<uint8_t>(RoomEventCode::MadeActions);
}

/// What a member may do, judged by the room as it is before his request.
class Rights {
public:
  Rights(const RoomState& room, int32_t author, const RoomRequest& request)
      : room(room), author(author), request(request) {
    for (const auto& change : request.Changes) {
      const auto* properties = std::get_if<SetProperties>(&change);
      if (!properties) continue;
      for (const auto& [key, value] : properties->Values) written[key] = &value;
    }
  }

  std::string operator()(const SetProperties& change) const {
    for (const auto& [key, value] : change.Values) {
      int32_t index = 0;
      const auto* property = FindProperty(key, &index);
      if (!property || !fits(*property, value)) return fmt::format("a room has no such \"{}\"", key);
      if (!mayWrite(*property, index, key, value)) return fmt::format("\"{}\" isn't his to write now", key);
    }
    return {};
  }

  std::string operator()(const SetActorProperties& change) const {
    if (change.Actor != author) return "another actor's properties";
    for (const auto& [key, value] : change.Values) {
      const auto* property = std::ranges::find(ActorProperties, key, &std::pair<std::string_view, ValueKind>::first);
      if (property == std::end(ActorProperties) || !isKind(value, property->second)) return "an actor has no such key";
    }
    return {};
  }

  std::string operator()(const SetDoor& change) const {
    // Whoever comes to a running game finds the door shut, or shuts it.
    const bool closes = !change.Open.value_or(false) && !change.Visible.value_or(false);
    const bool moves = change.Open || change.Visible;
    if (moves && author != room.Owner() && !(closes && (started() || starts()))) return "the door is the owner's";
    if (!change.ListedKeys) return {};
    const bool listed = std::ranges::all_of(*change.ListedKeys, [](const std::string& key) {
      const auto* property = FindProperty(key);
      return property && property->Listed;
    });
    return listed ? "" : "the lobby doesn't show that";
  }

  std::string operator()(const SetMaster& change) const {
    const auto* next = room.FindActor(change.Actor);
    return author == room.Master && next && next->Active ? "" : "only the master names another one, who is there";
  }

  std::string operator()(const RoomEvent& event) const {
    switch (static_cast<RoomEventCode>(event.Code)) {
      case RoomEventCode::GameStarts:
        return starts() ? "" : "this starts no game";
      case RoomEventCode::MadeActions:
        return started() ? "" : "there is no game yet";
      case RoomEventCode::ChatMsg:
      case RoomEventCode::LastPlayerReady:
        return {};
    }
    return "no such event";
  }

  /// Who comes and goes is the server's to say.
  template <typename T>
  std::string operator()(const T&) const {
    return "the server's to say";
  }

private:
  bool started() const { return Read<bool>(room.Properties, Keys::GameStartedKey); }

  /// What the request leaves under a key; null where it doesn't write it.
  const Value& sets(std::string_view key) const {
    static const Value null;
    const auto found = written.find(key);
    return found == written.end() ? null : *found->second;
  }

  /// In the game.
  bool hasSeat() const { return Read<int32_t>(room.Properties, IndexedKey(Keys::PlayerInGameIDKey, author), -1) >= 0; }

  bool starts() const {
    return !started() && sets(Keys::GameStartedKey).As<bool>() && request.Expected.contains(Keys::GameStartedKey);
  }

  /// Without being master, one hands over one's own seat and those that nobody comes back to.
  bool handsOver() const {
    bool some = false;
    for (const auto& [number, actor] : room.Actors) {
      if (sets(IndexedKey(Keys::PlayerInGameIDKey, number)).As<int32_t>() != -1) continue;
      if (number != author && !room.IsRemoved(number)) return false;
      some = true;
    }
    return some;
  }

  /// A colour or slot is taken where nobody has it, and given back by who has it.
  bool isHisPlace(std::string_view key, const Value& value) const {
    const auto holder = Read<int32_t>(room.Properties, key);
    const auto next = value.As<int32_t>();
    const bool free = holder == 0 || (holder < Keys::AIPlayerBaseActorID && !room.FindActor(holder));
    return holder == author ? next == 0 || next == author : free && next == author;
  }

  bool mayWrite(const RoomProperty& property, int32_t index, std::string_view key, const Value& value) const {
    const bool own = property.Index == KeyIndex::Actor && index == author;
    const std::pair<WriteSet, bool> allowed[] = {
        {Ready, own && !started()},
        {Reset, isBackToNo(value)},
        {SeenResults, own},
        {AskForAnotherGame, own},
        {PrepareAnotherGame,
         Read<bool>(room.Properties, Keys::GameEndedKey) && !sets(Keys::GameStartedKey).As<bool>(true)},
        {Start, starts()},
        {Save, started() && author == room.Master},
        {AISeats, !started() && author == room.Owner()},
        {Conversion, started() && (author == room.Master || handsOver())},
        {ColourAndSlot, !started() && isHisPlace(key, value)},
        {Invitation, !started() && author == room.Owner()},
        {Turn, started() && hasSeat() && std::ranges::any_of(request.Changes, isMove)},
    };
    return std::ranges::any_of(allowed, [&](const auto& set) { return set.second && (property.Sets & In(set.first)); });
  }

  const RoomState& room;
  int32_t author;
  const RoomRequest& request;
  std::map<std::string_view, const Value*> written;
};

}  // namespace

std::span<const RoomProperty> RoomProperties() {
  return Properties;
}

std::string IndexedKey(std::string_view key, int32_t index) {
  return fmt::format("{}{}", key, index);
}

const RoomProperty* FindProperty(std::string_view key, int32_t* index) {
  const auto* end = key.data() + key.size();
  const auto* digits = std::ranges::find_if(key.data(), end, [](char c) { return c >= '0' && c <= '9'; });
  const std::string_view name(key.data(), digits);
  int32_t number = 0;
  if (digits != end) {
    const auto [rest, error] = std::from_chars(digits, end, number);
    if (rest != end || error != std::errc() || (*digits == '0' && end - digits > 1)) return nullptr;
  }
  const auto found = std::ranges::find_if(Properties, [&](const RoomProperty& property) {
    return property.Key == name && (property.Index == KeyIndex::None) == (digits == end) &&
           number <= HighestIndex[static_cast<size_t>(property.Index)];
  });
  if (index) *index = number;
  return found == Properties.end() ? nullptr : &*found;
}

bool IsGameRunning(const RoomState& room) {
  return Read<bool>(room.Properties, Keys::GameStartedKey) && !Read<bool>(room.Properties, Keys::GameEndedKey);
}

int32_t ColorOf(const RoomState& room, int32_t actor) {
  constexpr auto Last = static_cast<int32_t>(PlayerColor::Purple);
  for (int32_t color = 1; color <= Last; ++color) {
    if (Read<int32_t>(room.Properties, IndexedKey(Keys::PlayerColorKey, color - 1)) == actor) return color;
  }
  return 0;
}

std::vector<int32_t> AIPlayersIn(const RoomState& room) {
  std::vector<int32_t> numbers;
  const auto count = Read<int32_t>(room.Properties, Keys::AIPlayersCountKey);
  for (int32_t position = 0; position < count; ++position) {
    const auto number = Read<int32_t>(room.Properties, IndexedKey(Keys::AIPlayersActorIDsKey, position));
    if (number > 0) numbers.push_back(number);
  }
  return numbers;
}

std::string WhyRefused(const RoomState& room, int32_t author, const RoomRequest& request) {
  if (request.Handled < 0 || request.Handled > room.Step) return "he can't have handled that step";
  for (const auto& [key, value] : request.Expected) {
    if (Find(room.Properties, key) != value) return fmt::format("\"{}\" has another value", key);
  }
  // Whoever saves has handled a step as a whole.
  const auto moves = std::ranges::count_if(request.Changes, isMove);
  if (moves > 1) return "one move at a time";
  const Rights rights(room, author, request);
  for (const auto& change : request.Changes) {
    if (auto why = std::visit(rights, change); !why.empty()) return why;
  }
  return {};
}

std::string WhyRefused(const Dictionary& created) {
  for (const auto& [key, value] : created) {
    const auto* property = FindProperty(key);
    const bool isWritten = !property || ((property->Sets & In(Creation)) && fits(*property, value));
    if (!isWritten) return fmt::format("a room isn't created with such \"{}\"", key);
  }
  return Read<std::string>(created, Keys::RoomOptionsDisplayNameKey).empty() ? "a room needs a name" : "";
}

}  // namespace game::online
