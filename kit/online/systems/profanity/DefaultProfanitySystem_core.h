#pragma once

#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string_view>

#include "engine/scene/Routines.h"
#include "game/foundation/Enums.h"
#include "kit/online/systems/profanity/IProfanitySystem_core.h"

namespace game::online::systems {

/// Replaces offensive words in texts. May be called on any thread.
class IProfanityFilter_core {
public:
  virtual ~IProfanityFilter_core() = default;
  virtual std::string Replace(const std::string& text) = 0;
  /// Sets the language of the following texts.
  virtual void SetLanguage(game::Language language) = 0;
};

/// A filter that caches its newest results.
class FilterWithDictionary_core : public IProfanityFilter_core {
public:
  std::string Replace(const std::string& text) override;

protected:
  virtual std::string replace(const std::string& text) = 0;

private:
  static constexpr size_t maxDictSize = 100;

  std::mutex lockDict;
  std::map<std::string, std::string> dict;
  /// The keys of `dict`, the oldest first.
  std::deque<std::string> order;
};

/// A filter that uses a function, which masks the words of a list.
class BWFProfanityFilter_core : public FilterWithDictionary_core {
public:
  using Mask = std::function<std::string(std::string_view text)>;

  explicit BWFProfanityFilter_core(Mask mask) : mask(std::move(mask)) {}
  void SetLanguage(game::Language) override {}

protected:
  std::string replace(const std::string& text) override { return mask(text); }

private:
  Mask mask;
};

/// Two filters: that of the program, and that of a platform if it has one. Without a filter a text stays as it is.
class DefaultProfanitySystem_core : public IProfanitySystem_core {
public:
  DefaultProfanitySystem_core(engine::Routines& routines, std::shared_ptr<IProfanityFilter_core> baseFilter,
                              std::shared_ptr<IProfanityFilter_core> platformFilter)
      : BaseProfanityFilter(std::move(baseFilter)),
        PlatformProfanityFilter(std::move(platformFilter)),
        routines(routines) {}

  Task<ProfanityCheckResult_core> ReplaceProfanity(ProfanityCheckMode_core mode, std::string text) override;
  Task<ProfanityCheckListResult_core> ReplaceProfanity(ProfanityCheckMode_core mode,
                                                       std::vector<std::string> texts) override;

  std::shared_ptr<IProfanityFilter_core> BaseProfanityFilter;
  std::shared_ptr<IProfanityFilter_core> PlatformProfanityFilter;

private:
  /// Filters texts on another thread.
  Task<ProfanityCheckListResult_core> replace(std::shared_ptr<IProfanityFilter_core> filter,
                                              std::vector<std::string> texts);
  Task<> until(std::function<bool()> isReady);

  engine::Routines& routines;
};

}  // namespace game::online::systems
