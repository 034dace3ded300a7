#include <gtest/gtest.h>

#include <glm/common.hpp>

#include "game/foundation/EnumNames.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/map/SignPlaces.h"
#include "game/gameplay/board/provinces/ProvinceBonusToken.h"
#include "game/rules/maps/BoardFile.h"

namespace {

using namespace game;

bool doOverlap(const engine::Rect& first, const engine::Rect& second) {
  const glm::vec2 size = glm::min(first.Max(), second.Max()) - glm::max(first.Min, second.Min);
  return size.x > 0 && size.y > 0;
}

TEST(SignPlaces, HideNoCityAndNoOtherSignOnAnyBoard) {
  for (int map = 1; map <= static_cast<int>(MapName::IoniumSmall); ++map) {
    const BoardFile file = ReadBoard(static_cast<MapName>(map));
    std::vector<SignWish> wishes;
    for (const auto& province : file.Provinces) {
      wishes.push_back({&province, SignSize(province) / UnitsPerBoardUnit});
    }
    auto taken = OccupiedBoard::Of(file).Places;
    const auto places = FindSignPlaces(OccupiedBoard::Of(file), wishes);
    for (size_t i = 0; i < places.size(); ++i) {
      const engine::Rect sign{places[i] - wishes[i].Size * 0.5f, wishes[i].Size};
      for (const auto& other : taken) {
        EXPECT_FALSE(doOverlap(sign, other)) << NameOf(file.Map) << ": " << file.Provinces[i].Name;
      }
      taken.push_back(sign);
    }
  }
}

}  // namespace
