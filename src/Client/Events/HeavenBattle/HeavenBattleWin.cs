namespace Vexal.UI;

/// <summary>Overview of the Heaven Battle: scores, latest reports, the hero's wins and rewards, and the button to his next fight.</summary>
public class HeavenBattleWin : Window
{
    Label curCampText, camp1ScoreText, camp2ScoreText, remainTimeText, victoryCntText, getScoreText, matchCntText, topText;
    SlideBar rewardSlider;
    VictoryReward[] victoryRewards = [];
    PressButton matchBtn, ruleBtn, campRewardBtn, achieveBtn;
    ScrollerController batterInfoCtrl;
    /// <summary>Invisible label that measures the height of a report.</summary>
    RichText text;
    /// <summary>The reports in the list. The model forgets them when a list of another type arrives, such as first kills.</summary>
    List<GameRecInfo> reclist = [];

    static HeavenBattleModel Model => HeavenBattleModel.Instance;
    static HeavenBattleInfo Info => HeavenBattleInfo.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static int[] RewardedWins => [.. Model.heavenAwardDict.Keys];

    protected override void AddListeners()
    {
        matchBtn.AddListener(() =>
        {
            Dungeons.SingleChallenge(HeavenBattleModel.HEAVEBATTLE_MAPID, 0);
            Close();
        });
        ruleBtn.AddListener(static () => FuncRules.OpenFuncRule("Rule_Banks_Text", "Rule_Banks"));
        achieveBtn.AddListener(static () => WindowCenter.Instance.Open<XMZZAchieveWin>());
        campRewardBtn.AddListener(static () => WindowCenter.Instance.Open<XMZZCampVicRewardWin>());
        batterInfoCtrl.lockType = EnhanceLockType.LockVerticalBottom;
        batterInfoCtrl.OnRefreshCell += (_, cell) => ((HeavenReportCell)cell).Show(GetReport(cell.index));
        batterInfoCtrl.OnGetDynamicSize += (ScrollerDataType _, int index, out float height) =>
        {
            HeavenReportCell.Write(text, GetReport(index));
            height = text.PreferredHeight + HeavenReportCell.Gap;
            return true;
        };
        ListenWhileOpen(Model, nameof(HeavenBattleModel.RefreshGameRecInfoAct), RefreshBattleInfo);
        ListenWhileOpen(Model, nameof(HeavenBattleModel.RefreshBattleInfoAct), RefreshCampUI);
        ListenWhileOpen(Model, nameof(HeavenBattleModel.RefreshPlayerBattleInfoAct), RefreshPlayerInfoUI);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonRecordChangeEvent), RefreshEnterTimes);
        RefreshAfterReconnect(RequestReports);
    }

    static void RequestReports()
    {
        Model.SendCampSoreQuest();
        Model.SendBattleInfoQuest();
    }

    protected override void OnPreOpen()
    {
        RequestReports();
        if (Info.Faction == 0) Model.SendSignQuest();
        (rewardSlider.Minimum, rewardSlider.Maximum) = (RewardedWins.FirstOrDefault(), RewardedWins.LastOrDefault());
        RefreshCampUI();
        RefreshPlayerInfoUI();
        RefreshEnterTimes(HeavenBattleModel.HEAVEBATTLE_MAPID);
        RefreshBattleInfo(HeavenBattleModel.BattleReportType);
    }

    protected override void OnAfterOpen()
    {
        int left = Model.GetActivityRemainTime();
        RefreshRemainTimeText(left);
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.HeavenBattleReaminTime, left, RefreshRemainTimeText);
    }

    protected override void OnAfterClose() => TimeDownMgr.Instance.Stop(TimeDownMgr.CoolTimeType.HeavenBattleReaminTime);

    /// <summary>Updates the countdown and closes the window when the battle is over.</summary>
    void RefreshRemainTimeText(float seconds)
    {
        remainTimeText.Text = Language.Get("Banks_Ends", TimeUtility.SecondsToDHMSCHS((int)seconds));
        if (seconds <= 0) CloseImmediately();
    }

    void RefreshCampUI()
    {
        (camp1ScoreText.Text, camp2ScoreText.Text) = ($"{Info.Score1}", $"{Info.Score2}");
        topText.Text = Info.TopScore > 0 ? Language.Get("XMZZ107", Info.TopName, Info.TopScore) : "";
    }

    void RefreshPlayerInfoUI()
    {
        curCampText.Text = Info.Faction is 1 or 2 ? Language.Get(Info.Faction == 1 ? "XMZZ102" : "XMZZ103") : "";
        victoryCntText.Text = Language.Get("XMZZ105", Info.WinCnt);
        getScoreText.Text = Language.Get("XMZZ106", Info.PlayerScore);
        rewardSlider.Value = Math.Max(Info.WinCnt, RewardedWins.FirstOrDefault());
        for (int i = 0; i < victoryRewards.Length; i++)
        {
            victoryRewards[i].SetActive(i < RewardedWins.Length);
            if (i < RewardedWins.Length && Model.heavenAwardDict[RewardedWins[i]] is [var gift, ..])
                victoryRewards[i].Show(RewardedWins[i], gift, Info.IsGetAwardByIndex(i));
        }
    }

    void RefreshEnterTimes(int map)
    {
        if (map != HeavenBattleModel.HEAVEBATTLE_MAPID) return;
        var daily = DailyQuestModel.Instance;
        int maximum = daily.GetDailyQuestTotalTimes(HeavenBattleModel.HeavenBattleDailyId);
        matchCntText.Text =
            Language.Get("Banks_Left", maximum - daily.GetDailyQuestCompletedTimes(HeavenBattleModel.HeavenBattleDailyId), maximum);
    }

    GameRecInfo? GetReport(int index) => reclist.ElementAtOrDefault(index);

    void RefreshBattleInfo(int kind)
    {
        if (kind != HeavenBattleModel.BattleReportType) return;
        reclist = Model.GetBatterInfoListByType(kind) ?? [];
        batterInfoCtrl.Fill(reclist.Count, type: ScrollerDataType.Header);
    }
}

/// <summary>Reward for a number of wins.</summary>
public class VictoryReward : Component
{
    ImageEx bgImg, rewardImg;
    PressButton rewardBtn;
    TreeObject completeObj;
    UIEffect effect;
    Label rewardCount, victoryNum;

    internal void Show(int wins, XMZZVictoryRewardInfo gift, bool isClaimed)
    {
        bool ready = !isClaimed && HeavenBattleInfo.Instance.WinCnt >= wins;
        victoryNum.Text = Language.Get("XMZZ115", wins);
        rewardCount.Text = gift.itemCnt > 1 ? $"{gift.itemCnt}" : "";
        if (ItemConfig.Get(gift.itemId) is { } row)
        {
            rewardImg.SetSprite(row.IconKey);
            UIHelper.SetItemBackGround(bgImg, row.ItemColor);
        }
        completeObj.Active = isClaimed;
        bgImg.Colour = bgImg.Colour.WithAlpha(isClaimed ? 0.5f : 1);
        if (ready) effect.Play(); else effect.Stop();
        rewardBtn.SetListener(() => { if (ready) HeavenBattleModel.Instance.SendGetAwardQuest(wins); else ItemTipUtility.Show(gift.itemId); });
    }
}

/// <summary>One report from the battle.</summary>
public class HeavenReportCell : CellView
{
    internal const float Gap = 8;

    RichText m_Words;

    internal void Show(GameRecInfo? report) => Write(m_Words, report);

    internal static void Write(RichText words, GameRecInfo? report)
    {
        if (report is null) return;
        words.SetExtenalData(report.value3list);
        words.Text = SysInfoConfig.Get(report.StrValue1)?.richText ?? "";
    }
}
