using Vexal.UI;

// Each rank may buy one gift, and bears a title.
public partial class VipModel
{
    const int Root = 35, Ranks = 3503, FirstRank = 350301;

    [Tunable("VIPTitle")] Dictionary<int, int> vipTitleDic { get; set; } = [];
    readonly Dictionary<int, VipGiftData> vipGiftDics = [];
    readonly Redpoint vipRedpoint = new(Root, Ranks);
    /// <summary>One for each rank, the lowest first.</summary>
    readonly List<Redpoint> giftRedpoints = [];

    public event Action? OnVipGiftEvent, giftRedpointStateEvent;

    /// <summary>The dots may shine. The player's look at a gift puts them out until the next day or the next gift.</summary>
    public bool ResetGiftRedpoint
    {
        get => LocalSave.GetBool(GiftKey, true);
        set => LocalSave.SetBool(GiftKey, value);
    }

    static string GiftKey => StringUtility.Contact(Hero.PlayerID, "_ResetVipGiftRedpoint");

    void ReadGifts()
    {
        foreach (var row in VIPAwardConfig.GetValues())
        {
            var gift = new VipGiftData(row.GiftPrice, row.OldPrice);
            foreach (var (job, things) in row.GiftByJob) foreach (var thing in things) gift.giftItems.Add(job, thing);
            vipGiftDics.TryAdd(row.VIPLV, gift);
        }
        for (int level = 1; level <= vipMaxLv; level++) giftRedpoints.Add(new(Ranks, FirstRank + level - 1));
    }

    void ForgetGifts() { foreach (var gift in vipGiftDics.Values) gift.hasBuy = false; }

    /// <param name="bought">A bit for each rank; that of 0 means nothing.</param>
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

    /// <summary>What the title of a rank adds to the fight power.</summary>
    public int GetTitlePower(int level)
    {
        if (GetVipTitle(level) is not { LightType: { } kinds, LightAttribute: { } values }) return 0;
        var sum = new Dictionary<int, int>();
        foreach (var (kind, value) in kinds.Zip(values)) sum[kind] = value;
        return UIHelper.GetFightPower(sum);
    }

    bool IsOnOffer(int level) => Hero.VIPLv >= level && GetVipGift(level) is { hasBuy: false } gift && gift.giftNowPrice <= Hero.diamond;

    /// <summary>The lowest rank whose gift the hero can buy now; 0 for none.</summary>
    public int VipGiftMinLevel() => Enumerable.Range(1, vipMaxLv).FirstOrDefault(IsOnOffer);

    public void SendBuyVipGift(int level)
    {
        if (Hero.VIPLv < level) { SysNotifyMgr.Instance.ShowTip("VipLevel"); return; }
        if (GetVipGift(level) is not { hasBuy: false } gift || !Diamonds.Cover(gift.giftNowPrice)) return;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("SurePay"), yes =>
        {
            if (yes) GameNetSystem.Instance.SendInfo(new CA804_tagCMBuyVIPItem { VIPLV = (byte)level });
        });
    }

    /// <summary>At most one shines: that of the lowest gift that can be bought.</summary>
    public void UpdateGiftRedpoint()
    {
        int shines = ResetGiftRedpoint ? VipGiftMinLevel() : 0;
        for (int level = 1; level <= giftRedpoints.Count; level++)
            giftRedpoints[level - 1].Lit = level == shines;
        Signals.RaiseEach(giftRedpointStateEvent);
    }

    /// <summary>The rank whose gift shines; 0 for none.</summary>
    public int IsVipGiftRedpoint() => giftRedpoints.FindIndex(static point => point.state == RedPointState.Simple) + 1;

    /// <summary>-1 when the gift that shines is that of a lower rank, 1 of a higher one, 0 of this one; -10 when none does.</summary>
    public int IsGiftRedpointActive(int level) => IsVipGiftRedpoint() is not 0 and var shines ? shines.CompareTo(level) : -10;
}
