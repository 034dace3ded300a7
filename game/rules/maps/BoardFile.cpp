#include "game/rules/maps/BoardFile.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/storage/Assets.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"

namespace game {
namespace {

/// A value of the file with its path, which error messages contain.
class Item {
public:
  Item(const nlohmann::json& value, std::string place) : value(value), place(std::move(place)) {}

  Item operator[](const char* key) const {
    if (!value.is_object() || !value.contains(key)) fail(fmt::format("\"{}\" is missing", key));
    return {value.at(key), fmt::format("{}.{}", place, key)};
  }

  bool IsNull() const { return value.is_null(); }

  template <typename T>
  T As() const {
    try {
      return value.get<T>();
    } catch (const nlohmann::json::exception&) {
      fail(fmt::format("{} is no value of its kind", value.dump().substr(0, 40)));
    }
  }

  template <typename Enum>
  Enum Member() const {
    const auto name = As<std::string>();
    const auto member = FromName<Enum>(name);
    if (!member) fail(fmt::format("\"{}\" is unknown", name));
    return *member;
  }

  glm::vec2 Point() const {
    const auto [x, y] = As<std::array<float, 2>>();
    return {x, y};
  }

  ColonistType Holder() const {
    const auto bits = As<int>();
    if (bits < 0 || bits > 3) fail(fmt::format("{} is no kind of colonist", bits));
    return static_cast<ColonistType>(bits);
  }

  uint32_t Color() const {
    const auto text = As<std::string>();
    if (text.size() != 7 || text[0] != '#' || text.find_first_not_of("0123456789abcdef", 1) != text.npos) {
      fail(fmt::format("\"{}\" is no colour like #a0b1c2", text));
    }
    return static_cast<uint32_t>(std::stoul(text.substr(1), nullptr, 16));
  }

  template <typename Read>
  auto List(Read read) const {
    if (!value.is_array()) fail("is no list");
    std::vector<decltype(read(*this))> list;
    for (size_t i = 0; i < value.size(); ++i) list.push_back(read(Item(value[i], fmt::format("{}[{}]", place, i))));
    return list;
  }

  std::vector<glm::vec2> Points() const { return List(std::mem_fn(&Item::Point)); }
  BoardOutlines Outlines() const { return List(std::mem_fn(&Item::Points)); }

  [[noreturn]] void fail(std::string_view complaint) const {
    throw std::runtime_error(fmt::format("{}: {}", place, complaint));
  }

private:
  const nlohmann::json& value;
  std::string place;
};

BoardCity readCity(const Item& city) {
  return {city["name"].As<std::string>(), city["at"].Point(),        city["type"].Member<CityType>(),
          city["holder"].Holder(),        city["harbor"].As<bool>(), city["castle"].As<bool>()};
}

ColonistType readKind(const Item& kind) {
  const auto name = kind.As<std::string>();
  if (name == "land") return ColonistType::LandColonist;
  if (name == "sea") return ColonistType::SeaColonist;
  kind.fail(fmt::format("\"{}\" is neither land nor sea", name));
}

BoardLine readLine(const Item& line) {
  return {line["start"].As<std::string>(), line["end"].As<std::string>(),
          readKind(line["kind"]),          line["virtual"].As<bool>(),
          line["multiple"].As<bool>(),     line["passOver"].As<bool>(),
          line["distance"].As<int>(),      line["draw"].Member<PathType>(),
          line["points"].Points(),         line["stand"].Point()};
}

BoardProvince readProvince(const Item& province) {
  const auto colors = province["colors"].List(std::mem_fn(&Item::Color));
  if (colors.size() != 2) province["colors"].fail("there must be two");
  return {province["name"].As<std::string>(),
          province["at"].Point(),
          province["header"].Point(),
          province["area"].Outlines(),
          {colors[0], colors[1]},
          province["post"].Member<TradingPostType>(),
          province["bonusFood"].As<int>(),
          province["freeChoice"].As<bool>(),
          province["cities"].List(readCity),
          province["lines"].List(readLine)};
}

BoardFile readBoard(const Item& board) {
  BoardFile file;
  file.Map = board["map"].Member<MapName>();
  file.Size = board["size"].Point();
  file.Offset = board["offset"].Point();
  file.Halves = board["halves"].As<int>();
  if (const auto marker = board["bonusCoins"]; !marker.IsNull()) file.BonusCoins = marker.Point();
  file.Coast = board["coast"].Outlines();
  file.Provinces = board["provinces"].List(readProvince);
  file.SeaStarts = board["seaStarts"].List([](const Item& place) {
    return BoardSeaStart{place["name"].As<std::string>(), place["at"].Point(), place["lines"].As<std::vector<int>>()};
  });
  file.Posts = board["posts"].List([](const Item& post) {
    return BoardTradingPost{post["name"].As<std::string>(), post["type"].Member<TradingPostType>(), post["at"].Point()};
  });
  file.Starts = board["starts"].List([](const Item& start) {
    return BoardStart{start["at"].As<std::string>(), start["type"].Holder()};
  });
  return file;
}

template <typename T>
std::vector<const T*> gather(const std::vector<BoardProvince>& provinces, std::vector<T> BoardProvince::*list) {
  std::vector<const T*> all;
  for (const auto& province : provinces) {
    for (const auto& element : province.*list) all.push_back(&element);
  }
  return all;
}

}  // namespace

std::vector<const BoardCity*> BoardFile::Cities() const {
  return gather(Provinces, &BoardProvince::Cities);
}
std::vector<const BoardLine*> BoardFile::Lines() const {
  return gather(Provinces, &BoardProvince::Lines);
}

BoardFile ParseBoard(std::string_view text, std::string_view source) {
  nlohmann::json board;
  try {
    board = nlohmann::json::parse(text);
  } catch (const nlohmann::json::parse_error& error) {
    throw std::runtime_error(fmt::format("{}: {}", source, error.what()));
  }
  return readBoard({board, std::string(source)});
}

BoardFile ReadBoard(MapName map) {
  const auto asset = fmt::format("boards/{}.json", NameOf(map));
  const auto text = engine::ReadAsset(asset);
  if (!text) throw std::runtime_error(asset + ": there is no such board");
  return ParseBoard(*text, asset);
}

}  // namespace game
