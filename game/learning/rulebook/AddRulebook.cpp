/*
 * Builds the node trees of three windows: the rulebook with its index and page, the cards and the
 * forum tiles. The functions create nodes and store references to them in the window components,
 * which fill them with content later. Repeated parts such as tabs, links, sections and paragraphs
 * are not built here directly: each ItemList gets a builder function for its items. Chapters,
 * sections and paragraphs share addParts, so they have the same structure and differ in heading
 * and spacing. The whole is registered as one template by AddRulebook.
 */
#include "game/learning/rulebook/AddRulebook.h"

#include "engine/interface/ElementGroup.h"
#include "engine/interface/FlowGroup.h"
#include "engine/interface/GridGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "engine/scene/Templates.h"
#include "game/learning/rulebook/RulebookBridge.h"
#include "game/learning/rulebook/RulebookCardsWindow.h"
#include "game/learning/rulebook/RulebookForumWindow.h"
#include "game/learning/rulebook/RulebookWindow.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/input/SelectableScroll.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/FadingEdges.h"
#include "game/windows/look/Tabs.h"

namespace game {

using engine::Horizontal;
using engine::Node;
using engine::Vertical;

namespace {

constexpr glm::vec2 WindowSize{1640, 1000};
constexpr float IndexWidth = 400;
constexpr float ChapterTabHeight = 60;
constexpr float SectionTabHeight = 48;
constexpr float SectionGap = 3;
constexpr glm::vec2 LinkSize{330, 54};
constexpr float SectionHeadingSize = 32;
constexpr float DescriptionHeight = 150;
constexpr float CardDescriptionHeight = 80;
constexpr float GodDescriptionHeight = 56;

/// Hangs a node at the upper edge of its parent and makes it a button with a text on the left. Returns the text.
engine::Label& addTab(Node& node, float height, float indent, engine::Button& button) {
  // Both anchors lie on the parent's upper edge and the pivot is at the top, so the node is as
  // wide as its parent and reaches down by its height.
  auto& place = engine::Rectangle::Of(node);
  place.SetAnchors({0, 1}, {1, 1});
  place.SetPivot({0.5f, 1});
  place.SetSizeDelta({0, height});
  place.SetAnchoredPosition({0, 0});
  node.Add<PlaySoundOnClick>();
  look::MakeSelectable(button);
  auto& text = look::AddText(node, "Title", "", look::SmallTextSize);
  text.GetRectangle().Stretch({indent, 0, 10, 0});
  // The text lies over the button, so it must not catch the clicks that are meant for the button.
  text.SetTakesHits(false);
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  look::FitText(text);
  return text;
}

/// Adds an arrow before the text of a tab, and a line below it.
Node& addMark(Node& tab) {
  constexpr float ArrowSize = 16;
  Node& mark = look::AddLayer(tab, "Mark");
  auto& arrow = look::AddPicture(mark, "Arrow", "ic_next");
  arrow.SetTakesHits(false);
  arrow.GetRectangle().SetAnchors({0, 0.5f}, {0, 0.5f});
  arrow.GetRectangle().SetSizeDelta(glm::vec2(ArrowSize));
  arrow.GetRectangle().SetAnchoredPosition({16, 0});
  auto& line = look::AddSurface(mark, "Line", look::Terracotta);
  line.SetTakesHits(false);
  line.GetRectangle().SetAnchors({0, 0}, {1, 0});
  line.GetRectangle().SetSizeDelta({0, 3});
  // 1.5 is half of the line's height of 3. With a centred pivot the line covers 0 to 3 above the
  // tab's lower edge.
  line.GetRectangle().SetAnchoredPosition({0, 1.5f});
  return mark;
}

void buildSubcategoryTab(Node& node) {
  auto& tab = node.Add<RulebookSubcategoryTab>();
  // Added before the title and the mark, so that it is drawn behind them.
  tab.Background = look::AddSurface(node, "Background", look::Ink);
  tab.Button = node.Add<engine::Button>();
  // The indent of 30 keeps the title clear of the arrow from addMark. That arrow is 16 wide and
  // placed at 16, so with a centred pivot it ends at 24.
  tab.Title = addTab(node, SectionTabHeight, 30, *tab.Button);
  tab.Mark = addMark(node);
  node.Add<engine::ElementGroup>();
  node.Add<FoldableMenuElement>().AnimateCanvasAlpha = true;
}

void buildLink(Node& node) {
  engine::Rectangle::Of(node);
  auto& link = node.Add<RulebookLink>();
  auto& button = node.Add<CustomInteractabilityButton_core>();
  look::FurnishButton(button, "", "ic_next");
  link.Button = button;
  auto& text = look::AddCaption(node);
  look::FitText(text);
  link.LinkText = text;
}

// Builds the common parts from top to bottom: heading, content, cards and links. The content has
// one row for assets above the text, and a second row with a column for assets to the left of the
// description. The texts stay empty here and the containers have no assets yet. A section can be
// passed too, because it is also a paragraph.
void addParts(Node& node, RulebookParagraph& paragraph, float headingSize, const glm::vec4& headingColor) {
  auto& title = look::AddText(node, "Title", "", headingSize);
  title.Restyle([](engine::TextStyle& style) {
    style.Alignment = engine::TextAlignment::MiddleLeft;
    style.Bold = true;
  });
  title.SetColor(headingColor);
  paragraph.TitleText = title;

  Node& content = look::AddColumn(node, "Content", 10);
  paragraph.ContentBlock = content;
  paragraph.TopAssetContainer = look::AddRow(content, "Above");
  Node& row = look::AddRow(content, "Text", 24);
  Node& beside = look::AddColumn(row, "Beside");
  beside.Add<engine::LayoutElement>().Set(Horizontal, {-1, -1, 0});
  paragraph.LeftAssetContainer = beside;
  auto& text = look::AddText(row, "Description");
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  // The description takes the width that the assets beside it leave free.
  look::Stretch(text.GetNode(), Horizontal);
  paragraph.Description = text;

  paragraph.CardsButtonContent = look::AddRow(node, "Cards");
  Node& links = look::AddBox(node, "Links").GetNode();
  auto& grid = links.Add<engine::GridGroup>();
  grid.SetCellSize(LinkSize);
  grid.SetSpacing(glm::vec2(14));
  paragraph.LinksBlock = links;
  // The list gets the function that builds a link, so that it can make as many as a paragraph
  // needs.
  paragraph.Links = engine::ItemList<RulebookLink>(links, buildLink);
}

void buildCategoryTab(Node& node) {
  look::SetSize(node, -1, ChapterTabHeight);
  auto& tab = node.Add<RulebookCategoryTab>();
  auto& menu = node.Add<FoldableMenu>();
  // The menu's content is the tab itself, so header and sections lie in the same node.
  menu.Content = node;
  tab.FoldableMenu = menu;
  // The sections fold behind the header, so they have to stand before it.
  tab.SubcategoryTabs = engine::ItemList<RulebookSubcategoryTab>(look::AddLayer(node, "Sections"), buildSubcategoryTab);
  Node& header = node.AddChild("Header");
  header.Add<engine::PictureView>().SetPicture("button");
  menu.Header = header;
  menu.Button = header.Add<CustomInteractabilityButton_core>();
  // Menu and tab share one button: the menu folds by it, and the tab knows it as its header.
  tab.Header = *menu.Button;
  auto& title = addTab(header, ChapterTabHeight, 16, *menu.Button);
  title.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  tab.Title = title;
  tab.Line = look::AddTabLine(header);
  // The top spacing is 60 + 3 = 63, which keeps the first section clear of the header. With
  // sections of 48 and a gap of 3, the second one starts at 63 + 48 + 3 = 114.
  menu.SetSpacing({.Top = ChapterTabHeight + SectionGap, .Between = SectionGap, .Bottom = 0});
}

void buildParagraph(Node& node) {
  look::MakeColumn(node, 12);
  addParts(node, node.Add<RulebookParagraph>(), look::TextSize, look::Ink);
}

void buildChapter(Node& node) {
  look::MakeColumn(node, 12);
  addParts(node, node.Add<RulebookParagraph>(), look::TitleSize, look::Terracotta);
}

void addIndex(Node& row, RulebookWindow& window) {
  Node& index = look::AddScrolledPage(row, "Index");
  // AddScrolledPage returns the inner node that holds the content. The scroll view with its
  // components is two levels above it, so this line depends on how that function nests its nodes.
  Node& view = *index.Parent()->Parent();
  look::SetSize(view, IndexWidth, -1);
  index.Find<engine::VerticalGroup>()->SetSpacing(6);
  index.Add<engine::SameTextSize>();
  window.IndexScrollEnsureVisible = *view.Find<ScrollRectEnsureVisible>();
  window.CategoryTabs = engine::ItemList<RulebookCategoryTab>(index, buildCategoryTab);
}

void addPage(Node& row, RulebookWindow& window) {
  Node& page = look::AddScrolledPage(row, "Page");
  Node& view = *page.Parent()->Parent();
  // The page gets the width that the index leaves: at most 1640 - 400 - 40 = 1200, with 40 as the
  // gap of the row.
  look::Stretch(view, Horizontal);
  page.Find<engine::VerticalGroup>()->SetSpacing(28);
  page.Find<SelectableScroll>()->ScrollsAlways = true;
  window.ScrollRect = *view.Find<engine::ScrollView>();
  window.ContentScrollEnsureVisible = *view.Find<ScrollRectEnsureVisible>();
  // Keeps an element that is scrolled into view out of the faded edge of the page.
  window.ContentScrollEnsureVisible->Offset = look::FadeDepth;
  // The page has a single chapter heading that is built at once, while the sections below it come
  // from a list.
  window.Chapter = page.AddChild("Chapter", buildChapter).Find<RulebookParagraph>();
  Node& sections = look::AddColumn(page, "Sections", 28);
  window.Subcategories = engine::ItemList<RulebookSubcategory>(sections, BuildRulebookSubcategory);
  window.Page = page;
  // Added after the sections, so the buttons for turning to another chapter stand at the end of
  // the page and scroll with it.
  Node& buttons = look::AddRow(page, "Chapters", 20);
  buttons.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  window.PreviousCategoryButton = look::AddIconButton(buttons, "Previous", "ic_back");
  window.NextCategoryButton = look::AddIconButton(buttons, "Next", "ic_next");
  AddGamepadSign(window.PreviousCategoryButton->GetNode(), "XboxOne_LB", {0.5f, 1});
  AddGamepadSign(window.NextCategoryButton->GetNode(), "XboxOne_RB", {0.5f, 1});
}

RulebookWindow& addRulebookWindow(Node& menu) {
  MenuWindow frame(menu, "Rulebook", "LKey_Menu_Rulebook", WindowSize.x, WindowSize.y);
  // The component belongs to the window's node, so the returned reference stays valid after the
  // local frame is gone.
  auto& window = frame.Become<RulebookWindow>();
  Node& row = look::AddRow(frame.Body, "Book", 40);
  look::SetLargestSize(row, -1, 2000);
  row.Find<engine::HorizontalGroup>()->SetSpreads(Vertical, true);
  addIndex(row, window);
  addPage(row, window);
  window.Bridge = row.Add<RulebookBridge>();
  return window;
}

// The height is fixed and the text is fitted into it, so a long description doesn't move the rest
// of the window. The key may be left out for a text that is set later.
TextWithIcon_Core& addDescription(Node& column, std::string name, float height, std::string_view key = {}) {
  auto& text = look::AddText(column, std::move(name), key);
  look::SetSize(text.GetNode(), -1, height);
  look::FitText(text);
  return text;
}

RulebookCardsWindow& addCardsWindow(Node& menu) {
  MenuWindow frame(menu, "RulebookCards", "LKey_Personality Cards Category", WindowSize.x, WindowSize.y);
  auto& window = frame.Become<RulebookCardsWindow>();
  Node& cards = look::AddLayer(look::AddScrolledPage(frame.Body, "Page"), "Cards");
  cards.Add<engine::FlowGroup>().SetSpacing(glm::vec2(12));
  window.CardsContainer = cards;
  window.ScrollRect = *cards.FindAbove<engine::ScrollView>();
  // Both texts are added to the body and not to the scrolled page, so they stay in view while the
  // cards scroll.
  window.CardDescriptionText = addDescription(frame.Body, "Description", CardDescriptionHeight);
  window.ScoringDescriptionText = addDescription(frame.Body, "Scoring", GodDescriptionHeight);
  return window;
}

RulebookForumWindow& addForumWindow(Node& menu) {
  MenuWindow frame(menu, "RulebookForum", "LKey_ForumTableau Category", WindowSize.x, WindowSize.y);
  auto& window = frame.Become<RulebookForumWindow>();
  Node& page = look::AddScrolledPage(frame.Body, "Page");
  Node& tiles = look::AddBox(page, "Tiles").GetNode();
  auto& grid = tiles.Add<engine::GridGroup>();
  grid.SetCellSize(ForumTileSize);
  grid.SetSpacing(glm::vec2(18));
  window.Tiles = tiles;
  // Starts with a request to select a tile, because no description can be shown before that.
  window.SelectedForumDescriptionText =
      addDescription(frame.Body, "Description", DescriptionHeight, "LKey_SelectForumTileForDetails");
  return window;
}

// All three windows are built in the same layer. The rulebook keeps references to the other two,
// so that it can reach them from its pages.
void build(Node& layer) {
  auto& window = addRulebookWindow(layer);
  window.CardsWindow = addCardsWindow(layer);
  window.ForumWindow = addForumWindow(layer);
}

}  // namespace

// Stands outside the unnamed namespace because the window with the hints about the rules builds
// its sections with it too.
void BuildRulebookSubcategory(Node& node) {
  look::MakeColumn(node, 16);
  auto& section = node.Add<RulebookSubcategory>();
  addParts(node, section, SectionHeadingSize, look::Terracotta);
  // The list uses the section's own node, so the paragraphs follow below the heading, text and
  // links in the same column.
  section.Paragraphs = engine::ItemList<RulebookParagraph>(node, buildParagraph);
}

void AddRulebook(engine::Templates& templates) {
  // Only the function is handed over here. The windows come into being when the template is built.
  templates.Add(std::string(RulebookTemplate), build);
}

}  // namespace game
