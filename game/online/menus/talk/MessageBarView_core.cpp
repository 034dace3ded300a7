#include "game/online/menus/talk/MessageBarView_core.h"

#include "game/catalogue/SpritesManager.h"

namespace game {

void MessageBarView_core::Setup(const MessageBar& bar) {
  if (bar.Title.empty() && bar.Message.empty()) return;
  content = bar;
  setupView();
}

void MessageBarView_core::setupView() {
  TitleText->SetPlainText(content.Title);
  TitleText->GetNode().SetActive(!content.Title.empty());
  MessageText->SetText(content.Message);
  MessageText->GetNode().SetActive(!content.Message.empty());
  OnlineIcon->GetNode().SetActive(content.IsOnline.has_value());
  OnlineIcon->SetPicture(SpritesManager::GetSpriteForPlayerOnlineStatus(content.IsOnline.value_or(false)));
  show(MainIcon, content.Icon);
}

void MessageBarView_core::show(const engine::Ref<engine::PictureView>& view, const MessageBar::Sign& sign) {
  view->GetNode().SetActive(sign.Picture != nullptr);
  if (!sign.Picture) return;
  view->SetPicture(sign.Picture);
  view->SetColor(sign.Color);
}

}  // namespace game
