using Vexal.UI;

// VIP cards. Some are sold; the trial card ("VIP experience" in names) is used automatically as soon as the hero has one.
public partial class VipModel
{
    /// <summary>Seconds to wait for the server's answer before another card is used.</summary>
    const double AnswerTimeout = 10;

    [Tunable("VIPExperienceCard")] int vipExperienceItemId { get; set; }
    readonly Dictionary<int, VipCardData> vipCardDic = [];

    uint m_VipExperienceTime;
    DateTime m_VipExperienceOverdue = TimeUtility.ServerNow;
    bool popExperienceWindow;
    double cardUsedAt = double.NegativeInfinity;

    public static event Action? OnVipTimeEvent;

    static PackModel Packs => PackModel.Instance;

    /// <summary>Remaining seconds of the trial when the server last reported them.</summary>
    public uint vipExperienceTime => m_VipExperienceTime;
    public DateTime vipExperienceOverdue => m_VipExperienceTime != 0 ? m_VipExperienceOverdue : TimeUtility.ServerNow;
    public bool IsVipExperience() => (int)(vipExperienceOverdue - TimeUtility.ServerNow).TotalSeconds > 0;

    [PublicApi] public IReadOnlyDictionary<int, VipCardData> GetVipCardDic() => vipCardDic;
    [PublicApi] public VipCardData? GetVipCard(int id) => vipCardDic.GetValueOrDefault(id);

    [Tunable("VIPPrice")]
    void ReadCards(string prices, string hours, string titles, string texts, string icons)
    {
        var (hour, title, text, icon) = (Pairs(hours), Pairs(titles), Pairs(texts), Pairs(icons));
        foreach (var (id, price) in Pairs(prices))
            vipCardDic[id] = new(id, title.GetValueOrDefault(id, ""), text.GetValueOrDefault(id, ""), Numbers.ReadOr<int>(price),
                Numbers.ReadOr<int>(hour.GetValueOrDefault(id)), icon.GetValueOrDefault(id, ""));

        static Dictionary<int, string> Pairs(string cell) =>
            cell.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static pair => pair.Split('_', 2))
            .Where(static pair => pair.Length == 2).ToDictionary(static pair => Numbers.ReadOr<int>(pair[0]), static pair => pair[1]);
    }

    void ResetCard()
    {
        TimeMgr.Instance.UnRegister(TimeMgr.SyntonyType.VipExperirnceOverdue);
        (m_VipExperienceTime, popExperienceWindow, cardUsedAt) = (0, false, double.NegativeInfinity);
    }

    public void UpdateVipTime(uint time, uint experienceTime)
    {
        m_VipExperienceTime = experienceTime;
        m_VipExperienceOverdue = TimeUtility.ServerNow.AddSeconds(experienceTime);
        cardUsedAt = double.NegativeInfinity;
        if (experienceTime != 0)
        {
            TimeMgr.Instance.Register(TimeMgr.SyntonyType.VipExperirnceOverdue, experienceTime);
            if (serverInited)
            {
                popExperienceWindow = true;
                CheckAutoPopExperienceWin();
            }
        }
        Signals.RaiseEach(OnVipTimeEvent);
    }

    /// <summary>
    /// Opens the window about the VIP trial if the player has nothing else to do. Called once a second.
    /// </summary>
    public void CheckAutoPopExperienceWin()
    {
        if (!popExperienceWindow || !IsInGame || PlayerActivity.IsBusy || WindowCenter.Instance.IsOpen("VipExperienceWin")) return;
        popExperienceWindow = false;
        WindowCenter.Instance.Announce("VipExperienceWin");
    }

    /// <summary>Uses a trial card, unless the server still has to confirm the last one.</summary>
    public void CheckUseVipExperienceCard()
    {
        if (Hero.VIPLv != 0 || IsVipExperience() || Clocks.ExactReal - cardUsedAt < AnswerTimeout) return;
        if (Packs.GetItemsById(PackType.Item, vipExperienceItemId, true)?.Find(static card => card.count > 0) is not { } card) return;
        cardUsedAt = Clocks.ExactReal;
        ItemLogicUtility.Instance.RunWhenSorted(card.guid, static card =>
            GameNetSystem.Instance.SendInfo(new CA323_tagCMUseItems { ItemIndex = (byte)card.gridIndex, UseCnt = 1 }));
    }

    void OnItemCountChanged(PackType pack, int grid, int item) { if (serverInited && item == vipExperienceItemId) CheckUseVipExperienceCard(); }

    void OnStageLoaded() { if (!IsInGame) popExperienceWindow = false; }
}
