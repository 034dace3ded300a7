#include "game/online/menus/ServerChoice.h"

#include <fmt/format.h>

#include "game/online/client/GameServer.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/windows/popups/InputPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void ServerChoice::OnCreated() {
  Listen(ChangeButton->Clicked, [this] {
    const auto server = online::GameServer();
    ask(server ? server->Text() : "");
  });
}

/// The mark of its certificate says nothing to a user.
void ServerChoice::OnEnabled() {
  const auto server = online::GameServer();
  Address->SetText(WithHeadline(LanguageManager::GetLocalized("LKey_Online_Server"),
                                server ? fmt::format("{}:{}", server->Host, server->Port)
                                       : LanguageManager::GetLocalized("LKey_Online_NoServer")));
}

void ServerChoice::ask(const std::string& proposed) {
  const auto answer = engine::BoundTo(*this, [this](bool confirmed, const std::string& address) {
    if (!confirmed) return;
    if (!online::ChooseGameServer(address)) {
      return PopUpWindowWithMessage::Instance().Show(LanguageManager::GetLocalized("LKey_Online_NotAnAddress"), {}, {},
                                                     engine::BoundTo(*this, [this, address] { ask(address); }));
    }
    if (const auto& change = GetScene().Service<OnlineDesk>().ChangeServer) change();
    // The window listens to those who answer now.
    auto& window = *GetNode().FindAbove<MainMenuWindowTemplate_core>();
    window.Navigator->RefreshCurrentlyOpenWindow(window, {});
  });
  InputPopUpWindow_core::Instance().Show(answer, {.DefaultInputValue = proposed,
                                                  .Message = LanguageManager::GetLocalized("LKey_Online_ServerHint"),
                                                  .Title = LanguageManager::GetLocalized("LKey_Online_ChooseServer")});
}

}  // namespace game
