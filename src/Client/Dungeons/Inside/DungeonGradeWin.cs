namespace Vexal.UI;

/// <summary>The current grade of the run, and the time until it drops. A new grade flies in from the middle of the screen.</summary>
public class DungeonGradeWin : Window
{
    const float PauseSeconds = 1;

    /// <summary>The grade moves in two steps: first it appears in the middle, then it flies to its place.</summary>
    TweenCurve m_PosTweenCurve1, m_PosTweenCurve2, m_ScaleTweenCurve1, m_ScaleTweenCurve2;
    float m_Duration1 = 0.5f, m_Duration2 = 1;
    PositionTween gradePosTween, expPosTween;
    ScaleTween gradeScaleTween, expScaleTween;
    UIRect[] moveRects;

    Picture grade, expGrade, expGrade2;
    Label surplusTime, expText, expText2;
    TreeObject gradeContainer, expContainer;

    DateTime endTime, dungeonEndTime;
    bool exitDungeonStage;
    int lastStar;
    /// <summary>The shown countdown. The text is only changed when it is different.</summary>
    (bool Falls, int Seconds) shownCountdown;

    static DungeonModel Model => DungeonModel.Instance;
    static int MapId => PlayerDatas.Instance.baseData.MapID;
    static int CurrentGrade => Model.mission.grade;

    protected override void OnPreOpen()
    {
        Model.dungeonCoolDownEvent += DungeonCoolDownEvent;
        SetTween(gradePosTween, gradeScaleTween, 0);
        SetTween(expPosTween, expScaleTween, 0);
        expContainer.Active = false;
        (dungeonEndTime, endTime) = (Model.GetCoolDownEndTime(DungeonCoolDownType.FightStart),
            Model.GetCoolDownEndTime(DungeonCoolDownType.FlagTake));
        exitDungeonStage = Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap) > TimeUtility.ServerNow;
        shownCountdown = default;
        if (exitDungeonStage) DungeonCoolDownEvent(DungeonCoolDownType.LeaveMap);
    }

    protected override void OnActived()
    {
        base.OnActived();
        Display(true);
    }

    protected override void OnAfterOpen()
    {
        Display(false);
        Model.updateMissionEvent += UpdateMissionEvent;
    }

    protected override void OnPreClose()
    {
        Model.dungeonCoolDownEvent -= DungeonCoolDownEvent;
        Model.updateMissionEvent -= UpdateMissionEvent;
    }

    /// <summary>Ends a running animation, so that the grade is at its place when the window is shown again.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        expContainer.Active = false;
        MoveToPlace();
        SetTween(expPosTween, expScaleTween, 0);
    }

    void MoveToPlace()
    {
        SetTween(gradePosTween, gradeScaleTween, 1);
        gradePosTween.SetEndState();
        gradeScaleTween.SetEndState();
    }

    void SetTween(PositionTween move, ScaleTween size, int step)
    {
        (move.from, move.to) = (new(moveRects[step].Anchored, 0), new(moveRects[step + 1].Anchored, 0));
        (move.curve, size.curve) = step == 0 ? (m_PosTweenCurve1, m_ScaleTweenCurve1) : (m_PosTweenCurve2, m_ScaleTweenCurve2);
        (move.duration, move.delay) = step == 0 ? (m_Duration1, 0) : (m_Duration2, PauseSeconds);
        move.SetStartState();
        if (step == 0) size.SetStartState(); else size.delay = PauseSeconds;
    }

    /// <param name="atOnce">True if the player has seen the grade before. Then there is no animation.</param>
    void Display(bool atOnce)
    {
        if (!Owner.IsActiveInTree) return;
        gradeContainer.Active = CurrentGrade >= 1;
        if (CurrentGrade < 1) expContainer.Active = false;
        else
        {
            lastStar = CurrentGrade;
            if (atOnce || !Model.gradeTween) MoveToPlace();
            else
            {
                (Model.cacheGradeMap, Model.gradeTween) = (MapId, false);
                SetTween(gradePosTween, gradeScaleTween, 0);
                gradePosTween.Play(OnGradeTweenCom);
            }
        }
        ShowBadge(grade, CurrentGrade);
        ShowGrade();
    }

    void OnGradeTweenCom()
    {
        SetTween(gradePosTween, gradeScaleTween, 1);
        gradePosTween.Play();
        gradeScaleTween.Play();
    }

    void ShowGrade()
    {
        bool hasBonus = TryGetRate(CurrentGrade, out int rate);
        expGrade2.SetActive(hasBonus);
        if (hasBonus) expText2.Text = GetRateText(rate);
    }

    static bool TryGetRate(int star, out int rate) => Model.GetRewardRateWithGrade(Model.GetDataMapIdByMapId(MapId), star, out rate);

    /// <summary>In the Stacked House a better grade gives more items, elsewhere more experience.</summary>
    static string GetRateText(int rate) => Language.Get(MapId == MapIds.NuwaTower ? "DungeonGrade_Items" : "DungeonGrade_2", rate);

    /// <summary>If the new grade changes the rewards, an animation shows that first, and the badge changes afterwards.</summary>
    void UpdateMissionEvent()
    {
        if (CurrentGrade == lastStar || !Owner.IsActiveInTree) return;
        lastStar = CurrentGrade;
        if (!TryGetRate(CurrentGrade, out int rate))
        {
            ShowBadge(grade, CurrentGrade);
            return;
        }
        ShowBadge(expGrade, CurrentGrade);
        expText.Text = GetRateText(rate);
        ShowAwardTween();
    }

    void ShowAwardTween()
    {
        SetTween(expPosTween, expScaleTween, 0);
        expContainer.Active = true;
        expPosTween.Play(() => OnExpTweenCom(0));
    }

    void OnExpTweenCom(int step)
    {
        if (step == 0)
        {
            SetTween(expPosTween, expScaleTween, 1);
            expPosTween.Play();
            expScaleTween.Play(() => OnExpTweenCom(1));
            return;
        }
        expContainer.Active = false;
        ShowBadge(grade, CurrentGrade);
        ShowGrade();
    }

    void DungeonCoolDownEvent(DungeonCoolDownType type)
    {
        if (type == DungeonCoolDownType.LeaveMap)
        {
            surplusTime.Text = GetGradeName(CurrentGrade);
            exitDungeonStage = true;
        }
        else if (type == DungeonCoolDownType.FlagTake) endTime = Model.GetCoolDownEndTime(type);
        else if (type == DungeonCoolDownType.FightStart) dungeonEndTime = Model.GetCoolDownEndTime(type);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!exitDungeonStage) UpdateCountdown(TimeUtility.ServerNow);
    }

    /// <summary>Counts down until the grade drops. If it can't drop before the fight ends, it counts down to that.</summary>
    void UpdateCountdown(DateTime now)
    {
        bool canDrop = dungeonEndTime > endTime && CurrentGrade > 1;
        int seconds = (int)Math.Max(0, ((canDrop ? endTime : dungeonEndTime) - now).TotalSeconds);
        if (!canDrop && now >= dungeonEndTime)
        {
            exitDungeonStage = true;
            surplusTime.Text = Language.Get("DungeonGrade_1");
        }
        else if (shownCountdown != (canDrop, seconds + 1))
        {
            shownCountdown = (canDrop, seconds + 1);
            string left = canDrop ? TimeUtility.SecondsToMS(seconds) : TimeUtility.SecondsToHMSCHSRetain(seconds, false, false, true);
            surplusTime.Text = canDrop ? Language.Get("DungeonGrade_3", left, GetGradeName(CurrentGrade - 1)) : Language.Get("DungeonGrade_4", left);
        }
    }

    static void ShowBadge(Picture picture, int star)
    {
        string key = MapId == MapIds.IceVein ? GetStarNum(star) : "Remark_" + UIHelper.GetStar(star);
        if (IconConfig.Has(key)) picture.SetSprite(key);
    }

    static string GetGradeName(int star) => MapId == MapIds.IceVein ? GetStarNumStr(star) : Language.Get("DungeonGrade_5", UIHelper.GetStar(star));

    /// <summary>The ice vein shows stars instead of grades. Grades 3 to 5 are all three stars.</summary>
    static string GetStarNum(int star) => star switch { 1 => "BJKM_6", 2 => "BJKM_8", >= 3 and <= 5 => "BJKM_9", _ => "" };
    static string GetStarNumStr(int star) => star is >= 1 and <= 5 ? Language.Get("PassStar" + Math.Min(star, 3)) : "";
}
