/*
 * Holds one fixed table that lists the component types of the rules, and answers questions about
 * them by position in it. Each row knows how to register its type, how to check the values of a
 * record of that type and which role the type plays. The first use of the table through types()
 * registers all rows in order, so that a position in the registered list, a position in Entries
 * and an id are the same number. The queries first turn a type into its id and then read the row,
 * and a type outside the table gets -1 and a negative answer.
 */
#include "game/rules/model/ComponentTypes.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "engine/world/Record.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/CityType.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/FishMarketTypes.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/KnownValues.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/ScoringType.h"
#include "game/rules/model/State.h"

namespace game {
namespace {

// What a type is for in an action. State also covers whatever is neither expected nor an answer,
// such as undo records and the sources of actions. The role comes from the table and not from the
// suffix of the name: PartnerPayCoinsE is State, and MoveData is an answer.
enum class Role { State, Expected, Answer };

// One row of the table. Plain function pointers hide the C++ type, so that code which knows only
// an id at run time can still reach the right template instance.
struct TypeEntry {
  // Registers the type with the engine and returns its runtime type. It is called once per row,
  // from types().
  engine::ComponentType (*Register)();
  // Expects a record of exactly this row's type, since it reads the record as that type.
  // HasKnownValues ensures this by choosing the row from the record's own type.
  bool (*IsKnown)(const engine::Record&);
  Role Kind;
};

/// The full name of the type T in saved games.
template <typename T>
std::string savedName() {
  // The compiler writes the template argument into this text: Clang as "[T = game::Coins]", GCC as
  // "[with T = game::Coins; ...]". Cutting from behind "game::" up to the first ";" or "]" gives
  // "Coins" with both. This needs a type that is declared in namespace game; for others the search
  // text isn't found. Renaming a type in the code changes its saved name too.
  constexpr std::string_view function = __PRETTY_FUNCTION__;
  constexpr std::string_view before = "T = game::";
  const auto start = function.find(before) + before.size();
  return fmt::format("Dozez.Logic.{}", function.substr(start, function.find_first_of(";]", start) - start));
}

// Registers T as a single component. The name has to be registered before Of is asked for the
// type, so the two steps stay together in one function.
template <typename T>
engine::ComponentType registerComponent() {
  engine::ComponentTypes::Component<T>(savedName<T>());
  return engine::ComponentTypes::Of<T>();
}
// The counterpart for lists, where T is one element of a buffer. Choosing the wrong one of the two
// functions for a row would also change the result of isElement, and with it whether an answer
// counts as a component or as a buffer.
template <typename T>
engine::ComponentType registerElement() {
  engine::ComponentTypes::BufferElement<T>(savedName<T>());
  return engine::ComponentTypes::Of<T>();
}

// Passes the typed value to the HasKnownValues overload for T, not to the one for records at the
// end of this file, which leads here. The condition is an ordinary one, so that overload must also
// exist for RandomizerValues, although it isn't called for it.
template <typename T>
bool isKnown(const engine::Record& record) {
  // Random seeds may exceed LargestNumber.
  return std::is_same_v<T, RandomizerValues> || HasKnownValues(record.As<T>());
}

// These variable templates keep a row of the table down to one word and a type. The word fixes
// both the shape (component or buffer element) and the role, so a new type needs the word that
// fits both.
template <typename T>
constexpr TypeEntry Component{registerComponent<T>, isKnown<T>, Role::State};
template <typename T>
constexpr TypeEntry Element{registerElement<T>, isKnown<T>, Role::State};
template <typename T>
constexpr TypeEntry Expected{registerComponent<T>, isKnown<T>, Role::Expected};
// Same role as Expected, but the action carries a list, for example of options to choose from.
// IsExpected treats both alike.
template <typename T>
constexpr TypeEntry ExpectedElement{registerElement<T>, isKnown<T>, Role::Expected};
// Also used for answers without contents, such as ConfirmEndTurnA, where the presence of the
// component is the whole answer.
template <typename T>
constexpr TypeEntry Answer{registerComponent<T>, isKnown<T>, Role::Answer};
// For answers that consist of several records, such as GainGoodA with one good per element.
template <typename T>
constexpr TypeEntry AnswerElement{registerElement<T>, isKnown<T>, Role::Answer};

// The index of a type in this list is its id. Undo records in saved games contain these ids, so new types have to be
// added at the end, and no type may be moved or removed.
constexpr TypeEntry Entries[] = {
    // clang-format off
    // Actions.h
    Component<PlayerID>,
    Component<LegalCheck>,
    Element<ResultEntityID>,
    Component<Skippability>,
    Component<CurrentActionTag>,
    Component<DoneActionTag>,
    Component<ActionSkippedTag>,
    Component<AutomaticActionTag>,
    Component<CantUndoTag>,
    Component<PotentiallyCantUndoTag>,
    Component<SecretEntityTag>,
    Component<ResultTag>,
    Component<CardSource>,
    Component<ForumTileSource>,
    Component<OtherActionSource>,
    Component<PersonalitySource>,
    Component<ProvinceSource>,
    Component<FishMarketSourceTag>,
    Component<MaxHousesToBuild>,
    Component<DoneMovesCount>,
    Component<ReferredEntity>,
    Component<SelectedForumTileIndex>,
    Component<OtherPlayerActionTarget>,
    Component<PartnerPayCoinsE>,
    Component<DiscardedCardsCount>,
    Component<CoinsFromTradingPostTag>,
    Component<AlternativeCostTag>,
    Component<EnablePraefectusPiscatusModificationTag>,
    // Answers.h
    Answer<BuyA>,
    Answer<BuyColonistA>,
    Answer<BuyGoodFromForumTileA>,
    Answer<ChangePlayerTypeA>,
    Answer<MoveColonistToHarborCityA>,
    Answer<MoveColonistsA>,
    Answer<MoveTokenOnFishMarketA>,
    Answer<PlayForumTileA>,
    Answer<SelectActionA>,
    Answer<SelectCardFromListA>,
    Answer<SelectCardToReturnA>,
    Answer<SelectFishMarketActionA>,
    Answer<SelectForumTileFromBankA>,
    Answer<SelectForumTileFromListA>,
    Answer<SelectForumTileTypeFromListA>,
    Answer<SelectGoodFromListToGainA>,
    Answer<SelectGoodFromListToPayA>,
    Answer<SelectPersonalityA>,
    Answer<SelectProvinceToGainGoodA>,
    Answer<SelectRomanCastleToGetGoodFromA>,
    Answer<SelectStartingPlaceForColonistsA>,
    Answer<SellA>,
    Answer<SellOrKeepGoodA>,
    Answer<SuggestCardToPlayA>,
    Answer<TestA>,
    Answer<TradeA>,
    Answer<TriggerProductionInAProvinceA>,
    AnswerElement<BuildHousesA>,
    AnswerElement<BuyCardsFromBankA>,
    AnswerElement<BuyStartingGoodsA>,
    AnswerElement<ExchangeGoodsA>,
    AnswerElement<GainGoodA>,
    AnswerElement<MoveColonistsToTradingPostsA>,
    AnswerElement<MoveData>,
    AnswerElement<PayGoodsA>,
    AnswerElement<TestB>,
    Answer<ChangeBuyCardFromBankA>,
    Answer<ChangePraefectusMagnusOwnerA>,
    Answer<ChangeStorehouseSpaceA>,
    Answer<ConfirmBuyColonistA>,
    Answer<ConfirmColonistsMovementA>,
    Answer<ConfirmEndTurnA>,
    Answer<ConvertAllGoodsToCoinsA>,
    Answer<EnableOrDisablePlayPraefectusPiscatusA>,
    Answer<GainAdditionalFishFromPraefectusPiscatusA>,
    Answer<GainCoinsA>,
    Answer<MoveBonusFoodToNextProvinceA>,
    Answer<PayCoinsA>,
    Answer<PlayOtherPlayerDiscardedCardA>,
    Answer<PlayOwnLastPlayedCardA>,
    Answer<ProduceGoodInAllCitiesA>,
    Answer<ReturnCardsToHandA>,
    Answer<SelectCardFromHandA>,
    Answer<ShowHintRuleA>,
    Answer<StartTurnAsAPartnerA>,
    Answer<SwitchParallelTurnsA>,
    Answer<TriggerEndGameA>,
    Answer<TriggerForumTileSetupA>,
    Answer<TriggerGainCoinsForColonistsOnBoardA>,
    Answer<TriggerGainCoinsFromProvincesA>,
    Answer<TriggerGainCoinsPerHousesInProvincesA>,
    Answer<TriggerGainGoodsPerHousesInProvincesA>,
    Answer<TriggerMoveColonistsA>,
    Answer<TriggerSetupColonistInTeamPlayA>,
    Answer<TriggerSetupSelectForumTilesA>,
    Component<EmptyComponentData>,
    Element<EmptyBufferType>,
    // Expected.h
    Expected<BuyCardsFromBankE>,
    Expected<BuyE>,
    Expected<BuyGoodFromForumTileE>,
    Expected<ChangeBuyCardFromBankE>,
    Expected<ChangeStorehouseSpaceE>,
    Expected<ConvertAllGoodsToCoinsE>,
    Expected<EnableOrDisablePlayPraefectusPiscatusE>,
    Expected<ExchangeGoodsE>,
    Expected<GainAdditionalFishFromPraefectusPiscatusE>,
    Expected<GainCoinsE>,
    Expected<PayCoinsE>,
    Expected<ProduceGoodInAllCitiesE>,
    Expected<SelectForumTileFromBankE>,
    Expected<SellE>,
    Expected<SellOrKeepGoodE>,
    Expected<StartTurnAsAPartnerE>,
    Expected<SwitchParallelTurnsE>,
    Expected<TradeE>,
    Expected<TriggerGainCoinsPerHousesInProvincesE>,
    Expected<TriggerGainGoodsPerHousesInProvincesE>,
    Expected<TriggerMoveColonistsE>,
    ExpectedElement<BuildHousesE>,
    ExpectedElement<BuyColonistE>,
    ExpectedElement<GainGoodE>,
    ExpectedElement<MoveColonistsToTradingPostsE>,
    ExpectedElement<PayGoodsE>,
    ExpectedElement<SelectActionE>,
    ExpectedElement<SelectCardFromListE>,
    ExpectedElement<SelectCardToReturnE>,
    ExpectedElement<SelectFishMarketActionE>,
    ExpectedElement<SelectForumTileFromListE>,
    ExpectedElement<SelectForumTileTypeFromListE>,
    ExpectedElement<SelectGoodFromListToGainE>,
    ExpectedElement<SelectGoodFromListToPayE>,
    ExpectedElement<SelectPersonalityE>,
    ExpectedElement<SelectRomanCastleToGetGoodFromE>,
    ExpectedElement<SelectStartingPlaceForColonistsE>,
    Expected<BuyStartingGoodsE>,
    Expected<ChangePlayerTypeE>,
    Expected<ChangePraefectusMagnusOwnerE>,
    Expected<ConfirmBuyColonistE>,
    Expected<ConfirmColonistsMovementE>,
    Expected<ConfirmEndTurnE>,
    Expected<EndGameFlagE>,
    Expected<MoveBonusFoodToNextProvinceE>,
    Expected<MoveColonistToHarborCityE>,
    Expected<MoveColonistsE>,
    Expected<MoveTokenOnFishMarketE>,
    Expected<PlayForumTileE>,
    Expected<PlayOtherPlayerDiscardedCardE>,
    Expected<PlayOwnLastPlayedCardE>,
    Expected<ReturnCardsToHandE>,
    Expected<SelectCardFromHandE>,
    Expected<SelectProvinceToGainGoodE>,
    Expected<ShowHintRuleE>,
    Expected<SuggestCardToPlayE>,
    Expected<TestE>,
    Expected<TriggerEndGameE>,
    Expected<TriggerForumTileSetupE>,
    Expected<TriggerGainCoinsForColonistsOnBoardE>,
    Expected<TriggerGainCoinsFromProvincesE>,
    Expected<TriggerProductionInAProvinceE>,
    Expected<TriggerSetupColonistInTeamPlayE>,
    Expected<TriggerSetupSelectForumTilesE>,
    // ForumModifiers.h
    Component<BuildAnyWithoutPayingBricksTag>,
    Component<BuildHousesForOneSestertriiLessEachTag>,
    Component<BuildOnceInSaltCityPayingOnlyToolTag>,
    Component<BuildOneHouseWithoutPayingCoinsTag>,
    Component<FreeHouseBuildingTag>,
    Element<BuildUsingOneOtherAdjacentColonist>,
    Component<BuyGoodsForFree>,
    Component<GetAdditionalCoinsForEveryGoodSold>,
    Component<GetAdditionalCoinsForSpecificGoodSold>,
    Component<SellForLessCoins>,
    Component<MoveThroughColonistsForFreeTag>,
    Component<EmeritusScipioFishMarketTag>,
    Component<ServiusMarcellusModificationTag>,
    Component<ChangeTradeActionToTheSameType>,
    Element<GoodTypeWithQuantityComponent>,
    // Results.h
    Component<ComponentModificationWithCustomIdResult>,
    Component<ActionInsertedResult>,
    Component<ActionRemovedResult>,
    Component<ActionArchivedResult>,
    Element<SelectActionAddedResult>,
    Component<CurrentRoundChangedResult>,
    Component<GameDataChangedResult>,
    Component<PlayerTypeChangedResult>,
    Component<ArchitectsPlayerdTillTribuneResetResult>,
    Component<StartingGoodsBoughtResult>,
    Component<ColonistCountChangedResult>,
    Component<ColonistsCountChangedResult>,
    Element<ProvinceStatusChangedEffect>,
    Element<ProvinceProductionGoodChangedResult>,
    Component<ProvinceProductionCoinChangedResult>,
    Element<ConvertAllGoodsToCoinsResult>,
    Component<GainGoodsModifiedEntityResult>,
    Element<GainGoodsModifiedGoodsResult>,
    Component<CoinsOnFishMarketSpotChangedResult>,
    Element<CardInBankIndexChangedResult>,
    Element<DiscardedCardIndexChangedResult>,
    Element<ForumTileIndexChangedResult>,
    Component<LastCopiedCardByDyplomatChanged>,
    Component<CardsReturnedToHandResult>,
    Component<ChangeTradeActionToTheSameTypeResult>,
    Component<LuciusFlaviusModificationResult>,
    Component<SextusPompeiusModificationResult>,
    Component<EmeriusScipioModificationResult>,
    Component<AppiusArcadiusModificationResult>,
    // State.h
    Component<Order>,
    Component<Coins>,
    Component<Name>,
    Component<ColorComponent>,
    Component<PlayerTypeComponent>,
    Component<UnbuiltHouses>,
    Component<TeamPlayerID>,
    Component<CurrentPlayerTag>,
    Component<BigTurnOwnerTag>,
    Component<PraefectusMagnusTag>,
    Component<LastCopiedCardByDyplomat>,
    Element<StorehouseGood>,
    Component<ColonistsCount>,
    Component<StorageSpace>,
    Component<CustomID>,
    Component<ArrayIndex>,
    Component<CityTypeComponent>,
    Component<ProvinceID>,
    Component<HousesHolder>,
    Component<ProductionGood>,
    Component<HarborTag>,
    Element<LandColonistHolder>,
    Element<SeaColonistHolder>,
    Component<VirtualColonistHolder>,
    Component<StartingPlace>,
    Component<RomanCastleComponent>,
    Element<LinkedCity>,
    Component<AllowMultipleColonistsTag>,
    Component<AllowPassOverIfColonistPresent>,
    Component<TradingPost>,
    Component<TradingPostProvinceTag>,
    Component<ProvinceStatus>,
    Component<ProductionCoins>,
    Component<BonusFoodProvince>,
    Component<BonusFoodActiveProvinceTag>,
    Component<FreeChoiceGoodProvince>,
    Component<ImmutableProvinceTag>,
    Element<Personality>,
    Component<CardScoring>,
    Element<AdditionalCardScoring>,
    Component<MinervaCardScoring>,
    Element<Cost>,
    Component<DeckIndex>,
    Component<CardInBank>,
    Component<CardInHandTag>,
    Component<DiscardedCard>,
    Component<TolvarineCard>,
    Component<ForumTile>,
    Component<ForumTileInBank>,
    Component<ForumTileInHandTag>,
    Component<PlayForumTileImmediatelyAfterGainTag>,
    Element<FishMarketSpot>,
    Component<EnablePraefectusPiscatusToggle>,
    Component<GameData>,
    Component<RulesData>,
    Component<RandomizerValues>,
    Component<RoundCounter>,
    Component<CustomIDSystemCounter>,
    Component<PlayersThatTriggeredShowHint>,
    Element<PlayersTurnCountData>,
    Element<PlayedArchitectsTillLastTribuneCounter>,
    Component<TimelineTruncateData>,
    Component<TimelineList>,
    Element<TimelineListElement>,
    // clang-format on
};

/// All component types of the rules. The index is the id.
const std::vector<engine::ComponentType>& types() {
  // A local static is initialized once, by the first caller, and C++ makes other threads wait
  // until that is done. Later calls only return the finished list.
  static const std::vector<engine::ComponentType> registered = [] {
    std::vector<engine::ComponentType> result;
    // The order of this loop makes ids work: PlayerID is pushed first and gets 0, LegalCheck 1,
    // ResultEntityID 2. Skipping a row here would shift all later positions against Entries, which
    // is indexed with the same ids.
    for (const TypeEntry& entry : Entries) result.push_back(entry.Register());
    return result;
  }();
  return registered;
}

// The check for a negative id has to come first, since a type that isn't in the table has the id
// -1 and would otherwise read in front of the array. Such a type has no role at all, not even
// State.
bool hasRole(engine::ComponentType type, Role role) {
  const int32_t id = GetComponentId(type);
  return id >= 0 && Entries[id].Kind == role;
}

// Asks the engine for the shape, because the row itself doesn't store it. The callers test the
// role first, so that this is asked only for types of the table.
bool isElement(engine::ComponentType type) {
  return engine::ComponentTypes::Info(type).Shape == engine::ComponentShape::Buffer;
}

}  // namespace

// Called only for its side effect: the first call of types() registers everything, and the
// returned list isn't needed.
void RegisterComponentTypes() {
  types();
}

// A linear search over the whole list, whose cost grows with the position of the type. As it goes
// through types(), it also triggers the registration if that hasn't happened yet.
int32_t GetComponentId(engine::ComponentType componentType) {
  const auto found = std::ranges::find(types(), componentType);
  // The distance from the beginning is the id: for Skippability, the fourth row, it is 3.
  return found == types().end() ? -1 : static_cast<int32_t>(found - types().begin());
}

// The reverse of GetComponentId. Ids can come from saved undo records, so the range is checked on
// both sides: 2 gives ResultEntityID, while -1 or the size of the list gives an empty type instead
// of reading outside the list.
engine::ComponentType GetComponentType(int32_t componentTypeId) {
  const bool exists = componentTypeId >= 0 && componentTypeId < static_cast<int32_t>(types().size());
  return exists ? types()[componentTypeId] : engine::ComponentType{};
}

// Holds for both shapes: BuyE, a component, and GainGoodE, a buffer element, are both expected.
// For answers, the two shapes have separate functions.
bool IsExpected(engine::ComponentType type) {
  return hasRole(type, Role::Expected);
}

// True for BuyA and for the empty ConfirmEndTurnA, false for GainGoodA, which is a buffer element,
// and for BuyE, which isn't an answer.
bool IsComponentAnswer(engine::ComponentType type) {
  return hasRole(type, Role::Answer) && !isElement(type);
}

// True for GainGoodA and MoveData, false for BuyA. For a type with the answer role, exactly one of
// this function and IsComponentAnswer is true.
bool IsBufferAnswer(engine::ComponentType type) {
  return hasRole(type, Role::Answer) && isElement(type);
}

// Checks one record, so a list has to be checked element by element. The role plays no part: a
// State record with possible values passes as well, so whether a player may send the type is a
// separate question for IsComponentAnswer and IsBufferAnswer.
bool HasKnownValues(const engine::Record& record) {
  const int32_t id = GetComponentId(record.Type());
  // A type outside the table is rejected before its contents are looked at, since there is no row
  // that could read them.
  return id >= 0 && Entries[id].IsKnown(record);
}

}  // namespace game
