/*
 * Filters texts on a worker thread while the calling coroutine waits in a routine, so the caller
 * is never blocked. A single text travels as a list of one, and each mode picks which filters the
 * list passes. FilterWithDictionary_core adds a cache under a mutex, since several checks may call
 * the same filter at once.
 */
#include "kit/online/systems/profanity/DefaultProfanitySystem_core.h"

#include <future>
#include <stdexcept>

#include "game/foundation/GlobalPrefs_core.h"

namespace game::online::systems {

std::string FilterWithDictionary_core::Replace(const std::string& text) {
  {
    const std::lock_guard lock(lockDict);
    if (const auto known = dict.find(text); known != dict.end()) return known->second;
  }
  // Runs without the lock, so a slow filter doesn't hold up other threads. Two threads may thus
  // work on the same text; the emplace below then fails for the later one, which keeps its key
  // from entering `order` twice.
  auto replaced = replace(text);
  const std::lock_guard lock(lockDict);
  if (!dict.emplace(text, replaced).second) return replaced;
  order.push_back(text);
  // The 101st text pushes out the one added first; a cache hit doesn't renew an entry's place.
  if (order.size() > maxDictSize) {
    dict.erase(order.front());
    order.pop_front();
  }
  return replaced;
}

Task<ProfanityCheckResult_core> DefaultProfanitySystem_core::ReplaceProfanity(ProfanityCheckMode_core mode,
                                                                              std::string text) {
  std::vector<std::string> texts = {std::move(text)};
  auto checked = co_await ReplaceProfanity(mode, texts);
  ProfanityCheckResult_core result;
  result.Result = std::move(checked.Result.front());
  result.AnythingReplaced = checked.AnythingChanged;
  co_return result;
}

Task<ProfanityCheckListResult_core> DefaultProfanitySystem_core::ReplaceProfanity(ProfanityCheckMode_core mode,
                                                                                  std::vector<std::string> texts) {
  switch (mode) {
    case ProfanityCheckMode_core::BaseFilterOnly:
      co_return co_await replace(BaseProfanityFilter, texts);
    case ProfanityCheckMode_core::PlatformFilterOnly:
      co_return co_await replace(PlatformProfanityFilter, texts);
    case ProfanityCheckMode_core::AllFilters: {
      const auto base = co_await replace(BaseProfanityFilter, texts);
      // The platform's filter gets the output of the base filter, not the original texts.
      co_return co_await replace(PlatformProfanityFilter, base.Result);
    }
    default:
      throw std::invalid_argument("no mode of checking texts");
  }
}

Task<> DefaultProfanitySystem_core::until(std::function<bool()> isReady) {
  const auto completion = std::make_shared<Completion<>>();
  routines.Start(engine::Later(engine::Until(std::move(isReady)), [completion] { completion->Answer(); }));
  return Task<>(*completion);
}

Task<ProfanityCheckListResult_core> DefaultProfanitySystem_core::replace(std::shared_ptr<IProfanityFilter_core> filter,
                                                                         std::vector<std::string> texts) {
  ProfanityCheckListResult_core result;
  if (!filter) {
    result.Result = std::move(texts);
    co_return result;
  }
  filter->SetLanguage(GlobalPrefs_core::Instance().Language());
  // Captures copies, because the check runs on another thread; the copied pointer keeps the filter
  // alive until it ends.
  const auto check = [filter, texts] {
    std::vector<std::string> checked;
    for (const auto& text : texts) checked.push_back(filter->Replace(text));
    return checked;
  };
  // A std::function needs a copyable callable, and a plain std::future can't be copied, hence
  // share().
  const auto checked = std::async(std::launch::async, check).share();
  const std::function<bool()> isReady = [checked] {
    // A wait of zero seconds only asks for the state and returns at once.
    return checked.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  };
  co_await until(isReady);
  result.Result = checked.get();
  result.AnythingChanged = result.Result != texts;
  co_return result;
}

}  // namespace game::online::systems
