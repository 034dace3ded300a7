#include "game/shell/promotions/MainMenuSeeOurOtherGames.h"

#include <algorithm>

#include "game/services/web/CrosspromotionManager_core.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/promotions/PromotionalListElement.h"

namespace game {

void MainMenuSeeOurOtherGames::OnCreated() {
  Listen(SeeOurOtherGamesButton->Clicked, [this] {
    MainWindow->RememberSelection(*SeeOurOtherGamesButton);
    MainWindow->SwitchToWindow(CrosspromotionWindow.Get());
  });
}

void MainMenuSeeOurOtherGames::OnEnabled() {
  ListenWhileEnabled(CrosspromotionManager_core::Instance().OnCrosspromotionInfoDownloaded,
                     [this](const PromotionInfoList&) { refresh(); });
  refresh();
}

void MainMenuSeeOurOtherGames::refresh() {
  auto& manager = CrosspromotionManager_core::Instance();
  const auto games = manager.GetCurrentPromotionInfo().PromotionsList;
  const bool isFromServer = manager.DataSource() == CrossPromotionDataSource::REMOTE;
  SeeOurOtherGamesButton->GetNode().SetActive(isFromServer && !games.empty());
  auto news = CrossPromoType::Regular;
  for (const auto& game : games) {
    if (game.CrossPromoType != CrossPromoType::Soon) news = std::max(news, game.CrossPromoType);
  }
  ShowPromotionSign(*SpecialPromoLocalization, news);
}

}  // namespace game
