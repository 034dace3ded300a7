#include "game/services/web/VersionData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "game/services/texts/FillText.h"

namespace game {

namespace {

struct Message {
  OnlineMultiplayerState State;
  std::string_view Title;
  std::string_view Body;
};

constexpr Message Messages[] = {
    {OnlineMultiplayerState::Unkown, "", ""},
    {OnlineMultiplayerState::UpdateInProgress, "LKey_Core_MaintenanceBreak", "LKey_Core_UpdatingTheGameDesc"},
    {OnlineMultiplayerState::Breakdown, "LKey_Core_MaintenanceBreak", "LKey_Core_OnlineIssueDesc"},
    {OnlineMultiplayerState::UpdateRequired, "LKey_Core_UpdateRequired", "LKey_Core_UpdateRequiredDesc"},
};

const Message& messageFor(OnlineMultiplayerState state) {
  const auto* found = std::ranges::find(Messages, state, &Message::State);
  return found == std::end(Messages) ? Messages[0] : *found;
}

}  // namespace

VersionData VersionData::FromJson(std::string_view json) {
  const auto answer = nlohmann::json::parse(json);
  if (!answer.is_object()) throw std::invalid_argument("the version is no record");
  VersionData data;
  data.CurrentVersion = answer.value("CurrentVersion", data.CurrentVersion);
  data.ClientVersion = answer.value("ClientVersion", data.ClientVersion);
  data.LastCompatibleVersion = answer.value("LastCompatibleVersion", data.LastCompatibleVersion);
  data.ClientVersionState = static_cast<game::ClientVersionState>(answer.value("ClientVersionState", 0));
  data.OnlineMultiplayerState = static_cast<game::OnlineMultiplayerState>(answer.value("OnlineMultiplayerState", 0));
  data.UpdateDescription = answer.value("UpdateDescription", data.UpdateDescription);
  return data;
}

bool VersionData::IsOnlinePlayAvailableForState(game::OnlineMultiplayerState state) {
  return state == OnlineMultiplayerState::Unkown || state == OnlineMultiplayerState::Available;
}

std::string_view VersionData::GetOnlineMultiplayerMessageTitleLocalizationKeyForState(
    game::OnlineMultiplayerState state) {
  return messageFor(state).Title;
}

std::string_view VersionData::GetOnlineMultiplayerMessageMainBodyLocalizationKeyForState(
    game::OnlineMultiplayerState state) {
  return messageFor(state).Body;
}

std::string VersionData::GetOnlineMultiplayerMessageTitleForState(game::OnlineMultiplayerState state) {
  return Translate(messageFor(state).Title);
}

std::string VersionData::GetOnlineMultiplayerMessageMainBodyForState(game::OnlineMultiplayerState state) {
  return Translate(messageFor(state).Body);
}

}  // namespace game
