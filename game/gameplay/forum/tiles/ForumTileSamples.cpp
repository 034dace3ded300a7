#include <algorithm>

#include "engine/interface/GridGroup.h"
#include "engine/interface/Layout.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/forum/TileSamples.h"
#include "game/gameplay/forum/tiles/AddForumTiles.h"
#include "game/gameplay/forum/tiles/ForumBankController.h"
#include "game/gameplay/forum/tiles/ForumPanelViewController.h"
#include "game/gameplay/forum/tiles/ForumPileWindows.h"
#include "game/gameplay/forum/tiles/ForumTileTooltipTrigger.h"
#include "game/gameplay/forum/tiles/SelectStartingForumTilesController.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

constexpr std::string_view View = "Game/Forum";

int64_t rules(bool teamPlay = false) {
  return RulesWith([teamPlay](auto& rules) {
    rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
    rules.ruleVariantExtraForumTiles = RuleVariantExtraForumTiles::Enabled;
    rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
    if (teamPlay) rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  });
}

void giveTiles(ReadableGame& model) {
  using enum ForumTileType;
  GiveForumTiles(model, {Julius, Quintus, Victoria, Spurius, AulusArcadius, Mamercus});
}

/// Gives the first player tiles that make houses cheaper, and all goods for houses except for bricks.
void giveTilesForHouses(ReadableGame& model) {
  using enum ForumTileType;
  GiveForumTiles(model, {Mamercus, Mamilius, Marcus});
  auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = model.GetStorehouseEntityWithPlayerID(0);
  for (const auto& good : storehouses.GetGoodsAsList(storehouse)) storehouses.RemoveGoods(storehouse, good);
  for (const auto good : {GoodType::FOOD, GoodType::TOOL, GoodType::WINE, GoodType::CLOTH}) {
    storehouses.AddGoods(storehouse, {good, 1});
  }
  model.World().Set(model.GetPlayerEntityWithID(0), Coins{5});
}

bool isNextToSalt(const ReadableGame& model) {
  return std::ranges::any_of(model.GetBetterList<BuildHousesE>(model.GetExpected(0)), [&](const auto& offer) {
    return model.GetSystem<CitiesSystem>().GetProductionGood(offer.LegalPlace).GoodType == GoodType::SALT;
  });
}

void addAllTiles(engine::Node& screen) {
  engine::Node& grid = look::AddLayer(screen, "Tiles");
  auto& group = grid.Add<engine::GridGroup>();
  group.SetCellSize(ForumTileSize);
  group.SetSpacing(glm::vec2(10));
  const auto& forum = *GameOf(screen).ForumTilesSystem();
  for (const auto kind : {ForumTilePlayability::Patrician, ForumTilePlayability::Citizen}) {
    for (const ForumTileType type : forum.GetAllForumTileTypesOfPlayabilityType(kind)) {
      AddForumTile(grid).Setup(forum.GetForumTileEntityWithType(type));
    }
  }
  AddForumTile(grid).SetupAsUnrevealed();
}

}  // namespace

void AddForumTileSamples(Samples& samples) {
  const auto card = engine::ComponentTypes::Of<SelectCardFromHandE>();
  samples.AddView("Game/Forum tiles", addAllTiles);
  samples.Add("Game/Forum tiles", "All of them", {.Expects = card, .Rules = rules()});

  samples.AddView(std::string(View), AddForumTiles);
  samples.Add(View, "The first tile",
              {.Expects = engine::ComponentTypes::Of<SelectForumTileTypeFromListE>(), .Rules = rules()},
              [](engine::Node& view) {
                const auto& model = GameOf(view);
                std::vector<ForumTileType> types;
                for (const auto& offer : model.GetBetterList<SelectForumTileTypeFromListE>(model.GetExpected(0))) {
                  types.push_back(offer.ForumTileType);
                }
                auto& window = *view.FindBelow<SelectStartingForumTilesController>(engine::Search::All);
                window.SetupSelectableForumTiles(types);
                window.Open(false);
                window.Slots.front()->OnForumTileClicked(*window.Slots.front());
              });
  const auto open = [](engine::Node& view) {
    const auto& model = GameOf(view);
    auto& bank = *view.FindBelow<ForumBankController>(engine::Search::All);
    bank.SetDiscardedCardsCount(model.GetComponentData<DiscardedCardsCount>(model.GetExpected(0)).Value);
    bank.RefreshPickableTiles(model.GetComponentData<SelectForumTileFromBankE>(model.GetExpected(0)).MaxPermittedIndex);
    bank.Refresh();
    bank.Open(false);
    bank.Slots.front()->Tile->OnForumTileClicked(*bank.Slots.front()->Tile);
  };
  const auto take = engine::ComponentTypes::Of<SelectForumTileFromBankE>();
  samples.Add(View, "A tile is taken", {.Expects = take, .Rules = rules()}, open);
  samples.Add(View, "Partners share their cards", {.Expects = take, .Seats = 4, .Rules = rules(true)}, open);
  const auto isHiding = [](const ReadableGame& model) {
    return model.ForumTilesSystem()->GetRevealedForumTiles(false).size() <
           model.ForumTilesSystem()->GetRevealedForumTiles(true).size();
  };
  samples.Add(View, "A tile is still hidden",
              {.Expects = engine::ComponentTypes::Of<ConfirmEndTurnE>(), .When = isHiding, .Rules = rules()},
              [](engine::Node& view) {
                auto& bank = *view.FindBelow<ForumBankController>(engine::Search::All);
                bank.Refresh();
                bank.Open(false);
              });
  samples.Add(View, "The player's tiles", {.Expects = card, .Round = 14, .Rules = rules()}, [](engine::Node& view) {
    auto& panel = *view.FindBelow<ForumPanelViewController>(engine::Search::All);
    panel.Refresh();
    panel.SwitchTilesView(true);
    panel.SelectTile(GameOf(view).ForumTilesSystem()->GetPlayerForumTiles(0).front());
  });
  samples.Add("Scenes/Gameplay", "A forum tile is taken", {.Expects = take, .Rules = rules()});
  samples.Add("Scenes/Gameplay", "Builds with the help of forum tiles",
              {.Expects = engine::ComponentTypes::Of<BuildHousesE>(),
               .Round = 3,
               .When = isNextToSalt,
               .Rules = rules(),
               .Change = giveTilesForHouses});
  samples.Add("Scenes/Gameplay", "The first forum tile",
              {.Expects = engine::ComponentTypes::Of<SelectForumTileTypeFromListE>(), .Rules = rules()});
  samples.Add("Scenes/Gameplay", "A forum tile is looked at",
              {.Expects = card, .Round = 14, .Rules = rules(), .Seed = 4, .Change = giveTiles},
              [](engine::Node& scene) {
                auto& panel = *scene.FindBelow<ForumPanelViewController>(engine::Search::All);
                panel.Refresh();
                panel.SwitchTilesView(true);
                panel.SelectTile(panel.TilesThatCanBeUsed[0].ForumEntity());
              });
  samples.Add(View, "A tile explains itself", {.Expects = card, .Round = 14, .Rules = rules(), .Change = giveTiles},
              [](engine::Node& view) {
                auto& panel = *view.FindBelow<ForumPanelViewController>(engine::Search::All);
                panel.Refresh();
                panel.SwitchTilesView(true);
                view.GetScene().Service<engine::Layout>().UpdateNow();
                panel.PatriciusTiles[0].Tooltip->Show();
              });
  samples.Add(View, "The draw pile", {.Expects = card, .Round = 2, .Rules = rules()}, [](engine::Node& view) {
    auto& pile = *view.FindBelow<ForumDrawpileViewController>(engine::Search::All);
    pile.Open(false);
    pile.SetForumTileInformationWindow(*pile.Groups.front().Tiles.Shown().front());
  });
}

}  // namespace game
