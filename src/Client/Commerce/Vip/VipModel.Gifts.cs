using Vexal.UI;

// Each VIP level has a title and a gift package that can be bought once.
public partial class VipModel
{
    const int RootRedpointId = 35, VipRedpointId = 3503, FirstLevelRedpointId = 350301;

    [Tunable("VIPTitle")] Dictionary<int, int> vipTitleDic { get; set; } = [];
    readonly Dictionary<int, VipGiftData> vipGiftDics = [];
    readonly Redpoint vipRedpoint = new(RootRedpointId, VipRedpointId);
    /// <summary>One for each VIP level, starting with level 1.</summary>
    readonly List<Redpoint> giftRedpoints = [];

    public event Action? OnVipGiftEvent, giftRedpointStateEvent;

    /// <summary>
    /// True if the dots may show. It becomes false when the player has looked at the package with the dot, until the next day or the next change.
    /// </summary>
    public bool ResetGiftRedpoint
    {
        get => LocalSave.GetBool(GiftKey, true);
        set => LocalSave.SetBool(GiftKey, value);
    }

    static string GiftKey => StringUtility.Contact(Hero.PlayerID, "_ResetVipGiftRedpoint");

    void LoadGifts()
    {
        foreach (var row in VIPAwardConfig.GetValues()) vipGiftDics.TryAdd(row.VIPLV, new(row));
        for (int level = 1; level <= vipMaxLv; level++) giftRedpoints.Add(new(VipRedpointId, FirstLevelRedpointId + level - 1));
    }

    void ResetGifts() { foreach (var gift in vipGiftDics.Values) gift.hasBuy = false; }

    /// <param name="bought">One bit for each VIP level. Bit 0 isn't used.</param>
    public void UpdateVipGift(uint bought)
    {
        for (int level = 1; level <= vipMaxLv; level++) if (GetVipGift(level) is { } gift) gift.hasBuy = (bought >> level & 1) == 1;
        if (serverInited)
        {
            ResetGiftRedpoint = true;
            UpdateGiftRedpoint();
        }
        Signals.RaiseEach(OnVipGiftEvent);
    }

    public VipGiftData? GetVipGift(int level) => vipGiftDics.GetValueOrDefault(level);

    public DienstgradConfig? GetVipTitle(int level) => vipTitleDic.TryGetValue(level, out int title) ? DienstgradConfig.Get(title) : null;

    /// <summary>Fight power that the title of a VIP level adds.</summary>
    public int GetTitlePower(int level)
    {
        if (GetVipTitle(level) is not { LightType: { } kinds, LightAttribute: { } values }) return 0;
        var sum = new Dictionary<int, int>();
        foreach (var (kind, value) in kinds.Zip(values)) sum[kind] = value;
        return UIHelper.GetFightPower(sum);
    }

    bool CanBuyGift(int level) => Hero.VIPLv >= level && GetVipGift(level) is { hasBuy: false } gift && gift.giftNowPrice <= Hero.diamond;

    /// <summary>The lowest VIP level whose gift package the hero can buy now; 0 for none.</summary>
    public int VipGiftMinLevel() => Enumerable.Range(1, vipMaxLv).FirstOrDefault(CanBuyGift);

    public void SendBuyVipGift(int level)
    {
        if (Hero.VIPLv < level) { SysNotifyMgr.Instance.ShowTip("VipLevel"); return; }
        if (GetVipGift(level) is not { hasBuy: false } gift || !Diamonds.CanPay(gift.giftNowPrice)) return;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("SurePay", level, gift.giftNowPrice),
            Language.Get("VipWin_Buy"), null, yes =>
        {
            if (yes) GameNetSystem.Instance.SendInfo(new CA804_tagCMBuyVIPItem { VIPLV = (byte)level });
        });
    }

    /// <summary>Called at login and at midnight. The dots may show again if the player hasn't looked at a package today.</summary>
    void RemindOfGift()
    {
        if (!serverInited) return;
        if (!DayRemind.Instance.GetDayRemind(DayRemind.VIP_GIFT_REDPOINT)) ResetGiftRedpoint = true;
        UpdateGiftRedpoint();
    }

    /// <summary>Shows a single dot: on the lowest VIP level whose gift package can be bought.</summary>
    public void UpdateGiftRedpoint()
    {
        int dotLevel = ResetGiftRedpoint ? VipGiftMinLevel() : 0;
        for (int level = 1; level <= giftRedpoints.Count; level++)
            giftRedpoints[level - 1].IsOn = level == dotLevel;
        Signals.RaiseEach(giftRedpointStateEvent);
    }

    /// <summary>The VIP level that has the dot; 0 for none.</summary>
    public int IsVipGiftRedpoint() => giftRedpoints.FindIndex(static point => point.state == RedPointState.Simple) + 1;

    /// <summary>Where the dot is: -1 at a lower VIP level, 0 at this one, 1 at a higher one. -10 if there is no dot.</summary>
    public int IsGiftRedpointActive(int level) => IsVipGiftRedpoint() is not 0 and var dotLevel ? dotLevel.CompareTo(level) : -10;
}
