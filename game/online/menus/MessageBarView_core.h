#pragma once

#include "engine/scene/Component.h"

namespace game {

/// A bar that tells one thing, of that kind of record. What makes no sense is not shown.
template <typename Record>
class MessageBarView_core : public engine::Component {
public:
  void Setup(const Record& record, bool showHeader) {
    if (areParametersValid(record)) setupView(record, showHeader);
  }
  /// How long ago it was sent.
  virtual void RefreshSendTimeText() {}

protected:
  virtual bool areParametersValid(const Record& record) const = 0;
  virtual void setupView(const Record& record, bool showHeader) = 0;
};

}  // namespace game
