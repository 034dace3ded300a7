/*
 * Turns the asset name of a rulebook category into nodes under a parent. AddRulebookAsset tries
 * the possibilities from the most special to the most general: pieces built elsewhere, buttons,
 * maps, the table Rows, forum tiles, and finally a sprite with the asset's own name. Everything
 * from the maps on goes through addPicture, which sets the size. ShowsBoard recognises boards by
 * the same names, so that the hints about the rules can leave them out.
 */
#include "game/learning/rulebook/RulebookAssets.h"

#include <algorithm>
#include <vector>

#include "engine/graphics/Picture.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/EnumNames.h"
#include "game/learning/rulebook/RulebookPieces.h"
#include "game/learning/rulebook/RulebookWindow.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/shell/loading/GameDataManager_core.h"
#include "game/shell/menu/PageButtons.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float PictureHeight = 72;
constexpr float MapHeight = 300;

/// An asset of the rulebook that is shown as a row of pictures from the game.
struct Row {
  std::string_view Name;
  std::vector<std::string_view> Pictures;
};
// Names are compared as a whole, and an entry here wins over TilePrefix. The two Multi entries
// rely on that: they begin with the prefix, but stand for three tiles each.
const Row Rows[] = {
    // The screen.
    {"ic_playerspanel", {"ic_player"}},
    {"rulebook_top_menu", {"ic_player", "ic_laurel", "ic_loadgame", "ic_action_selectprovince", "ic_map"}},
    {"rulebook_prefab_playerspanel", {"ic_player"}},
    {"rulebook_prefab_personalpoints", {"ic_laurel"}},
    {"rulebook_prefab_log", {"ic_loadgame"}},
    {"rulebook_prefab_provinces", {"ic_action_selectprovince"}},
    {"rulebook_prefab_map", {"ic_map"}},
    {"rulebook_prefab_fishmarket", {"ic_action_fishmarket"}},
    {"rulebook_prefab_forumtilesbank", {"ic_forumtiles"}},
    {"rulebook_prefab_cardsbank", {"ic_action_buycard"}},
    {"rulebook_prefab_moreinfo", {"ic_info"}},
    {"rulebook_prefab_menu", {"ic_menu"}},
    // Goods and moves.
    {"ic_good_food_2", {"ic_good_food"}},
    {"rulebook_moves", {"ic_playerspanel_moves"}},
    // Gods.
    {"ic_venus_1", {"ic_venus"}},
    {"ic_venus_teamplay_1", {"ic_venus_teamplay"}},
    {"rulebook_prefab_minerva_mason", {"ic_minerva_mason"}},
    {"rulebook_prefab_minerva_farmer", {"ic_minerva_farmer"}},
    {"rulebook_prefab_minerva_smith", {"ic_minerva_smith"}},
    {"rulebook_prefab_minerva_vintner", {"ic_minerva_vintner"}},
    {"rulebook_prefab_minerva_weaver", {"ic_minerva_weaver"}},
    // Forum and fish market.
    {"rulebook_marketstand_blue", {"bg_fishmarket_material_blue"}},
    {"rulebook_marketstand_red", {"bg_fishmarket_material_red"}},
    {"rulebook_prefab_forumtile_Multi1", {"forum_ServiusMarcellus", "forum_CorneliusScipio", "forum_EmeritusScipio"}},
    {"rulebook_prefab_forumtile_Multi2", {"forum_ClaudiusPompeius", "forum_DonatusPompeius", "forum_LinusPompeius"}},
    // Modules.
    {"rulebook_1_show cards", {"ic_module_opponentscards"}},
    {"rulebook_2_live scoring", {"ic_laurel"}},
    {"rulebook_3_alternative start", {"ic_good_any"}},
    {"rulebook_4_forum", {"ic_forumtiles"}},
    {"rulebook_5_salt", {"ic_good_salt"}},
    {"rulebook_6_additional forum", {"ic_module_forumtiles_1"}},
    {"rulebook_7_teamplay", {"ic_module_teamplay"}},
    {"rulebook_8_venus deck", {"ic_module_venusdeck"}},
    {"rulebook_9_fishmarket", {"ic_good_fish"}},
    {"rulebook_10_alternative bank", {"ic_action_buycard"}},
    // Online games.
    {"rulebook_timelimit", {"ic_timer"}},
    {"rulebook_privategame", {"ic_lock"}},
    {"rulebook_maxnumber", {"ic_player_add"}},
    {"rulebook_livegame", {"ic_clock_synchronous"}},
};

// The underscore at the end matters: "rulebook_prefab_map" without it is an entry in Rows and
// shows an icon, not a map.
constexpr std::string_view MapPrefix = "rulebook_prefab_map_";
constexpr std::string_view TilePrefix = "rulebook_prefab_forumtile_";

void addPicture(engine::Node& row, SpritesManager::Sprite sprite, float height, float width) {
  // An unknown picture is left out, and the row stays without it.
  if (!sprite) return;
  auto& picture = look::AddPicture(row, "Picture", "White");
  picture.SetPicture(sprite);
  picture.SetTakesHits(false);
  const glm::vec2& native = sprite->Size;
  // A given width wins over the height, and the proportions are kept. A sprite of 200 x 100 with a
  // width of 300 becomes 300 x 150. Without a width and with a height of 72 it becomes 144 x 72.
  if (width > 0) height = width * native.y / native.x;
  look::SetSize(picture.GetNode(), height * native.x / native.y, height);
}

void addTutorialButton(engine::Node& row) {
  auto& button = look::AddButton(row, "Tutorial", "LKey_Tutorial", "ic_tutorial");
  // The window is looked up at the click and not while the row is built. The row is the button's
  // parent, so the reference to it can be used in the handler.
  button.Listen(button.Clicked, [&node = row] {
    auto* window = node.FindAbove<RulebookWindow>();
    // The same assets can be shown outside the rulebook, as in the window with the hints, and
    // there the button does nothing.
    if (!window) return;
    // Whoever is playing the tutorial returns to his page.
    if (GameDataManager_core::IsTutorialOpen()) return window->BackToPreviousWindow();
    window->Navigator->OnTutorialRequested();
  });
}

void addForumButton(engine::Node& row) {
  auto& button = look::AddButton(row, "Forum", "LKey_ForumTableau Category", "ic_forumtiles");
  button.Listen(button.Clicked, [&node = row] {
    if (auto* window = node.FindAbove<RulebookWindow>()) window->ShowForumTiles();
  });
}

}  // namespace

bool ShowsBoard(const RulebookCategory& category) {
  const std::string_view name = category.AssetName;
  // A name with "rules_" counts as a board only if there is a sprite for it, while the prefix of
  // the maps is enough by itself.
  return name.starts_with(MapPrefix) || (name.starts_with("rules_") && SpritesManager_core::FindSprite(name));
}

void AddRulebookAsset(engine::Node& parent, const RulebookCategory& category) {
  const std::string_view name = category.AssetName;
  // Has to come first: if it returns true, the asset is already added and nothing more may follow.
  if (AddRulebookPiece(parent, category)) return;
  if (name == "rulebook_prefab_tutorial_button") return addTutorialButton(parent);
  if (name == "rulebook_prefab_fb_button") return AddPageButtons(parent, {MakerPage::Community}, true);
  if (name == "rulebook_prefab_forum_button") return addForumButton(parent);

  engine::Node& row = look::AddRow(parent, "Asset", 16);
  // The larger of the two widths counts. If both are 0, addPicture goes by the height.
  const auto wide = static_cast<float>(std::max(category.AssetWidth, category.AssetPreferredWidth));
  if (name.starts_with(MapPrefix)) {
    const auto map = FromName<MapName>(name.substr(MapPrefix.size()));
    // A name that is no known map falls back to the value MapName{}.
    return addPicture(row, SpritesManager::GetSelectionPreviewSpriteForMap(map.value_or(MapName{})), MapHeight, wide);
  }
  const auto* known = std::ranges::find(Rows, name, &Row::Name);
  if (known == std::end(Rows) && name.starts_with(TilePrefix)) {
    std::string tile(name.substr(TilePrefix.size()));
    // The sprites are named without underscores: "rulebook_prefab_forumtile_Servius_Marcellus"
    // leads to "forum_ServiusMarcellus".
    std::erase(tile, '_');
    return addPicture(row, SpritesManager_core::GetSprite("forum_" + tile), PictureHeight, wide);
  }
  if (known == std::end(Rows)) {
    const auto sprite = SpritesManager_core::GetSprite(name);
    // Names that begin with "rule" are shown as large pictures with a height of 300, others such
    // as icons with 72.
    const bool isPainting = name.starts_with("rule");
    return addPicture(row, sprite, isPainting ? MapHeight : PictureHeight, wide);
  }
  for (const std::string_view picture : known->Pictures) {
    // The width applies to each picture and not to the row as a whole.
    addPicture(row, SpritesManager_core::GetSprite(picture), PictureHeight, wide);
  }
}

}  // namespace game
