#pragma once

#include <optional>
#include <string_view>

#include "engine/connection/ServerAddress.h"

namespace game::online {

/// The server that this installation plays on: the one that was chosen last, or else that of
/// assets/configuration/GameServer.json. Nullopt if neither is a valid address.
std::optional<engine::ServerAddress> GameServer();

/// Chooses the server for this run and all later ones. Returns false and changes nothing if the address is invalid, or
/// if it is incomplete, so that the server couldn't prove its identity.
bool ChooseGameServer(std::string_view address);

}  // namespace game::online
