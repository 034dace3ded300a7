#pragma once

#include "kit/framework/records/Values.h"

namespace game {

/// The fields that a class adds to those of its parent: FieldsOf<&Purse::Coins, &Purse::Owner>.
template <auto... Members>
struct FieldsOf {
  template <typename Record>
  static void AppendTo(std::vector<RecordField>& fields) {
    (fields.push_back(field<Record, Members>()), ...);
  }

private:
  template <auto Member>
  static std::string name() {
    return std::string(engine::NameWithin(__PRETTY_FUNCTION__));
  }

  template <typename Record, auto Member>
  static RecordField field() {
    using Value = std::remove_cvref_t<decltype(std::declval<Record&>().*Member)>;
    return {TypeNameOf<Value>(),
            name<Member>(),
            [](engine::ByteWriter& out, const ModelRecord& record) {
              WriteValue(out, static_cast<const Record&>(record).*Member);
            },
            [](RecordReader& in, ModelRecord& record) { ReadValue(in, static_cast<Record&>(record).*Member); },
            [](const ModelRecord& record, bool ignoreLists, int depth) {
              return DescribeValue(static_cast<const Record&>(record).*Member, ignoreLists, depth);
            },
            std::same_as<Value, const RecordClass*>};
  }
};

template <typename Record>
void AppendFieldsOf(std::vector<RecordField>& fields) {
  if constexpr (!std::is_void_v<typename Record::Parent>) AppendFieldsOf<typename Record::Parent>(fields);
  Record::Contents::template AppendTo<Record>(fields);
}

template <typename Record>
const RecordClass& ClassOf() {
  static const RecordClass instance = [] {
    RecordClass made{engine::NameOf(typeid(Record)),
                     []() -> std::unique_ptr<ModelRecord> { return std::make_unique<Record>(); },
                     {}};
    AppendFieldsOf<Record>(made.Fields);
    return made;
  }();
  return instance;
}

/// Whether the record is of exactly this class, and not of a derived one.
template <typename Record>
bool IsExactly(const ModelRecord& record) {
  return &record.Class() == &ClassOf<Record>();
}

template <typename... Records>
RecordClasses RecordClasses::With() const {
  RecordClasses more = *this;
  (more.byName.emplace(ClassOf<Records>().Name, &ClassOf<Records>()), ...);
  return more;
}

/// The base of each class of records that isn't abstract: class Purse : public RecordOf<Purse, Component_core>. The
/// class needs a constructor without arguments.
template <typename Self, typename Base>
class RecordOf : public Base {
public:
  using Parent = Base;
  using Contents = FieldsOf<>;
  using Base::Base;

  const RecordClass& Class() const override { return ClassOf<Self>(); }
  std::unique_ptr<ModelRecord> GetCopy() const override {
    return std::make_unique<Self>(static_cast<const Self&>(*this));
  }
};

}  // namespace game
