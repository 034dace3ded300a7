#include "game/overlays/AddOverlays.h"

#include "engine/interface/GridGroup.h"
#include "engine/scene/Scene.h"
#include "game/foundation/EnumNames.h"
#include "game/overlays/CrashlyticsTester.h"
#include "game/overlays/DevLogger_core.h"
#include "game/overlays/FPSCounter_core.h"
#include "game/overlays/GameVersionDisplayer.h"
#include "game/overlays/ScreenShotTaker_core.h"
#include "game/overlays/Testing_TextureToMonochromatic_Core.h"
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"
#include "game/windows/screen/SafeScreen.h"

namespace game {

using engine::Node;

namespace {

/// The sort order of the overlays, above pop-ups and the loading screen.
constexpr int OverlayOrder = 32'500;
constexpr float Margin = 16;
constexpr glm::vec2 ButtonSize{180, 52};
constexpr float ViewWidth = 760;
constexpr int DevelopersInRow = 5;
constexpr glm::vec2 DeveloperSize{140, 40};
constexpr float DeveloperSpacing = 6;
constexpr float DeveloperTextSize = 18;
constexpr float TitleHeight = 36;

void hang(engine::Rectangle& rectangle, const glm::vec2& corner, const glm::vec2& way, const glm::vec2& size) {
  rectangle.SetAnchors(corner, corner);
  rectangle.SetPivot(corner);
  rectangle.SetSizeDelta(size);
  rectangle.SetAnchoredPosition(way);
}

void addFigures(Node& screen) {
  auto& back = look::AddSurface(screen, "Figures", look::Shade);
  hang(back.GetRectangle(), {0.5f, 1}, {0, 0}, {260, 34});
  back.SetTakesHits(false);
  Node& row = look::AddRow(back.GetNode(), "Row", 24);
  row.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  engine::Rectangle::Of(row).Stretch();
  const auto add = [&](const char* name) -> engine::Label& {
    auto& label = look::AddText(row, name, "", look::SmallTextSize);
    label.SetColor(look::Parchment);
    label.SetTakesHits(false);
    return label;
  };
  add("Version").GetNode().Add<GameVersionDisplayer>();
  auto& text = add("Frames");
  text.GetNode().Add<FPSCounter_core>().Text = text;
}

/// Adds a button for each developer. Returns the height of the rows.
float addDevelopers(DevLogger_core& logger) {
  Node& place = logger.View->AddChild("Developers");
  auto& grid = place.Add<engine::GridGroup>();
  grid.SetCellSize(DeveloperSize);
  grid.SetSpacing(glm::vec2(DeveloperSpacing));
  grid.SetLimit(engine::GridGroup::Limit::Columns, DevelopersInRow);
  for (const std::string_view name : NamesOf<TestingDeveloper>()) {
    if (name.empty()) continue;
    auto& button = look::AddButton(place, std::string(name), "");
    auto& caption = look::AddCaption(button.GetNode());
    caption.SetText(std::string(name));
    caption.Restyle([](engine::TextStyle& style) {
      style.Size = DeveloperTextSize;
      style.SmallestSize = style.LargestSize = 0;
      style.Wraps = false;
    });
    logger.Developers.push_back(button);
  }
  const auto rows = static_cast<float>((logger.Developers.size() + DevelopersInRow - 1) / DevelopersInRow);
  const float height = rows * (DeveloperSize.y + DeveloperSpacing);
  hang(engine::Rectangle::Of(place), {0, 1}, {Margin, -Margin}, {ViewWidth - 2 * Margin, height});
  return height;
}

void CreateDevLogger(Node& screen) {
  auto& logger = look::AddLayer(screen, "Log").Add<DevLogger_core>();
  auto& button = look::AddButton(logger.GetNode(), "Show", "");
  hang(button.GetRectangle(), {1, 1}, {-Margin, -Margin}, ButtonSize);
  logger.MainButton = button;
  logger.MainCaption = look::AddCaption(button.GetNode());

  auto& view = look::AddSurface(logger.GetNode(), "View", {0.1f, 0.1f, 0.1f, 0.95f});
  view.GetRectangle().SetAnchors({1, 0}, {1, 1});
  view.GetRectangle().SetPivot({1, 0});
  view.GetRectangle().SetSizeDelta({ViewWidth, -ButtonSize.y - 3 * Margin});
  view.GetRectangle().SetAnchoredPosition({-Margin, Margin});
  logger.View = view.GetNode();
  const float height = Margin + addDevelopers(logger);
  auto& title = look::AddText(view.GetNode(), "Title", "", look::SmallTextSize);
  title.SetColor(look::Parchment);
  hang(title.GetRectangle(), {0, 1}, {Margin, -height}, {ViewWidth - 2 * Margin, TitleHeight});
  logger.Title = title;
  Node& lines = look::AddScrolledPage(
      look::AddLayer(view.GetNode(), "Lines", {2 * Margin, Margin, 2 * Margin, height + TitleHeight}), "Page");
  logger.Scroll = lines.FindAbove<engine::ScrollView>();
  auto& text = lines.AddChild("Text").Add<engine::Label>();
  text.SetStyle({.Font = "Reading", .Size = look::SmallTextSize, .Alignment = engine::TextAlignment::UpperLeft});
  text.SetColor(look::Parchment);
  logger.Lines = text;
}

void buildGreyPicture(Node& view) {
  Node& row = look::AddRow(view, "Row", 40);
  row.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  look::AddPicture(row, "Coloured", "ic_good_wine");
  auto& picture = look::AddPicture(row, "Grey", "ic_good_wine");
  picture.GetNode().Add<Testing_TextureToMonochromatic_Core>().Image = picture;
}

}  // namespace

void BuildOverlays(Node& screen) {
  addFigures(screen);
  CreateDevLogger(screen);
}

void AddOverlays(engine::Scene& scene, int pictureSize) {
  scene.AddRoot("Overlays", [pictureSize](Node& root) {
    root.SurvivesClearing = true;
    root.Add<ScreenShotTaker_core>().SuperSize = pictureSize;
    BuildOverlays(AddSafeScreen(root, OverlayOrder));
  });
}

void AddErrors(engine::Scene& scene) {
  scene.AddRoot("Errors", [](Node& root) {
    root.SurvivesClearing = true;
    root.Add<CrashlyticsTester>();
  });
}

void AddOverlaySamples(Samples& samples) {
  constexpr std::string_view Overlays = "Developers/Overlays";
  samples.AddView(std::string(Overlays), BuildOverlays);
  samples.Add(Overlays, "Closed");
  samples.Add(Overlays, "Some lines", [](Node& view) {
    for (const char* line : {"A ship leaves Ostia.", "It carries <wine>.", "It is back."}) DebugLogger_core::Log(line);
    view.FindBelow<DevLogger_core>()->SetState(DevLoggerViewState::DisplayingLogs);
  });
  constexpr std::string_view Grey = "Developers/Grey picture";
  samples.AddView(std::string(Grey), buildGreyPicture);
  samples.Add(Grey, "Beside the coloured one",
              [](Node& view) { view.FindBelow<Testing_TextureToMonochromatic_Core>()->ChangeToMonochromatic(); });
}

}  // namespace game
