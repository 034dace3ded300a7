/*
 * Opens the website from the credits window's button, after the base class has done its own
 * set-up.
 */
#include "game/shell/menu/CreditsWindow.h"

#include "engine/network/Links.h"
#include "game/services/PlatformVerifier.h"

namespace game {

void CreditsWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  Listen(WebsiteButton->Clicked, [] { engine::OpenLink(PlatformVerifier::GetDozezHomeURL()); });
}

}  // namespace game
