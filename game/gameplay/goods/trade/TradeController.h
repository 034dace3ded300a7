#pragma once

#include <vector>

#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/windows/ITradeController.h"
#include "game/gameplay/goods/GoodToggle.h"
#include "game/gameplay/goods/GoodsGroup.h"
#include "game/gameplay/goods/trade/TradeOffer.h"
#include "game/gameplay/goods/trade/TradeWindowSextusDescription.h"

namespace game {

/// The window of the market. The player chooses a good, then whether he sells or buys it, and then how many.
class TradeController : public ITradeController {
public:
  enum class Context : int32_t { MERCATOR, QUINTUS, MINUS_DENARIUS, ADVENTUS_ARCADIUS, SEXTUS, FISH_MARKET };

  // Parts, which are set when the view is built.
  engine::Ref<TextWithIcon> Header;
  /// The text that tells the player what to do, or why he can't do something.
  engine::Ref<TextWithIcon> Instruction;
  /// A note about a special rule for this trade.
  engine::Ref<TextWithIcon> AdditionalDescription;
  engine::Ref<TradeWindowSextusDescription> SextusDescription;
  engine::Ref<engine::Node> MainContent;
  std::vector<engine::Ref<GoodToggle>> Goods;
  engine::Ref<engine::Node> FirstBrickFreeBadge;
  /// The row with the buttons for selling and buying. It is hidden once one of them is chosen.
  engine::Ref<engine::Node> Buttons;
  engine::Ref<CustomInteractabilityButton_core> SellButton;
  engine::Ref<CustomInteractabilityButton_core> BuyButton;
  /// The row in which the player sets the number of goods.
  engine::Ref<engine::Node> SellOrBuyContent;
  engine::Ref<CustomInteractabilityButton_core> MinusButton;
  engine::Ref<CustomInteractabilityButton_core> PlusButton;
  engine::Ref<GoodsGroup> TradedGoods;
  engine::Ref<GoodsGroup> TradedSalt;
  /// What is traded, and for how many coins.
  engine::Ref<TextWithIcon> TradeInfo;

  void SetupAsMercator() override { setup(Context::MERCATOR); }
  void SetupAsSextus() override { setup(Context::SEXTUS); }
  void SetupAsFishMarketAction() override { setup(Context::FISH_MARKET); }
  void SetupAsMinusDenarius() override;
  void SetupAsAdventusArcadius() override;
  void SetupAsQuintus() override { setup(Context::QUINTUS); }
  void SetPrevouslyTradedGoods(const std::vector<GoodType>& goods) override;

  void SetTradeState() override { choose(TradeActionType::NoType, 1); }
  void SetBuyState() override { choose(TradeActionType::Buy, 1); }
  void SetSellState() override { choose(TradeActionType::Sell, 1); }
  void ResetValues() override;
  void ChangeCurrentGood(GoodType good) override;

  GoodType CurrentSelectedGood() const override { return selectedGood; }
  int32_t CurrentGoodCount() const override { return goodCount; }
  int32_t CurrentSaltCount() const override { return saltCount; }
  TradeActionType TradeType() const override { return tradeType; }
  int32_t GetCurrentCost(int32_t additionalGood) const override;
  std::optional<GoodsArray> PlayerGoods() const override { return TradeOffer(GameOf(*this)).Goods(); }
  UnconfirmedChoice GetChoice() const override;
  void ChooseAgain(const UnconfirmedChoice& choice) override;

  void Open(bool animating) override;
  void RequestMinimising() override;
  /// Adjusts the window to phones and other screens. On phones, the title also tells how many trades are left with the
  /// tile Sextus, in place of a line of its own.
  void FitToScreen(bool isSmallScreen);
  void Refresh() override;
  void SelectDefaultSelectable() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void setup(Context newContext);
  /// Starts a trade in this direction with `goods` goods, or with as many as the player can trade.
  void choose(TradeActionType direction, int32_t goods);
  void tellCount();
  int32_t tradedCount() const { return goodCount + saltCount; }
  bool wasTraded(GoodType good) const;
  bool hasFixedCount() const;

  void onToggleClicked(GoodToggle& toggle);
  void onDirectionClicked(TradeActionType direction);
  void onMinusClicked();
  void onPlusClicked();
  engine::Routine restStick();
  engine::Routine selectWhenOpen();

  void explain(bool isPossible, TradeActionType direction, GoodType good);

  void show();
  void showHeader(const TradeOffer& offer);
  void showInstruction(const TradeOffer& offer);
  void showGoods(const TradeOffer& offer);
  void showTrade(const TradeOffer& offer);

  Context context = Context::MERCATOR;
  TradeActionType tradeType = TradeActionType::NoType;
  bool isSmall = false;
  GoodType selectedGood = GoodType::NONE;
  int32_t goodCount = 0;
  int32_t saltCount = 0;
  std::vector<GoodType> previouslyTradedGoods;
  /// The text that explains why the last click had no effect. Empty if the click had an effect.
  std::string warning;
  /// The pause after each step that the player makes with the stick. During the pause, the stick has no effect.
  engine::RoutineHandle stick;
};

void AddTradeWindow(engine::Node& screen);

}  // namespace game
