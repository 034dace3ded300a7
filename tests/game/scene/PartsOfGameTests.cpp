#include <gmock/gmock.h>

#include <boost/core/demangle.hpp>
#include <filesystem>
#include <fstream>
#include <set>

#include "game/gameplay/controller/ViewControllersManager.h"
#include "tests/game/rules/NewGames.h"
#include "tests/game/scene/GameSceneTest.h"

namespace {

using namespace game;
using testing::UnorderedElementsAre;

// These two tests find missing parts of the game's scene, and events that are never raised or handled. The compiler
// finds only missing functions, because those of the interfaces are pure.

struct PartsOfGame : GameSceneTest {};

TEST_F(PartsOfGame, AreAllInItsScene) {
  open(NewGame(2, MapName::Hellas));
  std::vector<std::string> missing;
  for (const auto& type : scene.Find<ViewControllersManager>()->MissingParts()) {
    missing.push_back(boost::core::demangle(type.name()));
  }
  // Only online play adds parts with these two interfaces.
  EXPECT_THAT(missing, UnorderedElementsAre("game::IMultiplayerHelper", "game::IChatAndNotificationsController"));
}

/// Collects names from the code: declared events, called names, and names that are mentioned in another way.
struct Uses {
  std::set<std::string> Declared, Called, Mentioned;

  void Read(const std::string& line, bool declares) {
    const auto isPartOfName = [](char letter) {
      return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
    };
    const bool isEvent = declares && line.find("Event<") != std::string::npos;
    for (size_t begin = 0, end = 0; begin < line.size(); begin = end + 1) {
      end = begin;
      while (end < line.size() && isPartOfName(line[end])) ++end;
      if (end == begin) continue;
      const std::string name = line.substr(begin, end - begin);
      const std::string_view next = std::string_view(line).substr(end);
      if (next == ";" && isEvent) {
        Declared.insert(name);
      } else {
        (next.starts_with('(') || next.starts_with(")(") ? Called : Mentioned).insert(name);
      }
    }
  }
};

TEST(EventsOfGame, AreRaisedAndHeard) {
  Uses uses;
  for (const auto& file : std::filesystem::recursive_directory_iterator("game")) {
    const auto path = file.path();
    if (path.extension() != ".h" && path.extension() != ".cpp") continue;
    std::ifstream text(path);
    for (std::string line; std::getline(text, line);) {
      uses.Read(line.substr(0, line.find("//")), path.string().starts_with("game/gameplay/"));
    }
  }
  ASSERT_GT(uses.Declared.size(), 50u);
  for (const std::string& event : uses.Declared) {
    EXPECT_TRUE(uses.Called.contains(event)) << event << " is never raised";
    EXPECT_TRUE(uses.Mentioned.contains(event)) << "nobody listens to " << event;
  }
}

}  // namespace
