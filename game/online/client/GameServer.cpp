#include "game/online/client/GameServer.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/storage/Assets.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalPrefs_core.h"

namespace game::online {

std::optional<engine::ServerAddress> GameServer() {
  if (auto chosen = engine::ServerAddress::Parse(GlobalPrefs_core::Instance().GameServer.Get())) return chosen;
  constexpr std::string_view asset = "configuration/GameServer.json";
  try {
    const auto json = nlohmann::json::parse(engine::ReadAsset(asset).value());
    return engine::ServerAddress::Parse(json.at("address").get<std::string>());
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("{} does not say where the game server is: {}", asset, error.what()));
    return {};
  }
}

bool ChooseGameServer(std::string_view address) {
  const auto chosen = engine::ServerAddress::Parse(address);
  if (!chosen || !chosen->CanBeProven()) return false;
  GlobalPrefs_core::Instance().GameServer.Set(chosen->Text());
  return true;
}

}  // namespace game::online
