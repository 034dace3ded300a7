#include "game/online/menus/ServerChoice.h"

#include "game/online/client/GameServer.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/services/texts/FillText.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/windows/popups/InputPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

/// The complete address of the present server, which other users can enter to play on it, too; empty if none has been
/// chosen.
std::string chosenServer() {
  const auto server = online::GameServer();
  return server && server->CanBeProven() ? server->Text() : "";
}

}  // namespace

void ServerChoice::OnCreated() {
  Listen(ChangeButton->Clicked, [this] { ask(chosenServer()); });
}

void ServerChoice::OnEnabled() {
  // Without a server, the user can't do anything else in this window, so he is asked at once.
  if (chosenServer().empty() && GetScene().Service<OnlineDesk>().ChangeServer) ask("");
}

void ServerChoice::ask(const std::string& proposed) {
  const auto answer = engine::BoundTo(*this, [this](bool confirmed, const std::string& address) {
    if (!confirmed) return;
    if (!online::ChooseGameServer(address)) {
      const bool isCutOff = engine::ServerAddress::Parse(address).has_value();
      const auto* why = isCutOff ? "LKey_Online_AddressIsCutOff" : "LKey_Online_NotAnAddress";
      return PopUpWindowWithMessage::Instance().Show(Translate(why), {}, {},
                                                     engine::BoundTo(*this, [this, address] { ask(address); }));
    }
    if (const auto& change = GetScene().Service<OnlineDesk>().ChangeServer) change();
    // The window is opened anew, so that it listens to the events of the new server.
    auto& window = *GetNode().FindAbove<MainMenuWindowTemplate_core>();
    window.Navigator->RefreshCurrentlyOpenWindow(window, {});
  });
  InputPopUpWindow_core::Instance().Show(answer, {.DefaultInputValue = proposed,
                                                  .Message = Translate("LKey_Online_ServerHint"),
                                                  .Title = Translate("LKey_Online_ChooseServer")});
}

}  // namespace game
