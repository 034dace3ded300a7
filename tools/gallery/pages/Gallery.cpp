/*
 * Keeps a frame of tabs with a body below, and fills the body with one page at a time. Clicks on
 * tabs, the page keys and calls from outside all end in the same private method, which destroys
 * the nodes of the former page before it builds the next. Subscriptions held by the gallery read
 * the keys during updates and fit the scale whenever the screen is resized.
 */
#include "tools/gallery/pages/Gallery.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/interface/FlowGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/RectangleMask.h"
#include "engine/interface/ScrollBar.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/SizeFitter.h"
#include "engine/interface/Toggle.h"
#include "engine/scene/Scene.h"
#include "tools/gallery/pages/Kit.h"
#include "tools/gallery/pages/Pages.h"

using namespace engine;

namespace gallery {

namespace {

/// Units along the shorter side of the screen: fewer on what is held in the hand, so that letters stay legible.
constexpr float UnitsOnDesk = 1080;
constexpr float UnitsInHand = 700;
// In inches, from corner to corner.
constexpr float LargestDiagonalInHand = 8;

Toggle& addTab(Node& parent, std::string_view name) {
  Node& tab = parent.AddChild(std::string(name));
  tab.Add<PictureView>().SetColor({0, 0, 0, 0.18f});
  auto& line = tab.Add<HorizontalGroup>();
  line.SetPadding({.Left = 20, .Right = 20, .Top = 9, .Bottom = 9});
  Node& mark = tab.AddChild("Mark");
  Rectangle::Of(mark).Stretch();
  // Takes the mark out of the line of the tab, so that it covers the whole tab and does not stand
  // beside the caption.
  mark.Add<LayoutElement>().SetIgnored(true);
  auto& light = mark.Add<PictureView>();
  light.SetColor(Terracotta);
  light.SetTakesHits(false);
  AddText(tab, name).SetColor(Light);
  auto& toggle = tab.Add<Toggle>();
  toggle.SetCheckMark(light);
  return toggle;
}

/// Sheets that can be scrolled when they are higher than the screen.
Node& addSheets(Node& body, bool showsWorld) {
  Node& opening = body.AddChild("Opening");
  Rectangle::Of(opening).Stretch();
  // Between the sheets, pointers reach the board.
  opening.Add<Graphic>().SetTakesHits(!showsWorld);
  opening.Add<RectangleMask>();
  auto& scroll = opening.Add<ScrollView>();
  scroll.SetScrollsAlong(Horizontal, false);
  scroll.Sensitivity = 60;

  Node& sheets = opening.AddChild("Sheets");
  Rectangle& rectangle = Rectangle::Of(sheets);
  rectangle.SetAnchors({0, 1}, {1, 1});
  rectangle.SetPivot({0.5f, 1});
  rectangle.SetSizeDelta({0, 100});
  rectangle.SetAnchoredPosition({0, 0});
  auto& flow = sheets.Add<FlowGroup>();
  flow.SetPadding({.Left = 24, .Right = 24, .Top = 28, .Bottom = 28});
  flow.SetSpacing({26, 26});
  // On a page with a world the sheets keep to the right, which leaves the board visible on the
  // left; otherwise they are centred.
  flow.SetAlignment({showsWorld ? 1 : 0.5f, 1});
  sheets.Add<SizeFitter>().Set(Vertical, SizeFitter::Fit::Preferred);
  scroll.SetContent(sheets);
  scroll.SetBar(Vertical, AddScrollBar(opening), true);
  return sheets;
}

}  // namespace

// The subscriptions capture this, so the gallery must stay where it was made. As the last members
// they are also the first to be destroyed, before the references that their handlers use.
Gallery::Gallery(Scene& scene)
    : scene(scene),
      resizing(scene.Service<Screen>().Resized.Subscribe([this] { fitScreen(); })),
      keys(scene.During(Phase::Updates).Subscribe([this] { readKeys(); })) {
  // Has to come first: the scaler, the tabs and the body that the next two calls use are made
  // here.
  buildFrame();
  fitScreen();
  show(Pages[0]);
}

void Gallery::buildFrame() {
  Node& root = scene.AddRoot("Gallery");
  scaler = root.Add<CanvasScaler>();
  root.Add<Canvas>();
  auto& column = root.Add<VerticalGroup>();
  column.SetSpreads(Horizontal, true);

  Node& head = root.AddChild("Head");
  head.Add<PictureView>().SetColor({0.086f, 0.224f, 0.275f, 1});
  auto& line = head.Add<FlowGroup>();
  line.SetPadding({.Left = 24, .Right = 24, .Top = 12, .Bottom = 12});
  line.SetSpacing({8, 8});
  line.SetAlignment({0, 0.5f});
  for (const Page& page : Pages) {
    Toggle& tab = addTab(head, page.Name);
    // The page is an element of the lasting array Pages, so the listener can hold a reference to
    // it. The new state of the toggle is ignored: a click on the tab of the current page builds
    // that page again.
    tab.Listen(tab.Changed, [this, &page](bool) { show(page); });
  }
  tabs = head;

  Node& place = root.AddChild("Body");
  // Asks for no height of its own and takes all that the tabs leave.
  place.Add<LayoutElement>().Set(Vertical, {.Min = 0, .Preferred = 0, .Flexible = 1});
  body = place;
}

bool Gallery::Show(std::string_view name) {
  const auto* page = std::ranges::find(Pages, name, &Page::Name);
  if (page == std::end(Pages)) return false;
  show(*page);
  return true;
}

void Gallery::LetMove() {
  // 24 steps of 0.05 make 1.2 seconds. The steps do not depend on the clock, so pictures of a page
  // show the same moment.
  constexpr int Frames = 24;
  for (int frame = 0; frame < Frames; ++frame) scene.RunFrame(0.05);
}

void Gallery::show(const Page& page) {
  // The index comes from the address, so the page has to be an element of Pages and not a copy.
  shown = static_cast<size_t>(&page - Pages);
  for (size_t index = 0; index < std::size(Pages); ++index) {
    // The tabs were added in the order of Pages, so their indices agree. The state is set quietly,
    // since the listeners of the tabs would call this method again.
    tabs->Child(static_cast<int>(index)).Find<Toggle>()->SetOnQuietly(index == shown);
  }
  for (Node* old : body->Children()) old->DestroyNow();
  if (world) world->DestroyNow();
  // Each page gets a new world, even one that does not show it, because Build expects the node.
  world = scene.AddRoot("World");
  if (!page.ShowsWorld) {
    auto& water = body->AddChild("Water").Add<PictureView>();
    water.GetRectangle().Stretch();
    water.SetColor(Sea);
  }
  page.Build(addSheets(*body, page.ShowsWorld), *world);
}

void Gallery::turn(int step) {
  // The number of pages is added first so that a step back from the first page does not fall below
  // zero: with five pages, (0 + 5 - 1) % 5 is 4, the last one.
  show(Pages[(shown + std::size(Pages) + step) % std::size(Pages)]);
}

void Gallery::readKeys() {
  const auto& pressed = scene.Service<Input>().Keys();
  if (pressed.WentDown(SDL_SCANCODE_PAGEDOWN)) turn(1);
  if (pressed.WentDown(SDL_SCANCODE_PAGEUP)) turn(-1);
}

void Gallery::fitScreen() {
  const auto& screen = scene.Service<Screen>();
  const glm::vec2 size = screen.Size();
  // A density of 0 counts as unknown, and as a desk. A screen of 2400x1080 at 400 dots per inch
  // measures about 6.6 inches and counts as held in the hand.
  const bool isInHand = screen.DotsPerInch > 0 && glm::length(size) / screen.DotsPerInch < LargestDiagonalInHand;
  const float units = isInHand ? UnitsInHand : UnitsOnDesk;
  // Gives the shorter side the chosen number of units and keeps the proportions: 2400x1080 in the
  // hand becomes about 1556x700.
  scaler->SetReferenceResolution(size * (units / std::min(size.x, size.y)));
}

}  // namespace gallery
