namespace Vexal.UI;

/// <summary>Marks windows that are only for guild members. They close when the hero leaves his guild.</summary>
public interface IGuildMemberWindow;

/// <summary>Requests about guilds, and the functions of the hero's own guild.</summary>
public partial class FairyModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    const int GuildFunction = FuncIds.Guilds, GuildRedpoint = 107, BaseRedpoint = 10701, MemberRedpoint = 10702, ListRedpoint = 10703,
        LeagueRedpoint = 10704, TempleRedpoint = 10705;
    const float MinRequestSeconds = 1;

    /// <summary>Number of calls since the last request. All of them are answered by one further request.</summary>
    int m_RequestFairyInfoCount;

    /// <summary>Item id of the card that renames a guild.</summary>
    public int changeFairyNameItem => 947;

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    public override void Init()
    {
        TunableReader.Fill(this);
        Guild.OnRefreshFairyInfo += OnRefreshFairyInfo;
        Guild.OnRefreshFairyMine += UpdateRedpoint;
        Guild.membershipChangeEvent += OnMembershipChanged;
        TimeMgr.Instance.OnSyntonyEvent += OnSyntonyEvent;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
        DungeonModel.Instance.dungeonCoolDownEvent += DungeonCoolDownEvent;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        SysNotifyMgr.Instance.sysNotifyEvent += OnNotice;
    }

    public override void UnInit()
    {
        Guild.OnRefreshFairyInfo -= OnRefreshFairyInfo;
        Guild.OnRefreshFairyMine -= UpdateRedpoint;
        Guild.membershipChangeEvent -= OnMembershipChanged;
        TimeMgr.Instance.OnSyntonyEvent -= OnSyntonyEvent;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChangeEvent;
        DungeonModel.Instance.dungeonCoolDownEvent -= DungeonCoolDownEvent;
        StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        if (SysNotifyMgr.IsValid()) SysNotifyMgr.Instance.sysNotifyEvent -= OnNotice;
    }

    public void OnBeforePlayerDataInitialize()
    {
        fairyRequestRedPoint.state = RedPointState.Quantity;
        ClearAllFairyRequest();
        m_FairyRequesteds.Clear();
        (m_RequestFairyInfoCount, fairyCreateTimes) = (0, 0);
        completeGuardSky = fairyLeagueDugeonCoolDown = false;
    }

    public void OnSwitchAccount()
    {
        Guild.Reset();
        fairySalaryGet = false;
        fakeFairyIds.Clear();
        UpdateRedpoint();
    }

    public void OnPlayerLoginOk()
    {
        page = 0;
        OnSearchPageList();
        AddFairyRed = LocalSave.GetBool(FairyKey + PlayerDatas.Instance.PlayerId);
        UpdateFairyInfo();
    }

    /// <summary>Requests the guild's data, at most once a second. Calls in between are combined into one request at the end of that second.</summary>
    public void UpdateFairyInfo()
    {
        if (m_RequestFairyInfoCount++ == 0) SendInfoRequest();
    }

    void SendInfoRequest()
    {
        Send(new C0F07_tagCGetFamilyInfo());
        TimeMgr.Instance.Register(TimeMgr.SyntonyType.GetFairyInfo, MinRequestSeconds);
        m_RequestFairyInfoCount = 1;
    }

    void OnSyntonyEvent(TimeMgr.SyntonyType type)
    {
        if (type != TimeMgr.SyntonyType.GetFairyInfo) return;
        if (m_RequestFairyInfoCount > 1) SendInfoRequest();
        else m_RequestFairyInfoCount = 0;
    }

    void OnRefreshFairyInfo()
    {
        if (Guild.HasFairy)
        {
            if (!AddFairyRed) LocalSave.SetBool(FairyKey + PlayerDatas.Instance.PlayerId, true);
            AddFairyRed = true;
            ClearAllFairyRequest();
        }
        UpdateRedpoint();
        UpdateAddFairyRedpoint();
    }

    static void OnMembershipChanged()
    {
        if (Guild.HasFairy) return;
        var windows = WindowCenter.Instance;
        foreach (var name in windows.GetAll()) if (windows.IsOpen(name) && windows.Get(name) is IGuildMemberWindow) windows.Close(name);
    }

    void OnFuncStateChangeEvent(int function)
    {
        if (function == GuildFunction) UpdateAddFairyRedpoint();
    }

    public bool InSameFairy(int playerId) => Guild.HasFairy && Guild.GetMember(playerId) is not null;

    /// <summary>Grade by league rank: S for the best four, A to C for the next twelve.</summary>
    public static string GetFairyGradeLabel(int rank) => Language.Get(rank switch
    {
        >= 1 and <= 4 => "Fairy_S",
        >= 5 and <= 8 => "Fairy_A",
        >= 9 and <= 12 => "Fairy_B",
        >= 13 and <= 16 => "Fairy_C",
        _ => "Fairy_D",
    });

    /// <summary>
    /// Opens the guild window on the given tab. Without one, it opens a tab with a red point, or the list of guilds if the hero has no guild.
    /// </summary>
    [PublicApi] public void GotoFairyWin(int tab = 0) => WindowCenter.Instance.Open<UnionPanel>(false, tab == 0 ? GetDefaultTab() : tab);

    internal int GetDefaultTab()
    {
        if (!Guild.HasFairy) return UnionPanel.GuildsTab;
        foreach (var (redpoint, tab) in ((int, int)[])[(BaseRedpoint, UnionPanel.HomeTab), (MemberRedpoint, UnionPanel.MembersTab),
            (LeagueRedpoint, 4),
            (TempleRedpoint, 5)])
            if (RedpointCenter.Instance.GetRedpointState(redpoint) == RedPointState.Simple) return tab;
        return UnionPanel.HomeTab;
    }
}
