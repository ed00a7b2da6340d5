namespace Vexal.UI;

/// <summary>Window of the guild league: qualified guilds, matches, results, and the button to enter the battlefield.</summary>
public class FairyLeagueWin : Window
{
    const string NoGuildKey = "FamilyMatchNoOneHere";

    TreeObject m_ContainerSignUp, m_ContainerBattle;
    Label m_PrepareTitleTxt, m_CutOffTimeTxt, m_BattleTitleTxt, m_RewardTxt, m_LeagueStartTime, m_StageTime1, m_StageTime2, m_BattleGroundBtnTxt;
    /// <summary>The guilds by group, best group first; each group has four.</summary>
    FairyNameAdaptive[] m_FairyNameList = [];
    FairyClash[] m_FairyClashList = [];
    PressButton m_FairyStoreBtn, m_BattleGroundBtn, m_RuleBtn, m_ViewRankAward;

    static FairyLeagueModel Model => FairyLeagueModel.Instance;
    static KingFairyModel ChampionModel => KingFairyModel.Instance;
    static bool IsPreparing => Model.fairyLeagueStage == FairyLeagueStage.Prepare;

    protected override void AddListeners()
    {
        m_FairyStoreBtn.AddListener(OpenStore);
        m_BattleGroundBtn.AddListener(EnterBattlefield);
        m_RuleBtn.AddListener(static () => FuncRules.OpenFuncRule("FamilyMatch_HowToPlay", "League_Invite"));
        m_ViewRankAward.AddListener(static () => WindowCenter.Instance.Open<FairyLeagueRankRewardWin>());
        ListenWhileOpen(Model, nameof(FairyLeagueModel.OnRefreshFairyLeagueEvent), Refresh);
        ListenWhileOpen(Model, nameof(FairyLeagueModel.onFairyLeagueBattleEvent), ShowBattles);
        ListenWhileOpen(Model, nameof(FairyLeagueModel.frontFairyUpdate), ShowGuilds);
        ListenWhileOpen(ChampionModel, nameof(KingFairyModel.UpdateKingFairyEvent), ShowChampion);
    }

    protected override void OnPreOpen()
    {
        Model.CheckFairyLeagueData();
        Refresh();
    }

    static void OpenStore()
    {
        var guild = FairyModel.Instance;
        if (!guild.fairyStoreOpen)
        {
            guild.ProcessErrorTip();
            return;
        }
        StoreModel.Instance.ControllerRedPoint(true);
        WindowCenter.Instance.Open<UnionStoreWin>();
    }

    static void EnterBattlefield()
    {
        if (!Model.SatisfyEnterLeague(out int error)) Model.DisplayErrorTip(error);
        else if (CrossServerUtility.IsCrossServer()) SysNotifyMgr.Instance.ShowTip("CrossMap10");
        else DungeonModel.Instance.SingleChallenge(FairyLeagueModel.FAIRY_LEAGUE_DUNGEON, 0);
    }

    void Refresh()
    {
        m_ContainerSignUp.Active = IsPreparing;
        m_ContainerBattle.Active = !IsPreparing;
        m_BattleGroundBtn.SetInteractable(m_BattleGroundBtnTxt, Model.fairyLeagueStage == FairyLeagueStage.Fight);
        ShowTimes();
        if (IsPreparing)
        {
            Model.SearchLeagueFrontFairy();
            ShowSignUp();
        }
        else ShowFight();
    }

    static string GetWeekdayName(int weekday) => Language.Get($"Weekday{weekday}");

    void ShowSignUp()
    {
        var (week, ring) = Model.ShownDay;
        if (week.TryGetSession(ring, 0, out var first) && first.GetStage(FairyLeagueStage.Grouping) is { } draw)
            m_CutOffTimeTxt.Text =
                Language.Get("FamilyMatchBlockingTime", Model.ThisOrNextText, GetWeekdayName(week.GetDayOfWeek(ring)), draw.startHour,
                $"{draw.startMinute:00}");
        ShowGuilds();
    }

    void ShowGuilds()
    {
        if (!IsPreparing) return;
        var front = Model.frontLeagueFairy;
        m_PrepareTitleTxt.Text =
            Language.Get(front.Exists(static one => one.WarRank != 0) ? "FamilyMatchQualification" : "FamilyMatchQualification2");
        for (int i = 0; i < m_FairyNameList.Length; i++)
            if (i < front.Count) m_FairyNameList[i].Show(front[i].FamilyName, (int)front[i].FamilyID);
            else m_FairyNameList[i].Show(Language.Get(NoGuildKey), 0);
    }

    void ShowFight()
    {
        m_RewardTxt.Text = Language.Get("FamilyMatchWangZheController");
        ShowChampion();
        var title = Model.fairyLeagueStage switch
        {
            FairyLeagueStage.Over => "FamilyMatchEnd", FairyLeagueStage.Fight => "FamilyMatchDoing", _ => "FamilyMatchAboutToStart",
        };
        m_BattleTitleTxt.Text = Language.Get(title, GetRoundText(Model.fairyLeagueSession));
        ShowBattles();
    }

    static string GetRoundText(int session) => Language.Get($"Num_CHS_{session + 1}");

    /// <summary>After the last battle the title names the champion guild.</summary>
    void ShowChampion()
    {
        if (Model is { fairyLeagueSession: 1, fairyLeagueStage: FairyLeagueStage.Over })
            m_RewardTxt.Text = Language.Get("CongratulationWangZheMeng", ChampionModel.kingFairyData.fairyName);
    }

    void ShowTimes()
    {
        var (week, ring) = Model.ShownDay;
        m_LeagueStartTime.Text = Language.Get("FamilyMatchWeekTime", Model.ThisOrNextText, GetWeekdayName(week.GetDayOfWeek(ring)));
        bool over = Model.fairyLeagueStage == FairyLeagueStage.Over, second = Model.fairyLeagueSession > 0;
        ShowTime(m_StageTime1, week, ring, 0, ended: second || over);
        ShowTime(m_StageTime2, week, ring, 1, ended: second && over);
    }

    static void ShowTime(Label line, FairyLeagueWeekTime week, int ring, int round, bool ended)
    {
        string head = Language.Get("FamilyMatchWhichTurn", GetRoundText(round)) + ":   ";
        if (ended) line.Text = head + Language.Get("FamilyMatchAlreadyEnd");
        else if (week.TryGetSession(ring, round, out var session) && session.GetStage(FairyLeagueStage.Fight) is { } fight)
            line.Text = $"{head}{GetWeekdayName(fight.dayOfWeek)} {fight.startHour}:{fight.startMinute:00}-{fight.endHour}:{fight.endMinute:00}";
    }

    void ShowBattles() { foreach (var clash in m_FairyClashList) clash.Show(Model); }
}

/// <summary>One group of four guilds, with its matches or its results.</summary>
public class FairyClash : Component
{
    const int HighestGroupWithPromotion = 4;

    /// <summary>The group, 1 to 5; 5 is the best. Set by the layout.</summary>
    int grade;
    TreeObject m_ContainerLeagueOver, m_ContainerLeagueRun;
    FairyNameAdaptive clashTxt1, clashTxt2, clashTxt3, clashTxt4, fairyNameLeft1, fairyNameRight1, fairyNameLeft2, fairyNameRight2;

    static string NoGuildText => Language.Get("FamilyMatchNoOneHere");
    /// <summary>The result that is shown next to a guild's name, such as "won".</summary>
    static string GetResultText(string state) => " " + Language.Get("LeagueState_" + state);

    public void SetActive(bool leagueOver)
    {
        m_ContainerLeagueOver.Active = leagueOver;
        m_ContainerLeagueRun.Active = !leagueOver;
    }

    internal void Show(FairyLeagueModel model)
    {
        int round = model.fairyLeagueSession;
        bool showsFirstRound = model.StepSession(grade), over = showsFirstRound || round == 1 && model.fairyLeagueStage == FairyLeagueStage.Over;
        var battles = model.GetFairyLeague(showsFirstRound ? 0 : round, grade);
        SetActive(over);
        if (over) ShowEnd(battles?.ElementAtOrDefault(0), battles?.ElementAtOrDefault(1)); else ShowPairs(battles);
    }

    void ShowEnd(FairyLeagueBattleData? first, FairyLeagueBattleData? second)
    {
        clashTxt1.Show(first is null ? NoGuildText : first.GetWinFairyName() + GetDissolvedText(first, first.GetWinFairyId())
            + (grade <= HighestGroupWithPromotion ? GetResultText("Promote") : ""), first?.GetWinFairyId() ?? 0);
        clashTxt2.Show(GetLoserText(first), first?.GetLoserFairyId() ?? 0);
        clashTxt3.Show(second is null ? NoGuildText : second.GetWinFairyName() + GetDissolvedText(second, second.GetWinFairyId()),
            second?.GetWinFairyId() ?? 0);
        clashTxt4.Show(GetLoserText(second) + (second is null ? "" : GetResultText("Demotion")), second?.GetLoserFairyId() ?? 0);
    }

    static string GetDissolvedText(FairyLeagueBattleData battle, int guild) => battle.IsFairyDissolve(guild) ? GetResultText("Dissolve") : "";
    static string GetLoserText(FairyLeagueBattleData? battle) =>
        battle is null ? NoGuildText : (battle.GetLoserFairyName() is { Length: > 0 } name ? name : NoGuildText)
            + GetDissolvedText(battle, battle.GetLoserFairyId());

    void ShowPairs(List<FairyLeagueBattleData>? battles)
    {
        for (int i = 0; i < 2; i++)
        {
            var battle = battles?.ElementAtOrDefault(i);
            SetFairyName(i, true, battle is null ? NoGuildText : GetGuildText(battle, battle.fairyId1, battle.fairyName1, true),
                battle?.fairyId1 ?? 0);
            SetFairyName(i, false, battle is null ? NoGuildText : GetGuildText(battle, battle.fairyId2, battle.fairyName2, false),
                battle?.fairyId2 ?? 0);
        }
    }

    /// <summary>A guild's name with its result. The result is shown on the outer side of the name.</summary>
    static string GetGuildText(FairyLeagueBattleData battle, int guild, string name, bool left)
    {
        if (guild == 0) return Language.Get("StepRing");
        int other = battle.GetOpponentId(guild);
        string state = battle.IsFairyDissolve(guild) ? GetResultText("Dissolve") : battle.IsFairyWin(guild) ? GetResultText("Win")
            : battle.IsFairyWin(other) && battle.IsFairyDissolve(other) ? GetResultText("Defeat") : "";
        return left ? state.TrimStart() + (state.Length > 0 ? " " : "") + name : name + state;
    }

    public void SetFairyName(int match, bool left, string text, int guild) =>
        (match switch { 0 => left ? fairyNameLeft1 : fairyNameRight1, 1 => left ? fairyNameLeft2 : fairyNameRight2, _ => null })?.Show(text, guild);
}

/// <summary>A guild's name in the league window. The hero's own guild has a highlighted background.</summary>
public class FairyNameAdaptive : Component
{
    Label m_FairyName;
    Picture m_AdaptiveBottom;

    public void Display(string name) => m_FairyName.Text = name;
    public void SetAdaptive(bool own) => m_AdaptiveBottom.SetActive(own);

    internal void Show(string name, int guild)
    {
        Display(name);
        SetAdaptive(guild != 0 && guild == PlayerDatas.Instance.baseData.FamilyId);
    }
}
