#include <gtest/gtest.h>

#include <limits>

#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/MetaDataLoader_core.h"
#include "game/foundation/StringValider.h"

using namespace game;

TEST(GlobalConsts, DurationsHaveTwoUnitsAtMost) {
  constexpr int64_t minute = 60'000;
  const std::pair<int64_t, std::string> durations[] = {
      {42'999, "42s"},       {59 * minute, "59m"},        {90 * minute, "1h 30m"},
      {120 * minute, "2h "}, {26 * 60 * minute, "1d 2h"}, {24 * 60 * minute + minute, "1d "},
  };
  for (const auto& [time, text] : durations) EXPECT_EQ(GlobalConsts_core::GetTimeString(time), text);

  const auto now = GlobalConsts_core::NowTimeInMilliseconds();
  EXPECT_GT(now, 1'700'000'000'000);
  EXPECT_EQ(GlobalConsts_core::GetTimeLeftString(now - 5 * minute, "now"), "5m");
  for (const auto sent : {std::numeric_limits<int64_t>::min(), int64_t{0}, now - 30'000, now + 5 * minute,
                          std::numeric_limits<int64_t>::max()}) {
    EXPECT_EQ(GlobalConsts_core::GetTimeLeftString(sent, "now"), "now") << sent;
  }
}

TEST(GlobalConsts, NumeralsAndLetters) {
  const std::pair<int, std::string> numerals[] = {{1994, "MCMXCIV"}, {4001, "MMMMI"}, {0, "Nulla"}, {-5, ""}};
  for (const auto& [value, text] : numerals) EXPECT_EQ(GlobalConsts_core::ConvertToRomanNumeral(value), text);

  std::string city = "İstanbulİ";
  GlobalConsts_core::ReplaceLocalCharacters(city);
  EXPECT_EQ(city, "IstanbulI");
}

TEST(StringValider, KnowsAddressesFromOtherTexts) {
  for (const auto* email : {"a@b.cd", "anna.m-k+x_9@mail.some-host_.example", "A9@1.2.33", "anna@mü.info"}) {
    EXPECT_TRUE(StringValider::IsValidEmailAdress(email)) << email;
  }
  for (const auto* email :
       {"", "@", "a@", "@b.cd", "a@b", "a@b.c", "a@b.cd.", "a@.cd", "a@-b.cd", "a..b@c.de", ".a@b.cd", "a.@b.cd",
        "a b@c.de", "a@b@c.de", "a@b.abcdefghijklmnopqr", "a@b.c_d", "a@b.cd\n"}) {
    EXPECT_FALSE(StringValider::IsValidEmailAdress(email)) << email;
  }
  std::string endless = "a";
  while (endless.size() < 4'000'000) endless += ".bbb";
  EXPECT_FALSE(StringValider::IsValidEmailAdress(endless + "!"));
  EXPECT_FALSE(StringValider::IsValidEmailAdress("a@" + endless + "!"));

  EXPECT_TRUE(StringValider::IsAlphanumeric("Anna9"));
  for (const auto* text : {"", "An na", "An_na", "Żaba"}) EXPECT_FALSE(StringValider::IsAlphanumeric(text)) << text;
}

TEST(MetaData, NamesTheGame) {
  EXPECT_EQ(GameTitle(), "Tolvarine");
}
