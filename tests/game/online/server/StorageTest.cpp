#include <gtest/gtest.h>

#include "engine/storage/Log.h"
#include "game/online/server/storage/Storage.h"
#include "tests/game/online/server/TestDatabase.h"

namespace game::online {

TEST(Storage, AWrongStatementHarmsNothingElse) {
  const TestDatabase database;
  Storage storage(database.Open());
  std::vector<WriteResult> results;
  const auto note = [&results](WriteResult result) { results.push_back(result); };
  const Statement sound{"INSERT INTO servers (id) VALUES ($1)", {int64_t{1}}};
  const Statement ofNobody{"INSERT INTO developers (account) VALUES ($1)", {std::string("nobody")}};
  const engine::LogCapture log;
  storage.Write({sound}, note);
  storage.Write({ofNobody}, note);
  storage.Read({"SELECT nothing FROM nowhere", {}}, [](const Rows&) { ADD_FAILURE(); });
  storage.Read({"SELECT id FROM servers", {}}, [](const Rows& rows) { EXPECT_EQ(rows.size(), 1U); });
  EXPECT_TRUE(storage.Work());
  storage.Deliver();
  EXPECT_EQ(results, (std::vector{WriteResult::Written, WriteResult::Failed}));
}

}  // namespace game::online
