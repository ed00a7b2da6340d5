using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>
/// Wishing pool. It offers random items, of which the player can put five into wish slots. Each day he wins one of them. New offers are free once
/// in a while; buying them earlier costs more each time.
/// </summary>
public class WishingPoolModel() : CampaignModel(Operation.WishingWellInfo, order: 15)
{
    internal const int WishSlots = 5;
    const int WishRedKey = 20915, FREEWISH_REDKEY = WishRedKey * 100 + 1, PoolSlotType = 0, WishSlotType = 1, RewardType = 16;
    const byte HighestRarity = 1;

    /// <summary>An item on offer, in a wish slot, or won. An itemId of 0 stands for an empty slot.</summary>
    public readonly record struct WishingWellItem(int itemId, int itemCount, int rare);

    readonly Redpoint freeWishRedpoint = new(WishRedKey, FREEWISH_REDKEY);
    readonly Redpoint[] wishPointlist = [.. Enumerable.Range(1, WishSlots).Select(static slot => new Redpoint(WishRedKey, FREEWISH_REDKEY + slot))];

    /// <summary>Seconds until the next free refresh of the offers.</summary>
    [Tunable("WishingWellCfg")] int freeRefreshCoolTime { get; set; }
    [Tunable("WishingWellCfg", 2)] string wishingPriceFormula { get; set; } = "";
    [Tunable("WishingIcon")] Dictionary<int, string> wishItemRareDict { get; set; } = [];

    public SortedDictionary<int, WishingWellItem> poolDataDict { get; } = [];
    public SortedDictionary<int, WishingWellItem> wishingDataDict { get; } = [];
    /// <summary>Won items that the player has not claimed yet.</summary>
    public SortedDictionary<int, WishingWellItem> wishingAwardDict { get; } = [];
    /// <summary>Price of the next refresh; null if the formula in the table gives no valid price.</summary>
    public int? wishingPrice { get; private set; }
    /// <summary>True while a paid refresh has to be confirmed. The player can turn the question off.</summary>
    public bool isOpenPrompting { get; set; } = true;
    readonly PriceChangeGuard refreshGuard = new();
    int freeStartTime;

    public event Action? UpdatePoolDataEvent, UpdateWishAwardEvent;

    public override void Init()
    {
        base.Init();
        TunableReader.Fill(this);
        GlobalTimeEvent.Instance.secondEvent += UpdateSecond;
    }

    public override void OnBeforePlayerDataInitialize()
    {
        (freeStartTime, isOpenPrompting, wishingPrice) = (0, true, null);
        foreach (var dictionary in (SortedDictionary<int, WishingWellItem>[])[poolDataDict, wishingDataDict, wishingAwardDict]) dictionary.Clear();
    }

    public OperationWishingWellInfo? GetOperationWishing() =>
        Campaigns.TryGetOperationTime(Kind, out var record) ? record as OperationWishingWellInfo : null;

    static WishingWellItem Read(HAA1A_tagMCActWishingWellPlayerInfo.tagMCPlayerWishingWellItem item) =>
        new((int)item.ItemID, item.ItemCnt, item.IsSpecial);

    public void SetWishingWellPlayerInfo(HAA1A_tagMCActWishingWellPlayerInfo info)
    {
        refreshGuard.OnAnswer();
        (freeStartTime, wishingPrice) = ((int)info.FreeStartTime, GetWishingPrice((int)info.WishCnt));
        foreach (var (i, item) in (info.WellItemInfo ?? []).Index()) poolDataDict[i] = Read(item);
        foreach (var (i, item) in (info.CurAwardItemInfo ?? []).Index()) wishingDataDict[i] = Read(item);
        wishingAwardDict.Clear();
        foreach (var (i, item) in (info.LastAwardItemInfo ?? []).Index()) if (item.ItemID != 0) wishingAwardDict[i] = Read(item);
        OnDataChanged();
        Signals.RaiseEach(UpdateWishAwardEvent);
    }

    public void SetWishingResultInfo(HAA1B_tagMCActWishingDragResult result)
    {
        foreach (var dragInfo in result.InfoList ?? [])
            if (dragInfo.WellType is PoolSlotType or WishSlotType)
                (dragInfo.WellType == PoolSlotType ? poolDataDict : wishingDataDict)[dragInfo.Index] =
                    new((int)dragInfo.ItemID, dragInfo.ItemCnt, dragInfo.IsSpecial);
        OnDataChanged();
    }

    void OnDataChanged()
    {
        UpdateRedpoint();
        Signals.RaiseEach(UpdatePoolDataEvent);
    }

    public bool TryGetPoolDataByIndex(int index, out WishingWellItem item) => poolDataDict.TryGetValue(index, out item) && item.itemId != 0;
    public bool TryGetWishDataByIndex(int index, out WishingWellItem item) => wishingDataDict.TryGetValue(index, out item) && item.itemId != 0;
    public bool TryGetItemRareIcon(int rare, [MaybeNullWhen(false)] out string iconKey) => wishItemRareDict.TryGetValue(rare, out iconKey);

    /// <summary>A formula without a positive result must not make the refresh free, so paid refreshes are then disabled.</summary>
    int? GetWishingPrice(int wishNum)
    {
        if (EvaluatePrice(wishingPriceFormula, wishNum) is > 0 and var price) return price;
        DebugEx.LogError($"WishingWellCfg: \"{wishingPriceFormula}\" gives no price");
        return null;
    }

    /// <param name="refreshCount">Number of refreshes already bought today.</param>
    internal static int EvaluatePrice(string? formula, int refreshCount) => Equation.Calculate<int>(formula, ("refreshCnt", refreshCount));

    /// <summary>Returns true if the next free refresh is still cooling down, and the seconds left.</summary>
    public bool TryGetFreeWishCoolTime(out int seconds)
    {
        seconds = (int)Math.Ceiling(ClockChanges.SecondsLeft(freeStartTime, freeRefreshCoolTime, TimeUtility.ExactSeconds));
        return seconds > 0;
    }

    /// <summary>True if an item of the highest rarity is on offer; a refresh would lose it.</summary>
    public bool IsBestItem() => poolDataDict.Values.Any(static one => one is { itemId: not 0, rare: HighestRarity });

    /// <summary>Marks the first empty wish slot. If all are filled, it marks a free refresh.</summary>
    public override void UpdateRedpoint()
    {
        int emptySlot = IsOpen ? Enumerable.Range(0, WishSlots).Where(slot => !TryGetWishDataByIndex(slot, out _)).FirstOrDefault(-1) : -1;
        for (int slot = 0; slot < WishSlots; slot++) wishPointlist[slot].IsOn = slot == emptySlot;
        freeWishRedpoint.IsOn = IsOpen && emptySlot < 0 && !TryGetFreeWishCoolTime(out _);
    }

    void UpdateSecond()
    {
        if (freeStartTime != 0 && freeWishRedpoint.state == RedPointState.None && IsOpen && !TryGetFreeWishCoolTime(out _)) UpdateRedpoint();
    }

    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    public void SendRefreshWishInfo(int poolIndex, int wishIndex) =>
        Send(new CAA06_tagCMActWishing { SrcWellType = PoolSlotType, SrcIndex = (byte)poolIndex, DesWellType = WishSlotType,
            DesIndex = (byte)wishIndex });
    public void SendRefreshPoolInfo(bool isFree)
    {
        if (CheckIsOpenWithTip() && refreshGuard.TryBegin()) Send(new CAA07_tagCMActWishingRefresh { IsFree = (byte)(isFree ? 1 : 0) });
    }
    public void SendGetAwardQuest() => Send(new CA504_tagCMPlayerGetReward { RewardType = RewardType, DataExStr = "" });
}
