#include "tests/game/catalogue/boards/BoardValidator.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <map>
#include <set>

#include "game/catalogue/boards/BoardCurve.h"
#include "game/catalogue/maps/MapDataHelper.h"
#include "game/foundation/EnumNames.h"
#include "game/rules/board/GoodsSystem.h"
#include "game/rules/maps/MapRules.h"
#include "game/rules/model/Bits.h"

namespace game {
namespace {

constexpr int players = 6;
constexpr int range = 2;             // steps that a new player's colonists may take
constexpr int housePlaces = 32;      // the AI keeps them as the bits of one number
constexpr int fewestBuildable = 15;  // houses of a player
constexpr int mostCastles = 12;      // good markers that the provinces may leave
constexpr size_t longestName = 61;   // bytes in the fixed field of a saved name
constexpr float spacing = 0.5f;      // of the points on which colonists stand
constexpr float markRadius = 0.9f;
constexpr float room = 1.8f;  // around a colonist on a line

template <typename Range, typename Test>
auto count(const Range& list, Test test) {
  return static_cast<size_t>(std::ranges::count_if(list, test));
}

bool isCapital(const BoardCity* city) {
  return city->Type == CityType::Capital;
}
bool isCastle(const BoardCity* city) {
  return city->RomanCastle;
}
bool isBuildable(const BoardCity* city) {
  return !isCapital(city) && !isCastle(city);
}

struct SpecialRule {
  bool MapRules::*What;
  const char* Text;
  bool (*Has)(const BoardFile&);
};

constexpr SpecialRule specialRules[] = {
    {&MapRules::Crossings, "a line that may only be crossed",
     [](const BoardFile& board) { return count(board.Lines(), &BoardLine::OnlyVirtualHolders) > 0; }},
    {&MapRules::Islands, "no Capital", [](const BoardFile& board) { return count(board.Cities(), isCapital) == 0; }},
    {&MapRules::Islands, "lines to pass over one's own ships",
     [](const BoardFile& board) { return count(board.Lines(), &BoardLine::AllowPassOverIfColonistPresent) > 0; }},
    {&MapRules::TradingPosts, "trading posts and a province for them",
     [](const BoardFile& board) {
       return board.Posts.size() == 2 && count(board.Provinces, [](const BoardProvince& province) {
                                           return province.Post == TradingPostType::Francincense;
                                         }) == 1;
     }},
    {&MapRules::BonusFood, "a ring of bonus food",
     [](const BoardFile& board) {
       return count(board.Provinces, [](const BoardProvince& province) { return province.BonusFoodOrder >= 0; }) > 0;
     }},
    {&MapRules::SharedLines, "lines for several colonists",
     [](const BoardFile& board) { return count(board.Lines(), &BoardLine::AllowMultipleColonists) > 0; }},
    {&MapRules::FreeChoiceProvince, "a province of free choice",
     [](const BoardFile& board) { return count(board.Provinces, &BoardProvince::FreeChoiceGood) > 0; }},
    {&MapRules::RomanCastles, "Roman castles",
     [](const BoardFile& board) { return count(board.Cities(), isCastle) > 0; }},
    {&MapRules::TwoCapitals, "two Capitals",
     [](const BoardFile& board) { return count(board.Cities(), isCapital) == 2; }},
    {&MapRules::Harbors, "harbour cities",
     [](const BoardFile& board) { return count(board.Cities(), &BoardCity::Harbor) > 0; }},
};

ColonistType operator|(ColonistType a, ColonistType b) {
  return static_cast<ColonistType>(static_cast<int>(a) | static_cast<int>(b));
}

std::string nameOf(const BoardLine& line) {
  return line.Start + "-" + line.End;
}

class Inspection {
public:
  explicit Inspection(const BoardFile& board) : board(board), cities(board.Cities()), lines(board.Lines()) {
    for (const auto* city : cities) places[city->Name] = {city->At, city};
    for (const auto& post : board.Posts) places[post.Name] = {post.At};
    for (const auto& start : board.SeaStarts) places[start.Name] = {start.At};
  }

  std::vector<std::string> Run() {
    if (rules.Map == MapName::Invalid) return {"the board belongs to no map"};
    checkNames();
    checkLineEnds();
    // The other checks look up places by name and by line, so names and lines must be right.
    if (!breaches.empty()) return breaches;
    checkCounts();
    checkCities();
    checkLines();
    checkStarts();
    checkProvinces();
    checkReach();
    checkTeamPlay();
    if (board.Map == MapName::DivoziduRevorav) checkTutorial();
    checkCurves();
    return breaches;
  }

private:
  struct Place {
    glm::vec2 At{};
    const BoardCity* City = nullptr;
  };

  template <typename... Args>
  void require(bool holds, fmt::format_string<Args...> breach, Args&&... args) {
    if (!holds) breaches.push_back(fmt::format(breach, std::forward<Args>(args)...));
  }

  void checkNames() {
    const auto check = [this](const auto& list, const char* kind, auto name) {
      std::set<std::string> known;
      for (const auto& element : list) {
        const std::string& text = std::invoke(name, element);
        const auto letter = [](unsigned char c) { return (c >= 'A' && c <= 'Z') || c == ' '; };
        require(!text.empty() && text.size() <= longestName && std::ranges::all_of(text, letter),
                "the {} \"{}\" needs a name of 1 to {} capital letters", kind, text, longestName);
        require(known.insert(text).second, "the {} {} is there twice", kind, text);
        require(text != "LIBIYA", "the {} LIBIYA is spelt LIBYA", kind);
      }
    };
    check(cities, "city", [](const BoardCity* city) -> const std::string& { return city->Name; });
    check(board.Provinces, "province", &BoardProvince::Name);
    check(board.SeaStarts, "sea starting place", &BoardSeaStart::Name);
    check(board.Posts, "trading post", &BoardTradingPost::Name);
    require(!breaches.empty() || places.size() == cities.size() + board.Posts.size() + board.SeaStarts.size(),
            "two places of different kinds share a name");
  }

  void checkLineEnds() {
    for (const auto* line : lines) {
      require(isCity(line->Start), "the line {} starts at no city", nameOf(*line));
      require(isCity(line->End) || isPost(line->End), "the line {} ends at no city or trading post", nameOf(*line));
      require(line->Start != line->End, "the line {} leads nowhere", nameOf(*line));
    }
    for (const auto& place : board.SeaStarts) {
      for (const int index : place.Lines) {
        require(index >= 0 && index < static_cast<int>(lines.size()), "{} is joined to a line that is not there",
                place.Name);
      }
    }
    for (const auto& start : board.Starts) {
      require(places.contains(start.At) && !isPost(start.At), "{} is no place to start from", start.At);
    }
  }

  void checkCounts() {
    const MapData map = MapDataHelper::GetMap(board.Map);
    const auto hasCount = [this](size_t count, int32_t wanted, const char* what) {
      require(count == static_cast<size_t>(wanted), "there are {} {} instead of {}", count, what, wanted);
    };
    hasCount(cities.size(), map.CitiesCount, "cities");
    hasCount(board.Provinces.size(), map.ProvincesCount, "provinces");
    const auto agree = [this](bool wanted, bool has, const char* what) {
      require(has == wanted, "the map must {}have {}", wanted ? "" : "not ", what);
    };
    for (const auto& special : specialRules) agree(rules.*special.What, special.Has(board), special.Text);
    agree(rules.PrefectCoins > 0, board.BonusCoins.has_value(), "a banner of bonus coins");
    const auto held = cities.size() + board.Posts.size() + (rules.Islands ? board.SeaStarts.size() : 0);
    require(held <= housePlaces, "{} places are more than the {} that the AI can hold", held, housePlaces);
    const auto buildable = count(cities, isBuildable);
    require(buildable >= fewestBuildable, "a player can't place his {} houses in {} cities", fewestBuildable,
            buildable);
    require(count(cities, isCastle) <= mostCastles, "there are more than {} castles", mostCastles);
  }

  void checkCities() {
    std::map<CityType, size_t> letters;
    for (const auto* city : cities) {
      const bool lettered = city->Type >= CityType::A && city->Type <= CityType::D;
      require(lettered == isBuildable(city), "{} must {}have a letter", city->Name, lettered ? "not " : "");
      ++letters[city->Type];
      auto served = ColonistType::NoType;
      for (const auto* line : linesAt(city->Name)) served = served | line->Kind;
      require(served != ColonistType::NoType, "no line leads to {}", city->Name);
      require(city->Holder == served || isCastle(city), "{} can't hold the colonists of its lines", city->Name);
      require(!city->Harbor || Includes(city->Holder, ColonistType::SeaColonist), "no ship can enter the harbour of {}",
              city->Name);
    }
    for (const auto letter : {CityType::A, CityType::B, CityType::C, CityType::D}) {
      const auto goods = GoodsSystem::GetGoodsForCityType(letter, board.Map, false).size();
      require(letters[letter] <= goods, "{} cities {} draw from {} goods", letters[letter], NameOf(letter), goods);
    }
  }

  void checkLines() {
    std::set<std::pair<std::set<std::string>, ColonistType>> known;
    for (const auto* line : lines) {
      const bool land = line->Kind == ColonistType::LandColonist;
      require(known.insert({{line->Start, line->End}, line->Kind}).second,
              "there are two lines {} for the same colonists", nameOf(*line));
      require(line->Distance == 1, "the line {} is longer than one step", nameOf(*line));
      require(!land || !line->AllowMultipleColonists, "the land line {} can't hold several colonists", nameOf(*line));
      require(land || !line->OnlyVirtualHolders, "the sea line {} can't be one that is only crossed", nameOf(*line));
      require(!land || !isPost(line->End), "the land line {} leads to a trading post", nameOf(*line));
      require((line->Draw == PathType::Land) == land && line->Draw != PathType::Invalid,
              "the line {} is drawn as another kind", nameOf(*line));
    }
    for (const auto& post : board.Posts) {
      require(!linesAt(post.Name).empty(), "no line leads to {}", post.Name);
      require(count(board.Posts, [&](const auto& other) { return other.Type == post.Type; }) == 1 &&
                  post.Type != TradingPostType::NoType,
              "{} must be the only trading post of its type", post.Name);
    }
  }

  void checkStarts() {
    const int land = rules.Islands ? 0 : 1;
    const int sea = rules.Islands ? 2 : 1;
    require(startsOf(ColonistType::LandColonist) == land, "each player must start with {} land colonists", land);
    require(startsOf(ColonistType::SeaColonist) == sea, "each player must start with {} sea colonists", sea);
    for (const auto& start : board.Starts) {
      const auto* city = places[start.At].City;
      require(Includes(city ? city->Holder : ColonistType::SeaColonist, start.Type),
              "{} can't hold the colonists that start there", start.At);
      require(!city || isCapital(city), "{} takes no houses and must be a Capital", start.At);
    }
    const auto marked = [this](const std::string& name) {
      return count(board.Starts, [&](const BoardStart& start) { return start.At == name; }) == 1;
    };
    for (const auto* city : cities) {
      require(!isCapital(city) || marked(city->Name), "the Capital {} must be marked as a start once", city->Name);
    }
    for (const auto& place : board.SeaStarts) {
      require(marked(place.Name), "{} must be marked as a start once", place.Name);
      require(place.Lines.empty() == rules.Harbors, "{} must {}be joined to lines", place.Name,
              place.Lines.empty() ? "" : "not ");
      for (const int index : place.Lines) {
        require(lines[index]->Kind == ColonistType::SeaColonist, "{} is joined to a land line", place.Name);
      }
    }
  }

  void checkProvinces() {
    std::set<int> orders;
    for (const auto& province : board.Provinces) {
      std::map<CityType, int> letters;
      int buildable = 0;
      for (const auto& city : province.Cities) {
        if (!isBuildable(&city)) continue;
        ++buildable;
        ++letters[city.Type];
      }
      require(buildable == 2 || buildable == 3, "{} has {} cities to build in instead of 2 or 3", province.Name,
              buildable);
      // Of all cities with the same letter, one gets salt. If every city of a province could get salt, no city might be
      // left for the province's own good.
      require(std::ranges::any_of(letters, [](const auto& letter) { return letter.second > 1; }),
              "all cities of {} could draw salt: two of them need one letter", province.Name);
      if (province.BonusFoodOrder >= 0) {
        require(orders.insert(province.BonusFoodOrder).second, "the bonus food reaches two provinces as number {}",
                province.BonusFoodOrder);
      }
    }
    require(orders.size() <= 5 && (orders.empty() || *orders.rbegin() + 1 == static_cast<int>(orders.size())),
            "the ring of bonus food must count from 0 without a gap, to 4 at most");
    require(count(board.Provinces, &BoardProvince::FreeChoiceGood) <= 1, "there are two provinces of free choice");
  }

  void checkReach() {
    const auto reached = linesInReach();
    const auto canStandAt = [&](const std::string& place) {
      return std::ranges::any_of(
          linesAt(place), [&](const BoardLine* line) { return !line->OnlyVirtualHolders && reached.contains(line); });
    };
    for (const auto& [name, place] : places) {
      const bool wanted = place.City ? !isCapital(place.City) : isPost(name);
      require(!wanted || canStandAt(name), "{} can't be reached", name);
    }
    for (const auto kind : {ColonistType::LandColonist, ColonistType::SeaColonist}) {
      const auto wanted = players * startsOf(kind);
      const auto found = linesInRange(kind);
      require(found >= wanted, "{} colonists start with {} {} lines in range", wanted, found,
              kind == ColonistType::LandColonist ? "land" : "sea");
    }
  }

  /// The lines that colonists can reach over lines of their own kind. New colonists start in a capital or, on maps
  /// without one, in any city with a house. Ships at sea start at the harbours.
  std::set<const BoardLine*> linesInReach() const {
    const bool landAnywhere = count(cities, isCapital) == 0;
    std::set<const BoardLine*> reached;
    for (const auto& start : board.Starts) std::ranges::copy(linesAt(start.At), std::inserter(reached, reached.end()));
    for (size_t before = 0; before != reached.size();) {
      before = reached.size();
      for (const auto* line : std::set(reached)) {
        for (const auto& end : {line->Start, line->End}) {
          const auto* city = places.at(end).City;
          for (const auto* next : linesAt(end)) {
            const bool sails = city && city->Harbor && next->Kind == ColonistType::SeaColonist;
            if (next->Kind == line->Kind || landAnywhere || sails) reached.insert(next);
          }
        }
      }
    }
    return reached;
  }

  int linesInRange(ColonistType kind) const {
    std::set<const BoardLine*> near;
    const auto add = [&](const std::string& place) {
      for (const auto* line : linesAt(place)) {
        if (line->Kind == kind) near.insert(line);
      }
    };
    for (const auto& start : board.Starts) {
      if (Includes(start.Type, kind)) add(start.At);
    }
    // Ships whose starting place has no line start at the harbours.
    if (near.empty()) {
      for (const auto* city : cities) {
        if (city->Harbor) add(city->Name);
      }
    }
    for (int step = 1; step < range; ++step) {
      for (const auto* line : std::set(near)) {
        add(line->Start);
        add(line->End);
      }
    }
    return static_cast<int>(count(near, [](const BoardLine* line) { return !line->OnlyVirtualHolders; }));
  }

  void checkTeamPlay() {
    std::set<std::string> near;
    for (const auto& start : board.Starts) {
      near.insert(start.At);
      for (const auto* line : linesAt(start.At)) near.insert({line->Start, line->End});
    }
    const auto needed = rules.Harbors ? ColonistType::LandColonist : ColonistType::NoType;
    require(count(cities,
                  [&](const BoardCity* city) {
                    return !near.contains(city->Name) && city->Holder != ColonistType::NoType &&
                           Includes(city->Holder, needed);
                  }) > 0,
            "a team's second player finds no city away from the starts");
  }

  void checkTutorial() {
    const auto city = [this](const char* province, const char* name, CityType type) {
      const auto found = std::ranges::find(board.Provinces, province, &BoardProvince::Name);
      require(found != board.Provinces.end() && std::ranges::any_of(found->Cities,
                                                                    [&](const BoardCity& candidate) {
                                                                      return candidate.Name == name &&
                                                                             candidate.Type == type;
                                                                    }),
              "the tutorial needs {} with type {} in {}", name, NameOf(type), province);
    };
    city("ITALIA", "ROMA", CityType::Capital);
    city("ITALIA", "NOVARIA", CityType::B);
    city("GALLIA", "MASSILIA", CityType::D);
    require(std::ranges::count(board.Provinces, "HISPANIA", &BoardProvince::Name) == 1,
            "the tutorial needs the province HISPANIA");
    require(board.Starts.size() == 1 && board.Starts[0].At == "ROMA", "the tutorial starts in ROMA alone");
    const auto line = [this](const std::string& start, const std::string& end, ColonistType kind) {
      const auto between = linesAt(start, end);
      require(between.size() == 1 && between[0]->Kind == kind, "the tutorial needs one {} line {}-{} and no other",
              kind == ColonistType::LandColonist ? "land" : "sea", start, end);
    };
    line("ROMA", "NOVARIA", ColonistType::LandColonist);
    line("NOVARIA", "AQVILEIA", ColonistType::LandColonist);
    line("ROMA", "MASSILIA", ColonistType::SeaColonist);
  }

  void checkCurves() {
    std::vector<std::pair<const BoardLine*, glm::vec2>> standing;
    for (const auto* line : lines) {
      const auto& points = line->Points;
      if (points.size() < 4 || points.size() % 3 != 1) {
        require(false, "the curve of {} has {} points instead of 3n+1", nameOf(*line), points.size());
        continue;
      }
      require(glm::distance(points.front(), places[line->Start].At) > markRadius &&
                  glm::distance(points.back(), places[line->End].At) > markRadius,
              "the curve of {} runs into a mark", nameOf(*line));
      const auto samples = EvenlySpacedPoints(points, spacing, 5);
      if (samples.size() < 3) {
        require(false, "the curve of {} is too short for a colonist", nameOf(*line));
        continue;
      }
      const glm::vec2 spot = line->Stand;
      const auto isNear = [&](const glm::vec2& sample) { return glm::distance(sample, spot) < spacing; };
      require(std::ranges::any_of(samples, isNear), "a colonist on {} stands beside it", nameOf(*line));
      for (const auto& [name, place] : places) {
        require(glm::distance(spot, place.At) >= room, "a colonist on {} stands on {}", nameOf(*line), name);
      }
      for (const auto& [other, taken] : standing) {
        require(glm::distance(spot, taken) >= room, "colonists on {} and {} stand on each other", nameOf(*line),
                nameOf(*other));
      }
      standing.emplace_back(line, spot);
    }
    for (const auto& [name, place] : places) {
      for (const auto& province : board.Provinces) {
        require(glm::distance(province.Header, place.At) >= room, "the sign of {} hides {}", province.Name, name);
      }
      const auto off = glm::abs(place.At - board.Offset) * 2.f;
      require(off.x < board.Size.x && off.y < board.Size.y, "{} lies off the board", name);
    }
  }

  bool isPost(const std::string& name) const {
    return std::ranges::find(board.Posts, name, &BoardTradingPost::Name) != board.Posts.end();
  }

  bool isCity(const std::string& name) const {
    const auto place = places.find(name);
    return place != places.end() && place->second.City;
  }

  int startsOf(ColonistType kind) const {
    return static_cast<int>(count(board.Starts, [&](const BoardStart& start) { return Includes(start.Type, kind); }));
  }

  /// The lines that end at a place or are connected to it.
  std::vector<const BoardLine*> linesAt(const std::string& place) const {
    std::vector<const BoardLine*> found;
    std::ranges::copy_if(lines, std::back_inserter(found),
                         [&](const BoardLine* line) { return line->Start == place || line->End == place; });
    const auto start = std::ranges::find(board.SeaStarts, place, &BoardSeaStart::Name);
    if (start != board.SeaStarts.end()) {
      for (const int index : start->Lines) found.push_back(lines[index]);
    }
    return found;
  }

  std::vector<const BoardLine*> linesAt(const std::string& one, const std::string& other) const {
    auto found = linesAt(one);
    std::erase_if(found, [&](const BoardLine* line) { return line->Start != other && line->End != other; });
    return found;
  }

  const BoardFile& board;
  const MapRules& rules = RulesOf(board.Map);
  const std::vector<const BoardCity*> cities;
  const std::vector<const BoardLine*> lines;
  std::map<std::string, Place> places;
  std::vector<std::string> breaches;
};

}  // namespace

std::vector<std::string> BreachesOf(const BoardFile& board) {
  return Inspection(board).Run();
}

}  // namespace game
