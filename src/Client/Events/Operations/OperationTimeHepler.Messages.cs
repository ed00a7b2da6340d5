/*
 * Turns the server's event records into entries of operationDict. The methods that take a record
 * hand UpdateOperation, directly or through UpdateDailyTaskOperation, the kind of event, its
 * dates, a level, sometimes opening hours, and a fill action for the values that only this event
 * has. UpdateOperation closes the event if a date is empty. Otherwise it parses dates and hours,
 * finds or creates the record, resets it, sets the common values, runs the fill action and raises
 * operationTimeUpdateEvent unless told not to. Fill actions depend on this order, since several of
 * them append to lists that Reset empties.
 */
using System.Globalization;

namespace Vexal.UI;

// Reads the server's records about events. A record without a start or end date closes the event.
public partial class OperationTimeHepler
{
    /// <summary>
    /// AddExpRate holds only the addition, so NormalFactor is added to get the whole factor. An
    /// ActivityTime of null gives a record without opening hours.
    /// </summary>
    public void UpdateMultipleExp(HAC06_tagGCMultiExpRateInfo info) =>
        UpdateOperation<OperationMultiExp>(Operation.MultipleExp, info.StartDate, info.EndtDate, info.LimitLV,
            record => record.multiple = (int)info.AddExpRate + OperationMultiExp.NormalFactor,
            info.ActivityTime?.Select(static slot => (slot.StartTime, slot.EndtTime)));

    public void UpdateConsumeRebate(HAA09_tagMCCostRebateInfo info) =>
        UpdateOperation<OperationConsumeRebate>(Operation.ConsumeRebate, info.StartDate, info.EndtDate, info.LimitLV, record =>
        {
            // The server sends flags as bytes. Only 1 counts as true, and any other value is
            // false.
            record.dayReset = info.IsDayReset == 1;
            record.ParseRebate(info);
        });

    public void UpdateFlashSale(HAA11_tagMCSpringSaleInfo info) =>
        UpdateOperation<OperationFlashSale>(Operation.FlashSale, info.StartDate, info.EndtDate, info.LimitLV, record =>
        {
            (record.dayReset, record.inAdvanceMinute) = (info.IsDayReset == 1, info.AdvanceMinutes);
            // Appends to flashShops, which Reset has emptied just before.
            record.ParsePackage(info);
        }, info.ActivityTime?.Select(static slot => (slot.StartTime, slot.EndtTime)));

    public void UpdateGiftPackage(HAA12_tagMCFlashGiftbagInfo info) =>
        UpdateOperation<GiftPackageClass>(Operation.GiftPackage, info.StartDate, info.EndtDate, info.LimitLV, record =>
        {
            (record.dayReset, record.inAdvanceMinute) = (info.IsDayReset == 1, info.AdvanceMinutes);
            record.ParsePackage(info);
        }, info.ActivityTime?.Select(static slot => (slot.StartTime, slot.EndtTime)));

    public void UpdateFlashRushToBuy(HAA17_tagMCFlashSaleInfo info) =>
        UpdateOperation<OperationFlashRushToBuy>(Operation.FlashRushToBuy, info.StartDate, info.EndtDate, info.LimitLV, record =>
        {
            (record.dayReset, record.inAdvanceMinute) = (info.IsDayReset == 1, info.AdvanceMinutes);
            // ParsePackage compares each shop's TimeIndex with times.Count, so the hours must
            // already be in the record. With two opening hours, a shop with TimeIndex 2 is left
            // out; if the hours were added later, every shop would be.
            record.ParsePackage(info);
        }, info.ActivityTime?.Select(static slot => (slot.StartTime, slot.EndtTime)));

    /// <summary>Passes the event's tasks on to its feature. No update event is raised here, because the feature raises its own.</summary>
    public void UpdateBossReborn(HAB04_tagMCBossRebornInfo info) =>
        UpdateOperation<OperationBossReborn>(Operation.BossReborn, info.StartDate, info.EndtDate, info.LimitLV, record =>
        {
            record.resetType = info.ResetType;
            // The tasks go to BossRebornModel and not into the event's record. Missing tasks are
            // passed as an empty list. A record that closes the event does not get here, so the
            // model is not called then.
            BossRebornModel.Instance.UpdateTaskBaseInfos(info.TaskInfo ?? []);
        }, raisesUpdate: false);

    public void RefreshFairyCeremonyInfo(HAC09_tagGCFairyCeremonyInfo info) =>
        UpdateOperation<OperationBase>(Operation.FairyCeremony, info.StartDate, info.EndtDate, info.LimitLV,
            record => record.resetType = info.ResetType);

    public void RefreshNewYearFairyCeremonyInfo(HAC0B_tagGCNewFairyCeremonyInfo info) =>
        UpdateOperation<OperationBase>(Operation.NewYearFairyCeremony, info.StartDate, info.EndtDate, info.LimitLV,
            record => record.resetType = info.ResetType);

    /// <summary>
    /// The reset type is always 1 for this event and does not come from the server's record.
    /// </summary>
    public void RefreshNTimesPractice(HAC0A_tagGCMultiRealmPointInfo info) =>
        UpdateOperation<OperationMultipleRealmPoint>(Operation.MultipRealmPoint, info.StartDate, info.EndtDate, info.LimitLV,
            record => (record.limitRealmPoint, record.multiplePractice, record.resetType) = ((int)info.LimitPoint, info.Multiple, 1));

    public void UpdateWishingWellInfo(HAA19_tagMCActWishingWellInfo info) =>
        UpdateOperation<OperationWishingWellInfo>(Operation.WishingWellInfo, info.StartDate, info.EndtDate, info.LimitLV, record =>
        {
            (record.dayReset, record.resetType) = (info.IsDayReset == 1, info.ResetType);
            record.ParsePackage(info);
        });

    /// <summary>
    /// ActNum chooses the entry: 1 is stored as AccumulateRecharge, anything else as
    /// DaysAccumulateRecharge. Both use the same class but have separate records, so an empty date
    /// closes only the one that ActNum selects.
    /// </summary>
    public void UpdateAccumulateRecharge(HAA1D_tagMCActTotalRechargeInfo info) =>
        UpdateOperation<OperationAccumulateRecharge>(info.ActNum == 1 ? Operation.AccumulateRecharge : Operation.DaysAccumulateRecharge,
            info.StartDate, info.EndtDate, info.LimitLV, record =>
            {
                (record.dayReset, record.ActNum) = (info.IsDayReset == 1, info.ActNum);
                record.ParseAccumulateRecharge(info);
            });

    public void RefreshLoginReward(HAA0C_tagMCActLoginAwardInfo info) =>
        UpdateDailyTaskOperation(Operation.LoginReward, info.StartDate, info.EndtDate, info.LimitLV, info.IsDayReset, info.ResetType,
            info.AdvanceMinutes);

    public void SpringFestival(HAA20_tagMCFeastWeekPartyInfo info) =>
        UpdateDailyTaskOperation(Operation.SpringFestival, info.StartDate, info.EndtDate, info.LimitLV, info.IsDayReset, info.ResetType,
            info.AdvanceMinutes);

    public void OpenServiceAchievement(HAA0A_tagMCWeekPartyInfo info) =>
        UpdateDailyTaskOperation(Operation.OpenServiceAchievement, info.StartDate, info.EndtDate, info.LimitLV, info.IsDayReset, info.ResetType,
            info.AdvanceMinutes);

    /// <summary>
    /// Shared by the events that need only dates, a level, reset rules and an announcement time.
    /// They have no opening hours, so none are passed.
    /// </summary>
    void UpdateDailyTaskOperation(Operation type, string from, string to, int level, byte dayReset, byte resetType, ushort advance) =>
        UpdateOperation<EventDaysTime>(type, from, to, level,
            record => (record.dayReset, record.resetType, record.inAdvanceMinute) = (dayReset == 1, resetType, advance));

    /// <summary>The festival's red envelopes are reset each day.</summary>
    public void OnReceivePackage(HAC11_tagGCFeastRedPacketInfo info) =>
        UpdateOperation<OperationFestivalRedpack>(Operation.FestivalRedpack, info.StartDate, info.EndtDate, info.LimitLV, record =>
        {
            (record.dayReset, record.resetType) = (true, info.ResetType);
            record.ParsePackage(info);
        });

    public void UpdateLuckyTreasure(HAA1F_tagMCLuckyTreasureInfo info) =>
        UpdateOperation<OperationLuckyTreasure>(Operation.LuckyTreasure, info.StartDate, info.EndtDate, info.LimitLV, record =>
        {
            (record.resetType, record.sumLuckPoint) = (info.ResetType, info.LuckyPoint);
            record.ParsePackage(info);
        });

    /// <summary>
    /// The level is fixed at 1 here and is not read from the server's record.
    /// </summary>
    public void UpdateMultiRechargePackage(HAA27_tagMCActRechargePrizeInfo info) =>
        UpdateOperation<OperationMultiRecharge>(Operation.MultiRecharge, info.StartDate, info.EndtDate, 1, record =>
        {
            record.dayReset = info.IsDayReset == 1;
            record.ParseMultiRecharge(info);
        });

    /// <summary>
    /// The level 0 has no effect on whether the event is open, because OperationCZBM overrides
    /// SatisfyOpenCondition and ignores limitLv.
    /// </summary>
    public void UpdateCZBMRecharge(HAA31_tagMCActGrowupBuyInfo info) =>
        UpdateOperation<OperationCZBM>(Operation.CZBMGift, info.StartDate, info.EndtDate, 0, record => record.ParseGrowupBuyInfo(info));

    /// <summary>
    /// Replaces the data of an event. The record object stays the same, so that everybody who holds it sees the new values. Dates and hours are
    /// parsed first: if that fails, the old data stays unchanged.
    /// </summary>
    void UpdateOperation<T>(Operation type, string from, string to, int level, Action<T> fill, IEnumerable<(string, string)>? slots = null,
        bool raisesUpdate = true)
        where T : OperationBase, new()
    {
        (from, to) = (UIHelper.ServerStringTrim(from), UIHelper.ServerStringTrim(to));
        // One empty date is enough to close the event. This happens before any parsing, and fill
        // is not run. ForceStopOperation raises the close and end events itself, even if the event
        // was not stored, and raisesUpdate has no influence on them.
        if (from == "" || to == "")
        {
            ForceStopOperation(type);
            return;
        }
        // A date with the wrong number of parts becomes an invalid date, but a part that is not a
        // number throws here, before the stored record is touched.
        var (first, last) = (ParseOperationDate(from), ParseOperationDate(to));
        // The list is built at once on purpose. A lazy query would parse the hours only in
        // AddRange, when Reset has already removed the old data.
        List<OperationTime> hours = [.. (slots ?? []).Select(static slot => ParseOperationTime(slot.Item1, slot.Item2))];
        // An entry of another class than T also counts as not found and is replaced. After
        // ForceStopOperation the entry is gone, so the next record from the server creates a new
        // object, and holders of the old one no longer see changes.
        if (!TryGetOperation<T>(type, out var record)) operationDict[type] = record = new T();
        // Must run before fill: methods such as ParseAccumulateRecharge only append, so without it
        // a second record from the server would double the rewards.
        record.Reset();
        (record.startDate, record.endDate, record.limitLv) = (first, last, level);
        record.times.AddRange(hours);
        fill(record);
        // Raised last, so that listeners find the complete record. If fill throws, they are not
        // notified.
        if (raisesUpdate) Signals.RaiseEach(operationTimeUpdateEvent, type);
    }

    /// <summary>Reads "2025-1-31". A text without three parts gives an invalid date.</summary>
    public static OperationDate ParseOperationDate(string date) =>
        ParseNumbers(date, '-', 3) is [var year, var month, var day] ? new(year, month, day) : default;

    /// <summary>Reads "9:30" and "12:00". Texts without two parts give empty opening hours.</summary>
    public static OperationTime ParseOperationTime(string startTime, string endTime) =>
        ParseNumbers(startTime, ':', 2) is [var hour, var minute] && ParseNumbers(endTime, ':', 2) is [var endHour, var endMinute]
            ? new(hour, minute, endHour, endMinute) : default;

    /// <summary>
    /// Splits the text and returns exactly count numbers, or an empty array if the number of pieces
    /// differs. The callers' list patterns then fail and they return default: "2025-1" gives the
    /// date 0-0-0, which is not valid, and "9" as a start time gives 00:00-00:00, for which
    /// CompareTime returns 1 at any time of day.
    /// </summary>
    static int[] ParseNumbers(string text, char between, int count)
    {
        var pieces = UIHelper.ServerStringTrim(text).Split(between);
        // Pieces that are not numbers, as in "2025-x-1", throw instead of giving an empty array.
        // The invariant culture keeps the result independent of the player's system language.
        return pieces.Length == count ? Array.ConvertAll(pieces, static piece => int.Parse(piece, CultureInfo.InvariantCulture)) : [];
    }
}
