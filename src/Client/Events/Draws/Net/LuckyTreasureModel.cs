namespace Vexal.UI;

/// <summary>Lucky treasure, a draw that costs diamonds and is free once a day. The last prize of the list is the grand prize.</summary>
public class LuckyTreasureModel() : CampaignModel(Operation.LuckyTreasure, order: 20)
{
    const int LuckyTreasureKey = 20920, MaxNewsLines = 12;

    readonly Redpoint freeLuckyTreasureRedpoint = new(LuckyTreasureKey, LuckyTreasureKey * 100 + 1),
        LoginLuckyTreasureRedpoint = new(LuckyTreasureKey, LuckyTreasureKey * 100 + 2);

    [Tunable("LuckyAppraisal")] public int luckyTreasurePrice { get; private set; }

    /// <summary>True while draws continue automatically.</summary>
    public bool isAutoLuckyTreasure { get; set; }
    public int curLuckValue { get; private set; }
    public bool isFree { get; private set; }
    /// <summary>Result of the last draw; null if it brought nothing.</summary>
    public OperationLuckyTreasure.LuckyTreasureItem? curLuckyItem { get; private set; }
    /// <summary>All prizes won since the automatic draws began.</summary>
    public List<OperationLuckyTreasure.LuckyTreasureItem> autoLuckyItems { get; } = [];
    /// <summary>Names of the players who won the grand prize, newest first.</summary>
    public List<string> resultInfolist { get; private set; } = [];
    /// <summary>Blocks a second draw until the result of the first has arrived, because the price can change from free to paid in between.</summary>
    readonly PriceChangeGuard drawGuard = new();

    public event Action? UpdateLuckyResultEvent, UpdateMessageEvent;

    public override void Init()
    {
        base.Init();
        TunableReader.Fill(this);
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo += UpdateLuckyMessage;
    }

    /// <summary>The free draw belongs to the old hero, so all values are reset for the new one.</summary>
    public override void OnBeforePlayerDataInitialize() =>
        (isAutoLuckyTreasure, isFree, curLuckValue, curLuckyItem) = (false, false, 0, null);

    public override void UpdateRedpoint()
    {
        freeLuckyTreasureRedpoint.IsOn = IsOpen && isFree;
        LoginLuckyTreasureRedpoint.IsOn = IsOpen && !IsSeen;
    }

    public OperationLuckyTreasure? GetOperation() => Campaigns.TryGetOperationTime(Kind, out var record) ? record as OperationLuckyTreasure : null;

    public bool IsEnoughMoney()
    {
        if (isFree || Diamonds.CanPay(luckyTreasurePrice)) return true;
        isAutoLuckyTreasure = false;
        return false;
    }

    /// <summary>
    /// Returns true if the event is still running and the hero can pay and has room in his bag. Otherwise it shows the player the reason.
    /// </summary>
    public bool IsSatifyLuckyTreasure()
    {
        if (!CheckIsOpenWithTip())
        {
            isAutoLuckyTreasure = false;
            return false;
        }
        if (!IsEnoughMoney()) return false;
        if (PackModel.Instance.GetEmptyGridCount(PackType.Item) > 0) return true;
        isAutoLuckyTreasure = false;
        SysNotifyMgr.Instance.ShowTip("GeRen_qorth_676165", (int)PackType.Item);
        return false;
    }

    public void SendStartLuckyTreasure()
    {
        if (isAutoLuckyTreasure ? drawGuard.TryBeginWithoutPause(IsSatifyLuckyTreasure) : drawGuard.TryBegin(IsSatifyLuckyTreasure))
            GameNetSystem.Instance.SendInfo(new CAA08_tagCMStartLuckyTreasure());
    }

    public void UpdateLuckyTreasureResult(HAA1E_tagMCLuckyTreasureResultInfo result)
    {
        drawGuard.OnAnswer();
        (curLuckValue, isFree) = (result.LuckyPoint, result.HasFree == 0);
        curLuckyItem = result.ItemID == 0 ? null : new((int)result.ItemID, result.ItemCnt, result.IsBind);
        if (isAutoLuckyTreasure && curLuckyItem is { } item) autoLuckyItems.Add(item);
        Signals.RaiseEach(UpdateLuckyResultEvent);
        if (IsBigLuckItem() && !WindowCenter.Instance.IsOpen<BestLuckyTreasureItemWin>()) WindowCenter.Instance.Open<BestLuckyTreasureItemWin>();
        UpdateRedpoint();
    }

    /// <summary>True if the last draw has brought the grand prize.</summary>
    public bool IsBigLuckItem() =>
        curLuckyItem is { } won && GetOperation() is { } record && record.TryGetLuckBigAward(out var best) && best.itemId == won.itemId;

    /// <summary>Number of draws until the grand prize is certain; 1 if the next draw brings it.</summary>
    internal int DrawsToGrandPrize => Math.Max(0, (GetOperation()?.sumLuckPoint ?? 0) - curLuckValue) + 1;

    void UpdateLuckyMessage(HA003_tagUniversalGameRecInfo records)
    {
        const int luckyTreasureType = 12;
        if (records.Type != luckyTreasureType) return;
        resultInfolist = [.. (records.UniversalGameRec ?? []).Reverse().Take(MaxNewsLines)
            .Select(static one => UIHelper.FormatPlayerText(one.StrValue1))];
        Signals.RaiseEach(UpdateMessageEvent);
    }
}
