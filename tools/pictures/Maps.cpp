#include "tools/pictures/Maps.h"

#include <fmt/format.h>

#include <fstream>
#include <map>
#include <nlohmann/json.hpp>

#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"

namespace {

constexpr int PreviewWidth = 480;
constexpr int MiniatureSize = 160;
constexpr double UnitsPerBoardUnit = 100;

/// Land ends there in a line that is no coast.
constexpr double HiddenEdge = 0.5;

constexpr std::string_view Ink = "#3a2318";

/// Bands of water along the coasts, from the open sea inwards.
struct Band {
  double Width;
  std::string_view Color;
};
constexpr Band Bands[] = {{3.6, "#5f9ba3"}, {2.4, "#74adb2"}, {1.2, "#93c4c3"}};

std::string placeOf(const nlohmann::json& point) {
  return fmt::format("{} {}", point[0].get<double>(), -point[1].get<double>());
}

std::string outline(const nlohmann::json& rings) {
  std::string path;
  for (const auto& ring : rings) {
    char step = 'M';
    for (const auto& point : ring) {
      path += step + placeOf(point);
      step = 'L';
    }
    path += 'Z';
  }
  return path;
}

/// The grounds of the two oldest maps are numbered the other way round.
std::string idOf(game::MapName map) {
  if (map == game::MapName::DivoziduRevorav) return "02";
  return map == game::MapName::Italy ? "01" : fmt::format("{:02}", static_cast<int>(map));
}

/// How a board is drawn.
struct Look {
  /// In units of the board.
  double LineWidth;
  double CityRadius;
  /// Of the colours of the provinces, from 0 to 1.
  double Strength;
};
constexpr Look Preview{0.19, 0.62, 0.72};
constexpr Look Miniature{0.27, 0.9, 0.72};
constexpr Look Plain{0.1, 0, 0.5};
constexpr Look Strategic{0.14, 0, 0.85};

/// The lines that are rivers, as one bed from city to city.
std::string riverBeds(const nlohmann::json& board) {
  std::map<std::string, std::string> places;
  for (const auto& post : board["posts"]) places[post["name"]] = placeOf(post["at"]);
  for (const auto& province : board["provinces"]) {
    for (const auto& city : province["cities"]) places[city["name"]] = placeOf(city["at"]);
  }
  std::string beds;
  for (const auto& province : board["provinces"]) {
    for (const auto& line : province["lines"]) {
      if (line["draw"] != "River") continue;
      beds += fmt::format("M{}L{}C", places[line["start"]], placeOf(line["points"][0]));
      for (size_t i = 1; i < line["points"].size(); ++i) beds += placeOf(line["points"][i]) + ' ';
      beds += 'L' + places[line["end"]];
    }
  }
  return beds;
}

/// The board from above, in its own units.
std::string drawBoard(const nlohmann::json& board, const Look& look) {
  const double width = board["size"][0];
  const double height = board["size"][1];
  const std::string land = outline(board["coast"]);
  std::string drawing = fmt::format(R"(<rect x="{}" y="{}" width="{}" height="{}" fill="#4c8791"/>)", -width / 2,
                                    -height / 2, width, height);
  for (const Band& band : Bands) {
    drawing += fmt::format(R"(<path d="{}" fill="none" stroke="{}" stroke-width="{}" stroke-linejoin="round"/>)", land,
                           band.Color, band.Width);
  }
  drawing += fmt::format(R"(<path d="{}" fill="#f0e2c0" fill-rule="evenodd"/>)", land);
  std::string cities;
  for (const auto& province : board["provinces"]) {
    drawing += fmt::format(
        R"(<path d="{}" fill="{}" fill-opacity="{}" fill-rule="evenodd" stroke="#fff3d6" stroke-width="{}"/>)",
        outline(province["area"]), province["colors"][0].get<std::string>(), look.Strength, look.LineWidth);
    for (const auto& city : province["cities"]) {
      cities += fmt::format(R"(<circle cx="{}" cy="{}" r="{}"/>)", city["at"][0].get<double>(),
                            -city["at"][1].get<double>(), look.CityRadius);
    }
  }
  drawing += fmt::format(R"(<path d="{}" fill="none" stroke="{}" stroke-width="{}"/>)", land, Ink, look.LineWidth);
  drawing += fmt::format(R"(<path d="{}" fill="none" stroke="#74adb2" stroke-width=".6" stroke-linejoin="round"/>)",
                         riverBeds(board));
  if (look.CityRadius == 0) return drawing;
  return drawing +
         fmt::format(R"(<g fill="#fff3d6" stroke="{}" stroke-width="{}">{}</g>)", Ink, look.LineWidth * 1.5, cities);
}

Drawing picture(const std::string& name, const nlohmann::json& board, const glm::ivec2& size, const Look& look,
                double hiddenEdge = HiddenEdge) {
  const double width = board["size"][0].get<double>() - 2 * hiddenEdge;
  const double height = board["size"][1].get<double>() - 2 * hiddenEdge;
  const std::string source = fmt::format(
      R"(<svg xmlns="http://www.w3.org/2000/svg" width="{}" height="{}" viewBox="{} {} {} {}" preserveAspectRatio="xMidYMid slice">{}</svg>)",
      size.x, size.y, -width / 2, -height / 2, width, height, drawBoard(board, look));
  return {name, {}, source, ".", size, {0, 0, 0, 0}};
}

/// The ground that cities and pieces stand on. It is so large that it has fewer pixels than others.
Drawing ground(const std::string& name, const nlohmann::json& board, const Look& look) {
  const glm::ivec2 size(board["size"][0].get<double>() * UnitsPerBoardUnit,
                        board["size"][1].get<double>() * UnitsPerBoardUnit);
  Drawing drawing = picture(name, board, size, look, 0);
  drawing.Density = 1.0 / 3;
  return drawing;
}

}  // namespace

std::vector<Drawing> DrawMaps(const std::filesystem::path& boards) {
  std::vector<Drawing> maps;
  for (const auto& entry : std::filesystem::directory_iterator(boards)) {
    const auto map = game::FromName<game::MapName>(entry.path().stem().string());
    if (!map) continue;
    std::ifstream file(entry.path());
    const auto board = nlohmann::json::parse(file);
    const int number = static_cast<int>(*map);
    const double height = PreviewWidth * board["size"][1].get<double>() / board["size"][0].get<double>();
    // The small board of the same sea is chosen by the preview of the large one.
    if (*map != game::MapName::IoniumSmall) {
      maps.push_back(picture(fmt::format("map_{:02}_preview", number), board, {PreviewWidth, height}, Preview));
    }
    maps.push_back(picture(fmt::format("map_{:02}_miniature", number), board, glm::ivec2(MiniatureSize), Miniature));
    const std::string id = idOf(*map);
    maps.push_back(ground("map_" + id, board, Plain));
    maps.push_back(ground(fmt::format("map_{}_strategic", id), board, Strategic));
  }
  return maps;
}
