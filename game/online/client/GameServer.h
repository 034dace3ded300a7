#pragma once

#include <optional>
#include <string_view>

#include "engine/connection/ServerAddress.h"

namespace game::online {

/// Returns the address of the server on which this installation of the game plays: the one that ChooseGameServer has
/// stored, or else that of assets/configuration/GameServer.json. Returns nullopt if neither address is valid.
std::optional<engine::ServerAddress> GameServer();

/// Chooses the server for this run and all later ones. Returns false and changes nothing if the address is invalid, or
/// if it lacks the mark that clients need to verify this server.
bool ChooseGameServer(std::string_view address);

}  // namespace game::online
