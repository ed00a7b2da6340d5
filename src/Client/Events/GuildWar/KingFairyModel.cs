namespace Vexal.UI;

/// <summary>The champion guild, its leader and its winning streak.</summary>
/// <param name="allotCnt">Number of streak rewards that the leader has not given away yet.</param>
/// <param name="finalCnt">The winning streak whose reward he gives away next.</param>
public record KingFairyData(int fairyId = 0, string fairyName = "", int leaderId = 0, int multipleWinCnt = 0, int allotCnt = 0, int finalCnt = 0)
{
    /// <summary>The leader's equipment and name for the 3D model. It arrives later than the other values.</summary>
    public RoleParticularModel.ViewPlayerData? leaderData { get; internal set; }
}

/// <summary>The champion of the guild league. Its members get a daily reward, and its leader gives away the rewards for winning streaks.</summary>
public class KingFairyModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public const int KING_FAIRY_INFO = 69;
    const int TempleTab = 10705;
    const byte SalaryRewardType = 2;

    readonly Redpoint m_KingFairyRedpoint = new(107, TempleTab), m_SalaryRedpoint = new(TempleTab, 1070501);
    bool isServerPrepare;

    public KingFairyData kingFairyData { get; private set; } = new();
    public bool hasKingFairy => kingFairyData.fairyId != 0;
    public bool dailySalaryGet { get; private set; }
    /// <summary>Longest winning streak that the list of rewards shows.</summary>
    public int multipleWinLimitCnt => 99;
    public int multipleWinBuffTypeId => FairyLeagueRules.StreakHandicapSkill;
    /// <summary>The chest whose content the player looks at.</summary>
    public Item viewChestItem { get; private set; }

    public event Action? UpdateKingFairyEvent, UpdateDailySalaryEvent;

    static RoleParticularModel PlayerDetails => RoleParticularModel.Instance;
    internal static FairyLeagueRules Rules => FairyLeagueModel.Instance.Rules;

    public override void Init()
    {
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo += OnGetUniversalGameInfo;
        PlayerDetails.UpdatePlayerParticularEvent += UpdatePlayerParticularEvent;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
        // Joining or leaving the champion guild changes whether the hero has a daily reward to claim.
        PlayerDatas.Instance.fairyData.OnRefreshFairyInfo += UpdateRedpoint;
        PlayerDatas.Instance.playerDataRefreshEvent += type => { if (type == PlayerDataType.Family) UpdateRedpoint(); };
    }

    public void OnBeforePlayerDataInitialize() => (dailySalaryGet, isServerPrepare, kingFairyData) = (false, false, new());

    public void OnPlayerLoginOk()
    {
        isServerPrepare = true;
        RequestKingFairyData();
        UpdateRedpoint();
    }

    public void RequestKingFairyData() => GameNetSystem.Instance.SendInfo(new CA001_tagViewUniversalGameRec { ViewType = KING_FAIRY_INFO });

    void OnGetUniversalGameInfo(HA003_tagUniversalGameRecInfo record)
    {
        if (record.Type != KING_FAIRY_INFO) return;
        var before = kingFairyData;
        kingFairyData = record.UniversalGameRec is not [var rec, ..] ? new() : new((int)rec.Value1, UIHelper.FormatPlayerText(rec.StrValue1),
            (int)rec.Value2, (int)rec.Value3, (int)rec.Value4, (int)rec.Value5);
        if (kingFairyData.leaderId == before.leaderId) kingFairyData.leaderData = before.leaderData;
        if (hasKingFairy && isServerPrepare && WindowCenter.Instance.IsOpen<KingTempleWin>())
            PlayerDetails.ViewKingFairyLeader(kingFairyData.leaderId);
        Signals.RaiseEach(UpdateKingFairyEvent);
        UpdateRedpoint();
    }

    void UpdatePlayerParticularEvent(RoleParticularModel.ViewPlayerData leader)
    {
        kingFairyData.leaderData = leader;
        Signals.RaiseEach(UpdateKingFairyEvent);
    }

    /// <param name="state">1 if the hero has claimed today's reward.</param>
    public void UpdateDailySalary(int state)
    {
        dailySalaryGet = state == 1;
        UpdateRedpoint();
        Signals.RaiseEach(UpdateDailySalaryEvent);
    }

    void OnFuncStateChangeEvent(int function) { if (function == FuncIds.GuildWar) UpdateRedpoint(); }

    void UpdateRedpoint() => m_SalaryRedpoint.state =
        IsSelfInKingFairy() && !dailySalaryGet && FuncOpen.Instance.IsFuncOpen(FuncIds.GuildWar) ? RedPointState.Simple : RedPointState.None;

    public bool IsSelfInKingFairy() =>
        hasKingFairy && PlayerDatas.Instance.fairyData.HasFairy && PlayerDatas.Instance.baseData.FamilyId == kingFairyData.fairyId;

    internal bool IsSelfLeader => IsSelfInKingFairy() && kingFairyData.leaderId == PlayerDatas.Instance.PlayerId;

    /// <summary>Claims the daily reward, or tells the player why he can't.</summary>
    internal void ClaimSalary()
    {
        if (!IsSelfInKingFairy()) SysNotifyMgr.Instance.ShowTip("LeagueNoFL2");
        else if (dailySalaryGet) SysNotifyMgr.Instance.ShowTip("LeagueNoFL1");
        else GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = SalaryRewardType, DataExStr = "" });
    }

    /// <summary>Gives a streak reward to a member. Only the leader can do this, and only until another guild has won the cup.</summary>
    public void AllotMultipleWinAward(int playerId)
    {
        if (IsSelfLeader) GameNetSystem.Instance.SendInfo(new CA410_tagCGFamilyWarWinRewardAllot { MemPlayerID = (uint)playerId });
        else SysNotifyMgr.Instance.ShowTip(IsSelfInKingFairy() ? "Guild_Changed" : "LeagueNoFL2");
        WindowCenter.Instance.Close<KingFairyAllotWin>();
    }

    /// <summary>True if the champion's next win brings a streak reward.</summary>
    public bool NextMultipleWinAward() => hasKingFairy && Rules.GetStreakAward(kingFairyData.multipleWinCnt + 1) is not null;

    [PublicApi] public int GetWinStreakBuffLv(int lv) => Math.Clamp(lv, 1, Math.Max(1, SkillConfig.Get(multipleWinBuffTypeId)?.SkillMaxLV ?? 1));

    [PublicApi] public void ViewKingFairyChest(int itemId, int count) => viewChestItem = new(itemId, count);
}
