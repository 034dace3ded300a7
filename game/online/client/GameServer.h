#pragma once

#include <optional>
#include <string_view>

#include "engine/connection/ServerAddress.h"

namespace game::online {

/// The server that this installation plays on: the one that was chosen last, or else that of
/// assets/configuration/GameServer.json. None where neither names one.
std::optional<engine::ServerAddress> GameServer();

/// For this run and all later ones. False where the text is no address, or not the whole of it, which changes nothing.
bool ChooseGameServer(std::string_view address);

}  // namespace game::online
