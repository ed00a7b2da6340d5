namespace Vexal.UI;

/// <summary>
/// Result of a floor. The button leads to the next floor, or out if there is none. The hero also continues by himself when the countdown has ended,
/// unless Auto is off.
/// </summary>
public class DungeonNuwaVictoryWin : DungeonVictoryWin
{
    const float RetrySeconds = 0.5f;
    const int BestGrade = 5, HideFloorMoneyType = 16;

    PressButton m_GoToTheNextLevel;
    Label m_BtnNextText, m_NumberOfPliesText, m_ChallengeRemind;
    /// <summary>Picture of the tower: its floors, and their lights if the hero has reached them.</summary>
    List<TreeObject> m_Storeys = [], m_Lights = [];

    float LatencyTime;
    (bool Next, int? Seconds) shownCountdown;

    static DungeonNuwaModel Tower => DungeonNuwaModel.Instance;
    static bool CanContinue => Tower.SatisfyChallengeFloor(Result.lineID + 2);

    protected override void AddListeners() => m_GoToTheNextLevel.AddListener(GoToTheNextLevelButton);

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        (LatencyTime, shownCountdown) = (0, default);
        m_BtnNextText.SetActive(false);
        PlayerDatas.Instance.playerDataRefreshEvent += Updatefighting;
    }

    protected override void OnPreClose() => PlayerDatas.Instance.playerDataRefreshEvent -= Updatefighting;

    /// <summary>
    /// The hero is on the next floor. The map hasn't been loaded again, so the countdown window and the music must be restarted here.
    /// </summary>
    void Updatefighting(PlayerDataType type)
    {
        if (type != PlayerDataType.ExAttr3) return;
        Close();
        // These two windows open again with the state of the next floor.
        WindowCenter.Instance.Close<DungeonMissionDetailsWin>();
        WindowCenter.Instance.Close<DungeonGradeWin>();
        WindowCenter.Instance.Open<DungeonEndCoolDownWin>();
        if (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { } resources)
            SoundPlayer.Instance.PlayBackGroundMusic(resources.Music);
    }

    static void GoToTheNextLevelButton() { if (CanContinue) Model.ChallengeNextDungeonLevel(); else Model.ExitCurrentDungeon(); }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        bool next = CanContinue;
        var left = Model.GetCoolDownEndTime(next ? DungeonCoolDownType.FBAddTime : DungeonCoolDownType.LeaveMap) - TimeUtility.ServerNow;
        if (next && !HeroControl.Instance.IsAutoOn) ShowCountdown(next, null);
        else if (left > TimeSpan.Zero) ShowCountdown(next, (int)Math.Min(left.TotalSeconds, int.MaxValue));
        else if ((LatencyTime += Clocks.Step) >= RetrySeconds && next && m_BtnNextText.Owner.Active)
        {
            LatencyTime = 0;
            Model.ChallengeNextDungeonLevel();
        }
    }

    /// <param name="seconds">Null if the hero waits for the player.</param>
    void ShowCountdown(bool next, int? seconds)
    {
        if (m_BtnNextText.Owner.Active && shownCountdown == (next, seconds)) return;
        shownCountdown = (next, seconds);
        m_BtnNextText.Text = seconds is null ? Language.Get("DemonDungeonChallengeNext")
            : Language.Get(next ? "DungeonVictoryWin_Btn_Next_1" : "DungeonVictoryWin_Btn_Exit_1", seconds);
        m_BtnNextText.SetActive(true);
    }

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        DrawPassTime();
        DrawPassGrade();
        DrawGetXianYuanCoins();
        DrawFloor();
        DrawItemRewards();
    }

    void DrawFloor()
    {
        int floor = Result.lineID + 1;
        m_NumberOfPliesText.Text = (Result.money ?? []).Any(static gain => gain.moneyType == HideFloorMoneyType) ? ""
            : Language.Get("DungeonVictoryWin_NumberOfPliesText", floor);
        for (int i = 0; i < m_Storeys.Count; i++) (m_Storeys[i].Active, m_Lights[i].Active) = (i < Tower.floorCount, i < floor);
        bool mustStop = !CanContinue && floor < Tower.floorCount, hasFirstRewards = Result.firstPassItem is { Length: > 0 };
        m_ChallengeRemind.SetActive(Result.grade >= BestGrade && (mustStop || hasFirstRewards));
        m_ChallengeRemind.Text = Language.Get(mustStop ? "DungeonNuwaRemind1" : "DungeonNuwaRemind2",
            Tower.floorFightPowerDict.GetValueOrDefault(floor + 1));
        m_ChallengeRemind.Colour = UIHelper.GetUIColor(mustStop ? TextColType.Red : TextColType.Green);
    }

    /// <summary>If the hero can continue, only the rewards for the first victory are shown. The others are shown when he stops.</summary>
    protected override void DrawItemRewards()
    {
        ServerItem[] normal = SortByQuality(Result.itemInfo), first = SortByQuality(Result.firstPassItem);
        bool hasRewards = first.Length > 0 || !CanContinue && normal.Length > 0;
        m_ContainerReward.Active = hasRewards;
        if (!hasRewards) return;
        for (int i = 0; i < passRewardBehaviours.Count; i++) passRewardBehaviours[i].firstPassItem = i >= normal.Length;
        ShowItems([.. normal, .. first]);
    }

    static ServerItem[] SortByQuality(ServerItem[]? items) =>
        [.. (items ?? []).OrderByDescending(static item => ItemConfig.Get(item.ItemID)?.ItemColor)];
}
