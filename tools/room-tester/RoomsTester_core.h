#pragma once

#include "kit/online/records/MatchCopies.h"
#include "kit/online/stage/SystemsOnStage.h"
#include "tools/room-tester/RoomTester_core.h"

namespace game {

/// The systems of online play that the room tester uses. They are in a base class of their own, so that they are
/// created before SystemsOnStage, which needs them.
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
  int32_t usualRooms() const override { return 10; }
  void signIn(const TesterAccount& account) override;
  bool canJoin(const std::string& room) override;
  void join(const std::string& room) override;
  void leave() override;
};

}  // namespace game
