#include "game/shell/menu/PageButtons.h"

#include "engine/interface/LineGroup.h"
#include "engine/network/WebOpener.h"
#include "game/services/platform/PlatformHelper_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

struct PageButton {
  std::string_view Name;
  std::string_view Key;
  std::string_view Icon;
};

/// The buttons, in the order of MakerPage.
constexpr PageButton Buttons[] = {
    {"Home", "LKey_Menu_PageHome", "ic_map"},
    {"Community", "LKey_Menu_PageCommunity", "ic_community"},
    {"Account", "LKey_Menu_PageAccount", "ic_invitation"},
    {"Chat", "LKey_Menu_PageChat", "ic_chat"},
    {"Videos", "LKey_Menu_PageVideos", "ic_startgame"},
};

}  // namespace

void AddPageButtons(engine::Node& column, std::initializer_list<MakerPage> pages, bool haveCaptions) {
  if (!PlatformHelper_core::WebReferersOn) return;
  engine::Node* row = nullptr;
  for (const auto page : pages) {
    const std::string address = AddressOf(page);
    if (address.empty()) continue;
    if (!row) {
      row = &look::AddRow(column, "Pages", 16);
      row->Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
    }
    const auto& [name, key, icon] = Buttons[static_cast<size_t>(page)];
    auto& button = haveCaptions ? look::AddButton(*row, std::string(name), key, icon)
                                : look::AddIconButton(*row, std::string(name), icon);
    button.Listen(button.Clicked, [address] { engine::WebOpener::OpenURL(address); });
  }
}

}  // namespace game
