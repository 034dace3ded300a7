#include <fmt/format.h>
#include <gtest/gtest.h>

#include <random>

#include "engine/interface/ElementGroup.h"
#include "game/foundation/FreshSettings.h"
#include "game/gameplay/board/places/CityCost.h"
#include "game/gameplay/board/places/CityView.h"
#include "game/gameplay/board/provinces/ProvinceBonusToken.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/cards/slot/BankCardSlot.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/forum/fishmarket/PlayerCrest.h"
#include "game/gameplay/forum/tiles/AddForumTiles.h"
#include "game/gameplay/forum/tiles/ForumPanelViewController.h"
#include "game/gameplay/forum/tiles/TilesSwitch.h"
#include "game/gameplay/panels/hints/AddHintBar.h"
#include "game/gameplay/panels/hints/HintController.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/maps/BoardFile.h"
#include "tests/engine/interface/CanvasTest.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace {

using namespace game;

/// What is seen of a node and of everything below it: places, sizes and colours.
void describe(const engine::Node& node, const std::string& path, std::string& text) {
  const auto* graphic = node.Find<engine::Graphic>();
  const auto* group = node.Find<engine::ElementGroup>();
  if (!node.IsSwitchedOn() || (group && group->Alpha() < 0.01f)) return;
  const std::string name = fmt::format("{}/{}", path, node.Name);
  const auto& place = node.GetTransform();
  const auto write = [&](const auto&... values) {
    // The sum with 0 turns -0 into 0.
    ((text += fmt::format(" {:.1f}", std::round(10 * static_cast<double>(values)) / 10 + 0.0)), ...);
  };
  text += name;
  write(place.LocalPosition().x, place.LocalPosition().y, 10 * place.LocalScale().x, 10 * place.LocalScale().y,
        10 * place.LocalRotation().z, group ? 10 * group->Alpha() : 10);
  if (graphic && graphic->Alpha() >= 0.01f) {
    const auto& color = graphic->Color();
    write(10 * color.r, 10 * color.g, 10 * color.b, 10 * color.a);
  }
  text += "\n";
  for (const engine::Node* child : node.Children()) describe(*child, name, text);
}

/// Effects of the screen are begun again and again, interrupted by each other, and then ended in the usual way. Nothing
/// of them may be left.
struct Effects : engine::CanvasTest {
  static constexpr int Rounds = 40;
  using Step = std::function<void()>;

  const FreshSettings settings;
  std::mt19937 random{7};
  std::unique_ptr<GameModel> model;
  engine::Node* screen = nullptr;

  void openGame() {
    RulesDataContainer rules = PlainRules();
    rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
    model = GameOnBoard(NewGame(2, MapName::Italy, rules));
    RandomPlayer(1).PlayUntil(*model, [](const ReadableGame& game) {
      return game.Expects<SelectCardFromHandE>(-1) && game.GetCurrentPlayerId() == game.GetLastHumanPlayerId();
    });
    scene.Clear();
    scene.Service<engine::Screen>().SetSize({1280, 720});
    scene.AddRoot("Game", [this](engine::Node& node) {
      GameplayHelper::CreateGameplayHelper(*model, node.Add<ViewControllersManager>());
      screen = &AddGameScreen(node);
      AddHand(*screen);
      AddForumTiles(*screen);
      AddTilesSwitch(*screen);
      AddHintBar(*screen);
    });
  }

  void Play(const engine::Node& view, const std::vector<Step>& steps, const Step& end) {
    SCOPED_TRACE(view.Path());
    const auto lookAfterEnd = [&] {
      end();
      wait(8);
      std::string text;
      describe(view, "", text);
      return text;
    };
    const std::string fresh = lookAfterEnd();
    for (int round = 0; round < Rounds; ++round) {
      for (auto count = 1 + random() % 6; count > 0; --count) {
        steps[random() % steps.size()]();
        wait(0.05 * static_cast<double>(random() % 16));
      }
      ASSERT_EQ(lookAfterEnd(), fresh) << "round " << round;
    }
  }
  /// The calls of a function with true and with false.
  template <typename Function>
  static std::vector<Step> onAndOff(const Function& function) {
    return {[=] { function(true); }, [=] { function(false); }};
  }
  static std::vector<Step> join(std::initializer_list<std::vector<Step>> lists) {
    std::vector<Step> all;
    for (const auto& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
  }
  /// The pointer enters the node and leaves it, or it is hidden below the pointer.
  std::vector<Step> pointerAt(engine::Node& node) {
    return {[&node] {
              engine::Pointer pointer;
              for (auto* part : node.FindAll<engine::PointerEnterHandler>()) part->OnPointerEnter(pointer);
            },
            [&node] {
              engine::Pointer pointer;
              for (auto* part : node.FindAll<engine::PointerExitHandler>()) part->OnPointerExit(pointer);
            },
            [&node] {
              node.SetActive(false);
              node.SetActive(true);
            }};
  }
};

TEST_F(Effects, LeaveNoLights) {
  engine::Node& parent = canvas->GetNode();
  auto& city = parent.AddChild("City").Add<CityView>();
  FurnishPlace(city, {}, 80);
  const auto cityLights = join({onAndOff([&](bool on) { city.SetSelected(on); }),
                                onAndOff([&](bool on) { city.SetAsAvailableToSelect(on); }),
                                {[&] { city.CantBuildGlow(); }}});
  for (const bool isOffered : {false, true}) {
    Play(city.GetNode(), cityLights, [&] {
      city.SetSelected(false);
      city.SetAsAvailableToSelect(isOffered);
    });
  }

  auto& price = AddCityCost(parent);
  const CostData cost{.Coins = 3, .Goods = StorehouseSystem::GetCostArray({{GoodType::BRICK, 1}, {GoodType::WINE, 1}})};
  price.Show(cost, cost);
  price.SetMissing(GoodType::WINE);
  Play(price.GetNode(), {[&] { price.AnimateMissing(); }, [&] { price.SetMissing(GoodType::NONE); }},
       [&] { price.ResetMissing(); });

  auto& good = AddGoodCost(parent);
  good.Setup(GoodType::WINE, GoodType::WINE);
  good.SetMeans(CardPayment::Means::Missing);
  Play(good.GetNode(), {[&] { good.AnimateGlow(); }}, [] {});

  BoardProvince province;
  province.Name = "LATIVM";
  auto& token = AddProvinceBonusToken(parent, province);
  token.SetGoodAndCoins(GoodTypeWithQuantity(GoodType::WINE, 1), 2);
  Play(token.GetNode(),
       join({onAndOff([&](bool on) { token.SetGlowEnabled(on); }),
             onAndOff([&](bool on) { token.SetSelectionGlowEnabled(on); }),
             onAndOff([&](bool on) { token.ChangeBonusTokenWithAnim(on, {}); }),
             onAndOff([&](bool on) { token.Swap(on); })}),
       [&] {
         token.SetGlowEnabled(true);
         token.SetSelectionGlowEnabled(false);
         token.ChangeBonusTokenWithAnim(true, {});
       });

  openGame();
  auto& tiles = *scene.Find<ForumPanelViewController>(engine::Search::All);
  auto& button = *scene.Find<TilesSwitch>(engine::Search::All);
  const auto tileLights =
      join({onAndOff([&](bool on) { tiles.SetParticlesVisible(on); }), {[&] { tiles.PlayConfirmParticles(); }}});
  for (const bool isOn : {false, true}) {
    Play(button.GetNode(), tileLights, [&] { tiles.SetParticlesVisible(isOn); });
  }

  auto& hints = *scene.Find<HintController>(engine::Search::All);
  Play(hints.GetNode(),
       {[&] { hints.Show(); }, [&] { hints.ShowOrPulse(); }, [&] { hints.ShowWarning("No!"); },
        [&] { hints.HideWarning(); }, [&] { hints.Hide(); }},
       [&] {
         hints.Setup("Choose.", "");
         hints.HideWarning();
         hints.Show();
       });
}

TEST_F(Effects, LeaveNothingLargerOrSmaller) {
  engine::Node& parent = canvas->GetNode();
  auto& city = parent.AddChild("City").Add<CityView>();
  FurnishPlace(city, {}, 80);
  city.SetAsAvailableToSelect(true);
  const auto pointer = pointerAt(city.GetNode());
  for (const auto& last : {pointer[0], pointer[1]}) {
    Play(city.GetNode(), join({pointer, {[&] { city.PulseCity(); }}}), last);
  }

  auto& crest = AddPlayerCrest(parent);
  crest.Setup(PlayerColor::Red, false);
  Play(crest.GetNode(), {[&] { crest.StartScaleAnimation(); }, [&] { crest.StopScaleAnimation(); }},
       [&] { crest.StopScaleAnimation(); });

  auto& slot = AddBankCardSlot(parent, true);
  const auto slotSizes = join({pointerAt(slot.GetNode()), onAndOff([&](bool on) { slot.SetCardSelected(on); })});
  Play(slot.GetNode(), slotSizes, [&] {
    slot.SetCardSelected(false);
    slotSizes[1]();
  });

  openGame();
  auto& tile = AddForumTile(*screen);
  tile.Setup(ForumTile{ForumTileType::Quintus, ForumTilePlayability::Citizen, PersonalityType::NoType});
  const auto tileSizes = join({pointerAt(tile.GetNode()), onAndOff([&](bool on) { tile.SetSelected(on); })});
  for (const bool isSelected : {false, true}) {
    Play(tile.GetNode(), tileSizes, [&] {
      tile.SetSelected(isSelected);
      tileSizes[1]();
    });
  }
}

TEST_F(Effects, LetEverythingThatFliesArrive) {
  openGame();
  auto& hand = *scene.Find<PlayersCardsPanel>();
  const int32_t player = model->GetCurrentPlayerId();
  hand.SetupCardsForPlayer(player, {.Animating = false});
  const auto cards = model->GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(player);
  std::vector<Step> steps{[&] { hand.ShowPanel(); },
                          [&] { hand.HidePanel(); },
                          [&] { hand.SetupCardsForPlayer(player); },
                          [&] { hand.SetupCardsForPlayer(1 - player); },
                          [&] { hand.ShowDiscardedCardsOneTime(player); },
                          [&] { hand.AnimateDiscardedCardsToCenter(); },
                          [&] { hand.ReturnSelectedCardCardIfNeeded(); },
                          [&] { hand.PlayAICard(cards.front(), PersonalityType::NoType); },
                          [&] { hand.BuyAICard(cards); }};
  for (auto* stack : hand.GetNode().FindAllBelow<CardContainer>()) {
    steps.push_back([stack] { stack->SlideOut(true); });
    steps.push_back([stack] { stack->SlideOut(false); });
    steps.push_back([stack] { stack->ShowHint("This one", glm::vec3(0)); });
  }
  for (const bool isRaised : {true, false}) {
    Play(*screen, steps, [&] {
      for (auto* stack : hand.GetNode().FindAllBelow<CardContainer>(engine::Search::All)) {
        stack->SlideOut(false);
        stack->HideHint();
      }
      hand.SetupCardsForPlayer(player);
      if (isRaised) {
        hand.ShowPanel();
      } else {
        hand.HidePanel();
      }
    });
  }
}

}  // namespace
