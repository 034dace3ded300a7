/*
 * Turns CurrentHintContent into a header and a list of rule titles, looks these up in the rulebook
 * and shows copies of the sections found. The table Pages supplies the titles for fixed topics,
 * while the page about the map derives them from the map of the running game. Before they are
 * shown, the copies lose the rule of the other fish market and the board pictures without a text.
 * AddHintRulesWindow builds the window and has to set its references before Refresh is called.
 */
#include "game/learning/rulebook/HintRulesWindowController.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/learning/rulebook/AddRulebook.h"
#include "game/learning/rulebook/RulebookAssets.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/texts/FillText.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/input/SelectableScroll.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 HintRulesWindowSize{1000, 820};
constexpr float Spacing = 16;

struct Page {
  HintContent Content;
  std::string_view Header;
  /// The titles of the rules that are shown.
  std::vector<std::string_view> Rules;
};
// The titles are keys that have to match those in the rulebook, because Refresh skips a rule that
// it can't find. HintContent::Map has no entry, since its title depends on the game.
const Page Pages[] = {
    {HintContent::Salt, "LKey_Salt", {"LKey_Salt Subcategory"}},
    {HintContent::ForumTiles,
     "LKey_ForumTableau Category",
     {"LKey_ForumTiles Acquistion Subcategory", "LKey_ForumTiles Playing Subcategory"}},
    {HintContent::FishMarketCaostal,
     "LKey_Module_FishMarket",
     {"LKey_Fishmarket Phase Subcategory", "LKey_Fishmarket Prefect Subcategory"}},
    {HintContent::FishMarketMountainside,
     "LKey_Module_FishMarket",
     {"LKey_Fishmarket Phase Subcategory", "LKey_Fishmarket Prefect Subcategory"}},
    {HintContent::TeamPlay,
     "LKey_Team Play Category",
     {"LKey_Gameplay Subcategory", "LKey_Team Play Setup Subcategory"}},
    {HintContent::VenusSolo,
     "LKey_Venus Individual Mode Paragraph",
     {"LKey_Venus Individual Mode Paragraph", "LKey_Module_VenusDeck"}},
};

/// The title of the rule that is left out, because it is about the kind of fish market that this game doesn't have.
std::string_view ruleOfOtherMarket(HintContent content) {
  if (content == HintContent::FishMarketCaostal) return "LKey_Module_Mountainside";
  if (content == HintContent::FishMarketMountainside) return "LKey_Module_Caostal";
  return {};
}

/// Removes the maps of a rule, because the board is seen behind the window. A map with a text is kept: the text refers
/// to it.
void leaveOutBoards(RulebookCategory& rule) {
  if (ShowsBoard(rule) && rule.DescriptionLocalizationKey.empty()) rule.AssetName.clear();
  // The children are treated first, so that a child which has lost its own picture and all its
  // children counts as empty below and is removed too.
  for (RulebookCategory& child : rule.Subcategories) leaveOutBoards(child);
  std::erase_if(rule.Subcategories, [](const RulebookCategory& child) {
    return child.TitleLocalizationKey.empty() && child.DescriptionLocalizationKey.empty() && child.AssetName.empty() &&
           child.CategoryReferences.empty() && child.Subcategories.empty();
  });
}

}  // namespace

void HintRulesWindowController::Refresh() {
  std::string header;
  std::vector<std::string> titles;
  const auto* page = std::ranges::find(Pages, CurrentHintContent, &Page::Content);
  if (page != std::end(Pages)) {
    header = Translate(page->Header);
    titles.assign(page->Rules.begin(), page->Rules.end());
  } else if (const auto& model = GameOf(*this); CurrentHintContent == HintContent::Map) {
    header = Translate("LKey_NewMapRules", {LocalizationHelper::GetLocalizedMapName(model.MapName())});
    // The key contains the name of the map's enum value, and the rulebook is searched for a
    // section with that title.
    titles = {fmt::format("LKey_MapName_{}", NameOf(model.MapName()))};
  }
  if (!titles.empty()) ViewSpecificRuleLocalizationKey = titles.front();
  HeaderText->SetText(header);
  SkipText->SetText(Translate("LKey_DoNotShowThisWindowAgain", {header}));

  // An empty list of chapters means that the book hasn't been read yet. Later pages use the stored
  // one.
  if (book.Subcategories.empty()) book = ReadRulebook();
  std::vector<RulebookCategory> rules;
  for (const auto& title : titles) {
    // A title may belong to a section or to a whole category, so both are tried before the rule is
    // skipped.
    const auto* rule = book.FindSection(title);
    if (!rule) rule = book.GetCategoryWithTitleKey(title);
    if (!rule) continue;
    // This is a copy, so what is removed below stays in the stored book for later pages.
    rules.push_back(*rule);
    std::erase_if(rules.back().Subcategories, [&](const RulebookCategory& child) {
      // For pages that aren't about a fish market, ruleOfOtherMarket returns an empty title.
      // Without the first check, every child without a title would match it and be lost.
      return !child.TitleLocalizationKey.empty() && child.TitleLocalizationKey == ruleOfOtherMarket(CurrentHintContent);
    });
    leaveOutBoards(rules.back());
  }
  // The title is already shown in the header of the window.
  if (rules.size() == 1) rules.front().TitleLocalizationKey.clear();
  // A single rule, as for salt, arrives here without its title. The two rules about forum tiles
  // keep theirs, because the header doesn't tell them apart.
  Rules.Show(rules, [](RulebookSubcategory& view, const RulebookCategory& rule) {
    view.Setup(rule, ScreenSizeType::Regular);
  });
  // Each page starts with the toggle off, so a choice made for one page isn't carried over to the
  // next.
  SkipToggle->SetOnQuietly(false);
  ScrollRect->SetNormalizedPosition(engine::Vertical, 1);
}

void HintRulesWindowController::OnViewOpened() {
  ViewController::OnViewOpened();
  // The window can be opened without a Refresh just before, as ShowHintRuleState does for a page
  // that is already set, so it scrolls to the top here as well.
  ScrollRect->SetNormalizedPosition(engine::Vertical, 1);
}

void AddHintRulesWindow(engine::Node& screen) {
  GameWindow window(screen, "HintRules", "", HintRulesWindowSize);
  auto& hints = window.View.GetNode().Add<HintRulesWindowController>();
  // A starting value that Refresh replaces with the first title of the page, if there is one.
  hints.ViewSpecificRuleLocalizationKey = "LKey_Modules Category";
  hints.HeaderText = *window.Title;
  engine::Node& column = look::AddColumn(*window.Content, "Column", Spacing);
  engine::Node& page = look::AddScrolledPage(column, "Rules");
  page.Find<engine::VerticalGroup>()->SetSpacing(24);
  page.Find<SelectableScroll>()->ScrollsAlways = true;
  hints.ScrollRect = *page.Parent()->Parent()->Find<engine::ScrollView>();
  hints.Rules = engine::ItemList<RulebookSubcategory>(page, BuildRulebookSubcategory);
  engine::Node& footer = look::AddRow(column, "Footer", 32);
  auto& skip = look::AddToggle(footer, "Skip", "");
  look::Stretch(skip.GetNode(), engine::Horizontal);
  // Moves the box before the text of the toggle.
  skip.GetNode().FindChild("Row")->FindChild("Box")->SetFirst();
  hints.SkipToggle = skip;
  hints.SkipText = skip.GetNode().FindBelow<TextWithIcon_Core>(engine::Search::All);
  // The height is that of the rules, the gap and the footer: rules of 500 give 500 + 16 +
  // ControlHeight. The function is kept by the window and runs after this one has returned, so it
  // holds its own reference to the page.
  window.FitHeight([rules = engine::Ref(page)](const glm::vec2&) {
    return engine::Rectangle::Of(*rules).Height() + Spacing + look::ControlHeight;
  });
  hints.DefaultSelectable = *AddContinueButton(footer).GetNode().Find<SelectableComponentUI>();
}

}  // namespace game
