#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/catalogue/cards/SpecialistWarning.h"

namespace {

using namespace game;

TEST(SpecialistWarnings, NameTheSpecialistAndShowHim) {
  const auto warning = GetTitleAndTextByProduction(PersonalityType::Smith);
  EXPECT_EQ(warning.Title, "Smith");
  EXPECT_THAT(warning.Text, testing::HasSubstr("<prefab=Specialist_SmithDarkBgVariant>"));
  EXPECT_EQ(GetTitleAndTextByProduction(PersonalityType::Prefect).Text, "");
}

}  // namespace
