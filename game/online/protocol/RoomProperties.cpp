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
constexpr uint32_t in(Sets... sets) {
  return (static_cast<uint32_t>(sets) | ...);
}

using enum WriteSet;

std::vector<RoomProperty> withOptions(std::vector<RoomProperty> properties) {
  const auto add = [&]<typename T>(const RoomOption<T>& option) {
    const auto kind = static_cast<ValueKind>(Value(T()).index());
    properties.push_back({option.Key, KeyIndex::None, kind, in(Creation), true});
  };
  std::apply([&](const auto&... option) { (add(option), ...); }, RoomOptionsTable);
  return properties;
}

const std::vector<RoomProperty> Properties = withOptions({
    {Keys::RoomOptionsDisplayNameKey, KeyIndex::None, ValueKind::Text, in(Creation), true},
    {Keys::RoomOptionsPasswordKey, KeyIndex::None, ValueKind::Text, in(Creation), true},

    {Keys::PlayerReadyKey, KeyIndex::Actor, ValueKind::Bool, in(Ready, PrepareAnotherGame)},
    {Keys::PlayerColorKey, KeyIndex::Colour, ValueKind::Int32, in(ColourAndSlot)},
    {Keys::PlayerSlotKey, KeyIndex::Slot, ValueKind::Int32, in(ColourAndSlot)},
    {Keys::AIPlayersCountKey, KeyIndex::None, ValueKind::Int32, in(AISeats), true},
    {Keys::AIPlayersActorIDsKey, KeyIndex::Position, ValueKind::Int32, in(AISeats)},
    {Keys::AIPlayerNameKey, KeyIndex::AISeat, ValueKind::Text, in(AISeats)},
    {Keys::AIPlayerType, KeyIndex::AISeat, ValueKind::Int32, in(AISeats)},
    {Keys::AIPlayerInGameIDKey, KeyIndex::AISeat, ValueKind::Int32, in(AISeats)},

    {Keys::ActorRequestedRestart, KeyIndex::Actor, ValueKind::Bool, in(AskForAnotherGame)},
    {Keys::PlayerHasSeenResults, KeyIndex::Actor, ValueKind::Bool, in(SeenResults, ForgetResults)},
    {Keys::RestartedGameKey, KeyIndex::None, ValueKind::Bool, in(PrepareAnotherGame)},
    {Keys::GameStartedKey, KeyIndex::None, ValueKind::Bool, in(PrepareAnotherGame)},

    {Keys::InvitationsToRoomCountKey, KeyIndex::None, ValueKind::Int32, in(Invitation)},
    {Keys::InvatedPlayerIdKey, KeyIndex::Position, ValueKind::Text, in(Invitation)},

    // The game, and whose turn it is.
    {Keys::LogSaveKey, KeyIndex::None, ValueKind::Bytes, 0},
    {Keys::GameEndedKey, KeyIndex::None, ValueKind::Bool, 0, true},
    {Keys::GameCurrentRoundNumberKey, KeyIndex::None, ValueKind::Int32, 0},
    {Keys::GameLastMoveTimestampKey, KeyIndex::None, ValueKind::Int64, 0, true},
    {Keys::GameMoveUntilKey, KeyIndex::None, ValueKind::Int64, 0, true},
    {Keys::ControllerActionExpectedKey, KeyIndex::None, ValueKind::Bool, 0},
    {Keys::AIActionExpectedKey, KeyIndex::None, ValueKind::Bool, 0},
    {Keys::ActorNumberTurnKey, KeyIndex::None, ValueKind::Int32, 0},
    {Keys::ActorNickTurnKey, KeyIndex::None, ValueKind::Text, 0},
    {Keys::HumanActorsInOrder, KeyIndex::None, ValueKind::Int32, 0},
    {Keys::ActorNumberTurnKey, KeyIndex::Position, ValueKind::Int32, 0},
    {Keys::ActorNickTurnKey, KeyIndex::Position, ValueKind::Text, 0},
    {Keys::HumanActorsInOrder, KeyIndex::Position, ValueKind::Int32, 0},
    // The player's id in the game that each actor has.
    {Keys::PlayerInGameIDKey, KeyIndex::Actor, ValueKind::Int32, 0},
    {Keys::KickedActorsKey, KeyIndex::AISeat, ValueKind::Bool, 0},
    {Keys::AIPlayerActorIDBeforeKickKey, KeyIndex::AISeat, ValueKind::Int32, 0},
    // The last chat lines.
    {Keys::ChatMessageKey, KeyIndex::Message, ValueKind::Text, 0},
    {Keys::ChatMessageActorKey, KeyIndex::Message, ValueKind::Int32, 0},
    {Keys::ChatMessageNickKey, KeyIndex::Message, ValueKind::Text, 0},
    {Keys::ChatMessageTimeKey, KeyIndex::Message, ValueKind::Int64, 0},
    {Keys::ChatMessageUserIDKey, KeyIndex::Message, ValueKind::Text, 0},
    {Keys::ChatMessageActorColorKey, KeyIndex::Message, ValueKind::Int32, 0},
});

constexpr std::array<int32_t, 7> HighestIndex = {0, 999'999, 999'999, 5, 5, 999, Keys::ChatSizeHistory - 1};

constexpr std::pair<std::string_view, ValueKind> ActorProperties[] = {
    {Keys::ActorDisplayNameKey, ValueKind::Text},
    {Keys::ChatLastSeenTime, ValueKind::Int64},
};

bool isKind(const Value& value, ValueKind kind) {
  return value.IsNull() || value.index() == static_cast<size_t>(kind);
}

/// The properties whose value is the length of a list. These values are limited, because programs loop up to them.
constexpr std::string_view Counts[] = {Keys::AIPlayersCountKey, Keys::HumanActorsInOrder,
                                       Keys::InvitationsToRoomCountKey};

bool fits(const RoomProperty& property, const Value& value) {
  if (!isKind(value, property.Kind)) return false;
  const bool isCount = property.Index == KeyIndex::None && std::ranges::find(Counts, property.Key) != std::end(Counts);
  return !isCount || value.As<int32_t>() <= HighestIndex[static_cast<size_t>(KeyIndex::Position)];
}

bool isEvent(const RoomChange& change) {
  return std::holds_alternative<RoomEvent>(change);
}

/// Decides whether a member may make a change. Returns why he may not, or an empty text if he may. The room is in its
/// state before the request.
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

  std::string operator()(const SetAccess&) const {
    return author == room.Owner() && !started() ? "" : "only the owner says who may join, until the game starts";
  }

  std::string operator()(const RoomEvent& event) const {
    if (!isKind(event.Content, ValueKind::Text)) return "an event tells a text";
    switch (static_cast<RoomEventCode>(event.Code)) {
      case RoomEventCode::GameStarts:
        return !started() && author == room.Owner() ? "" : "he starts no game";
      case RoomEventCode::MadeActions:
        return IsGameRunning(room) ? "" : "no game runs";
      case RoomEventCode::ChatMsg:
        return event.Content.As<std::string>().empty() ? "he says nothing" : "";
      case RoomEventCode::LastPlayerReady:
        return "the server sees it itself";
    }
    return "no such event";
  }

  /// Refuses all other kinds of changes: who comes and goes, and who is the master. If masters could name the next one,
  /// two members could pass the task to each other for hours and never play an AI player's turn.
  template <typename T>
  std::string operator()(const T&) const {
    return "the server's to say";
  }

private:
  bool started() const { return Read<bool>(room.Properties, Keys::GameStartedKey); }
  bool ended() const { return started() && Read<bool>(room.Properties, Keys::GameEndedKey); }
  /// Whether all members are present. Those who have left for good don't count.
  bool isEverybodyThere() const {
    return std::ranges::all_of(
        room.Actors, [this](const auto& actor) { return actor.second.Active || room.IsRemoved(actor.first); });
  }

  /// Returns the value that the request writes to a key; null if the request doesn't write to this key.
  const Value& sets(std::string_view key) const {
    static const Value null;
    const auto found = written.find(key);
    return found == written.end() ? null : *found->second;
  }

  /// Whether the member may write to a colour or slot. He may take a free one and give back his own. The owner of the
  /// room may do this for AI players, too.
  bool isHisPlace(std::string_view key, const Value& value) const {
    const auto holder = Read<int32_t>(room.Properties, key);
    const auto next = value.As<int32_t>();
    const auto isHis = [this](int32_t actor) {
      return actor == author || (actor > Keys::AIPlayerBaseActorID && author == room.Owner());
    };
    const bool free = holder == 0 || (holder < Keys::AIPlayerBaseActorID && !room.FindActor(holder));
    return (free || isHis(holder)) && (next == 0 || isHis(next));
  }

  bool mayWrite(const RoomProperty& property, int32_t index, std::string_view key, const Value& value) const {
    if (property.Index == KeyIndex::Actor && !room.FindActor(index)) return false;
    const bool own = property.Index == KeyIndex::Actor && index == author;
    const bool isBackToNo = !value.As<bool>();
    const std::pair<WriteSet, bool> allowed[] = {
        {Ready, own && !started()},
        {SeenResults, own},
        {ForgetResults, isBackToNo && author == room.Master},
        {AskForAnotherGame, own},
        // A member who is away hasn't yet seen how the last game ended.
        {PrepareAnotherGame, ended() && isEverybodyThere() && !sets(Keys::GameStartedKey).As<bool>(true) &&
                                 (isBackToNo || property.Key == Keys::RestartedGameKey)},
        {AISeats, !started() && author == room.Owner()},
        {ColourAndSlot, !started() && isHisPlace(key, value)},
        {Invitation, !started() && author == room.Owner()},
    };
    return std::ranges::any_of(allowed, [&](const auto& set) { return set.second && (property.Sets & in(set.first)); });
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
    if (number > 0 && number < Keys::AIPlayerBaseActorID) numbers.push_back(number);
  }
  return numbers;
}

std::string WhyRefused(const RoomState& room, int32_t author, const RoomRequest& request) {
  for (const auto& [key, value] : request.Expected) {
    if (Find(room.Properties, key) != value) return fmt::format("\"{}\" has another value", key);
  }
  if (request.Changes.empty()) return "he asks for nothing";
  if (std::ranges::count_if(request.Changes, isEvent) > 1) return "one thing at a time";
  const Rights rights(room, author, request);
  for (const auto& change : request.Changes) {
    if (auto why = std::visit(rights, change); !why.empty()) return why;
  }
  return {};
}

std::string WhyRefused(const Dictionary& created) {
  for (const auto& [key, value] : created) {
    const auto* property = FindProperty(key);
    const bool isWritten = !property || ((property->Sets & in(Creation)) && fits(*property, value));
    if (!isWritten) return fmt::format("a room isn't created with such \"{}\"", key);
  }
  return Read<std::string>(created, Keys::RoomOptionsDisplayNameKey).empty() ? "a room needs a name" : "";
}

}  // namespace game::online
