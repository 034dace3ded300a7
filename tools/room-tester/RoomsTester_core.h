#pragma once

#include "kit/online/records/MatchCopies.h"
#include "kit/online/stage/SystemsOnStage.h"
#include "tools/room-tester/RoomTester_core.h"

namespace game {

/// A base class, so that its member is created before SystemsOnStage, which uses it.
struct SystemsOfTestServer {
  online::systems::OnlineManager_core Systems;
};

/// Tests the online rooms of the code in kit/, where a room is called a match.
class RoomsTester_core : public RoomTester_core, SystemsOfTestServer, public SystemsOnStage {
public:
  RoomsTester_core();

protected:
  void OnCreated() override;
  void OnUpdate() override;

  const online::RoomCopyCalls& calls() const override { return online::MatchCopies; }
  void signIn(const TesterAccount& account) override;
  bool canJoin(const std::string& room) override;
  void join(const std::string& room) override;
  void leave() override;
};

}  // namespace game
