#pragma once

#include "kit/framework/records/Components.h"

namespace game {

/// One action of a game: the expected action, the answer once there is one, and its results.
class TimelineElement_core : public RecordOf<TimelineElement_core, EntityRecord> {
public:
  TimelineElement_core() = default;
  TimelineElement_core(int32_t id, Owned<ExpectedActionData_core> ead) : Id(id), EAD(std::move(ead)) {}

  /// The id of the element, which is unique in the timeline.
  int32_t Id = 0;
  Owned<ExpectedActionData_core> EAD;
  Owned<PerformedActionData_core> PAD;
  /// The effects of the answer, oldest first.
  std::vector<Owned<ResultActionData_core>> Results;
  using Contents = FieldsOf<&TimelineElement_core::Id, &TimelineElement_core::EAD, &TimelineElement_core::PAD,
                            &TimelineElement_core::Results>;

  bool WasDoneManually() const { return PAD && !HasComponentOfType<DoneAutomaticallyTag_Core>(); }
  bool WasDoneAutomatical() const { return PAD && HasComponentOfType<DoneAutomaticallyTag_Core>(); }

  /// The first result of exactly class T; null if there is none.
  template <typename T>
  T* GetFirstResultOfType() const {
    for (const auto& result : Results) {
      if (result && IsExactly<T>(*result)) return static_cast<T*>(result.get());
    }
    return nullptr;
  }
};

}  // namespace game
