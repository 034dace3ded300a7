#include <gmock/gmock.h>

#include "game/foundation/Enums.h"
#include "game/rules/maps/BoardFile.h"

namespace game {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

constexpr std::string_view smallBoard = R"({"map":"Italy","size":[62,42],"offset":[0,1],"halves":1,"bonusCoins":null,
  "coast":[[[0,0],[1,0],[1,1]]],
  "provinces":[{"name":"ITALIA","at":[1,2],"header":[3,4],"area":[],"colors":["#a0b1c2","#00000f"],"post":"Gold",
    "bonusFood":-1,"freeChoice":false,
    "cities":[{"name":"ROMA","at":[-1.5,2],"type":"Capital","holder":3,"harbor":false,"castle":false}],
    "lines":[{"start":"ROMA","end":"OSTIA","kind":"sea","virtual":false,"multiple":true,"passOver":false,
      "distance":2,"draw":"River","points":[[0,0],[1,0],[2,0],[3,0]],"stand":[1.5,0]}]}],
  "seaStarts":[{"name":"MARE","at":[5,6],"lines":[0]}],"posts":[],"starts":[{"at":"ROMA","type":1}]})";

TEST(BoardFile, HoldsWhatTheTextSays) {
  const auto board = ParseBoard(smallBoard, "Italy.json");
  EXPECT_EQ(board.Map, MapName::Italy);
  EXPECT_FALSE(board.BonusCoins);
  EXPECT_EQ(board.Provinces.at(0).Colors[0], 0xa0b1c2u);
  EXPECT_EQ(board.Provinces[0].Post, TradingPostType::Gold);
  EXPECT_EQ(board.Cities().at(0)->Holder, ColonistType::SeaAndLandColonist);
  EXPECT_EQ(board.Lines().at(0)->Kind, ColonistType::SeaColonist);
  EXPECT_EQ(board.Lines()[0]->Draw, PathType::River);
  EXPECT_EQ(board.Lines()[0]->Points.at(2), glm::vec2(2, 0));
  EXPECT_EQ(board.Starts.at(0).Type, ColonistType::LandColonist);
}

TEST(BoardFile, ABrokenOneIsRefusedWithFileAndPlace) {
  const auto broken = [](std::string_view sound, std::string_view wrong) {
    std::string text(smallBoard);
    return text.replace(text.find(sound), sound.size(), wrong);
  };
  const std::pair<std::string, const char*> cases[] = {
      {"{", "Italy.json: "},
      {broken("Capital", "Village"), "Italy.json.provinces[0].cities[0].type: \"Village\" is unknown"},
      {broken("\"kind\":\"sea\",", ""), "Italy.json.provinces[0].lines[0]: \"kind\" is missing"},
      {broken("#a0b1c2", "#a0b1"), "Italy.json.provinces[0].colors[0]: "},
      {broken("[-1.5,2]", "[-1.5]"), "Italy.json.provinces[0].cities[0].at: "},
      {broken("\"holder\":3", "\"holder\":4"), "Italy.json.provinces[0].cities[0].holder: "},
  };
  for (const auto& [text, complaint] : cases) {
    EXPECT_THAT([&] { ParseBoard(text, "Italy.json"); }, ThrowsMessage<std::runtime_error>(HasSubstr(complaint)));
  }
}

}  // namespace
}  // namespace game
