#pragma once

#include "game/services/web/DozezServerConnectionManager_core.h"
#include "game/services/web/PromotionInfo.h"

namespace game {

/// Where a list of promotions comes from: this game, or the maker's web server.
enum class CrossPromotionDataSource { NOT_SET, LOCAL, REMOTE };

/// Knows the maker's other games. It asks the maker's web server for them once in each run, and keeps the answer for
/// runs without a network.
class CrosspromotionManager_core : public DozezServerConnectionManager_core {
public:
  /// Makes itself, and thereby asks the server, where there is none yet.
  static CrosspromotionManager_core& Instance() {
    return InstanceInScene<CrosspromotionManager_core>("Crosspromotion Manager");
  }

  /// Of the server. Without one, nobody is asked.
  std::string Address;

  /// The list of the server, or the one that comes with this game.
  PromotionInfoList GetCurrentPromotionInfo(bool forceGetFromDefaultData = false);
  /// Where the last answer of GetCurrentPromotionInfo came from.
  CrossPromotionDataSource DataSource() const { return dataSource; }
  static PromotionInfoList GetDefaultPromotionInfo();

  engine::Event<void(const PromotionInfoList& promotionInfoList)> OnCrosspromotionInfoDownloaded;

protected:
  void OnCreated() override;
  void OnStarted() override;
  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;

private:
  CrossPromotionDataSource dataSource = CrossPromotionDataSource::NOT_SET;
};

}  // namespace game
