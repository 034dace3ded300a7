#include "game/foundation/BreakingUpdateCheck.h"

#include <fmt/format.h>

#include "game/foundation/ClientAppVersion.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SavedGamesManager.h"

namespace game {

void BreakingUpdateCheck::InitializeCheck(SavedGamesManager& games, const ShowMessage& showMessage) {
  auto& lastVersion = GlobalPrefs_core::Instance().LastOpenedVersion;
  if (lastVersion.Get() == ClientAppVersion()) return;

  const auto close = [&lastVersion] { lastVersion.Set(std::string(ClientAppVersion())); };
  const auto age = CompareVersions(lastVersion.Get(), LastBreakingUpdateVersion);
  if (age != std::strong_ordering::less || !GlobalPrefs_core::Instance().IsAnyLanguageSet()) return close();
  showMessage([&games, close] {
    close();
    CheckSaves(games);
  });
}

void BreakingUpdateCheck::CheckSaves(SavedGamesManager& games) {
  for (int slot = 0; slot < SavedGamesManager::MaxSavedGamesCount; ++slot) {
    if (games.SavedLocalGamesData()[static_cast<size_t>(slot)].IsEmpty()) continue;
    const auto model = games.GetLocalSavedGameModel(slot);
    const auto age = model ? CompareVersions(model->GameAppVersion(), LastBreakingUpdateVersion) : std::nullopt;
    if (age && age != std::strong_ordering::less) continue;
    DebugLogger_core::LogError(fmt::format("{} save at slot {}", age ? "Uncorrupted but old" : "Corrupted", slot));
    games.DeleteLocalSavedGameAtSlot(slot);
  }
  // Resets the slot of the open game, which was set when the games were loaded for this check.
  games.ResetCurrentOpenedId();
}

}  // namespace game
