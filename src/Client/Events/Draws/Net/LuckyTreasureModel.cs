namespace Vexal.UI;

/// <summary>Lao's net. A cast costs some diamonds, and nothing once a day; the last of its things is the wish.</summary>
public class LuckyTreasureModel() : CampaignModel(Operation.LuckyTreasure, 20)
{
    const int LuckyTreasureKey = 20920, Lines = 12;

    readonly Redpoint freeLuckyTreasureRedpoint = new(LuckyTreasureKey, LuckyTreasureKey * 100 + 1),
        LoginLuckyTreasureRedpoint = new(LuckyTreasureKey, LuckyTreasureKey * 100 + 2);

    [Tunable("LuckyAppraisal")] public int luckyTreasurePrice { get; private set; }

    /// <summary>It goes on casting until the player, his purse or his luck ends it.</summary>
    public bool isAutoLuckyTreasure { get; set; }
    public int curLuckValue { get; private set; }
    public bool isFree { get; private set; }
    /// <summary>What the last cast brought; none for nothing.</summary>
    public OperationLuckyTreasure.LuckyTreasureItem? curLuckyItem { get; private set; }
    /// <summary>All that came while it went on by itself.</summary>
    public List<OperationLuckyTreasure.LuckyTreasureItem> autoLuckyItems { get; } = [];
    /// <summary>Who has had the wish, the last of them first.</summary>
    public List<string> resultInfolist { get; private set; } = [];
    /// <summary>The next cast may cost something after one that was free: a second press waits for what the first has brought.</summary>
    readonly RisingPrice cast = new();
    bool isSeen;

    public event Action? UpdateLuckyResultEvent, UpdateMessageEvent;

    public override void Init()
    {
        base.Init();
        TunableReader.Fill(this);
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo += UpdateLuckyMessage;
    }

    /// <summary>Another hero's free cast is not his.</summary>
    public override void OnBeforePlayerDataInitialize() => (isAutoLuckyTreasure, isFree, isSeen, curLuckValue, curLuckyItem) = (false, false, false, 0, null);

    public override void UpdateRedpoint()
    {
        freeLuckyTreasureRedpoint.Lit = IsOpen && isFree;
        LoginLuckyTreasureRedpoint.Lit = IsOpen && !isSeen;
    }

    /// <summary>He has looked at it since he came.</summary>
    internal void See()
    {
        isSeen = true;
        UpdateRedpoint();
    }

    public OperationLuckyTreasure? GetOperation() => Campaigns.TryGetOperationTime(Kind, out var record) ? record as OperationLuckyTreasure : null;

    public bool IsEnoughMoney()
    {
        if (isFree || Diamonds.Cover(luckyTreasurePrice)) return true;
        isAutoLuckyTreasure = false;
        return false;
    }

    /// <summary>The campaign still runs, the hero can pay for a cast and has room for its prize. If not, the player reads why.</summary>
    public bool IsSatifyLuckyTreasure()
    {
        if (!CheckIsOpen())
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
        if (isAutoLuckyTreasure ? cast.AskAutomatically(IsSatifyLuckyTreasure) : cast.Ask(IsSatifyLuckyTreasure))
            GameNetSystem.Instance.SendInfo(new CAA08_tagCMStartLuckyTreasure());
    }

    public void UpdateLuckyTreasureResult(HAA1E_tagMCLuckyTreasureResultInfo result)
    {
        cast.Answered();
        (curLuckValue, isFree) = (result.LuckyPoint, result.HasFree == 0);
        curLuckyItem = result.ItemID == 0 ? null : new((int)result.ItemID, result.ItemCnt, result.IsBind);
        if (isAutoLuckyTreasure && curLuckyItem is { } item) autoLuckyItems.Add(item);
        Signals.RaiseEach(UpdateLuckyResultEvent);
        if (IsBigLuckItem() && !WindowCenter.Instance.IsOpen<BestLuckyTreasureItemWin>()) WindowCenter.Instance.Open<BestLuckyTreasureItemWin>();
        UpdateRedpoint();
    }

    /// <summary>This very cast has brought the wish.</summary>
    public bool IsBigLuckItem() =>
        curLuckyItem is { } won && GetOperation() is { } record && record.TryGetLuckBigAward(out var best) && best.itemId == won.itemId;

    /// <summary>Casts until the wish is certain; 1 when it is the next.</summary>
    internal int CastsToWish => Math.Max(0, (GetOperation()?.sumLuckPoint ?? 0) - curLuckValue) + 1;

    void UpdateLuckyMessage(HA003_tagUniversalGameRecInfo records)
    {
        const int ofNet = 12;
        if (records.Type != ofNet) return;
        resultInfolist = [.. (records.UniversalGameRec ?? []).Reverse().Take(Lines).Select(static one => UIHelper.ServerStringTrim(one.StrValue1))];
        Signals.RaiseEach(UpdateMessageEvent);
    }
}
