using Progress = Vexal.UI.CrossServerOneVsOneModel.AwardType.CompleteProgress;

namespace Vexal.UI;

/// <summary>Daily rewards for a number of duels fought or won.</summary>
public class CrossServerOneVsOneDayAwardsWin : Window
{
    CrossServerOneVsOneCyclicScroll m_AchievementScroll;

    protected override void OnPreOpen() => m_AchievementScroll.ShowTreasures(false);

    protected override void OnPreClose() => m_AchievementScroll.End();
}

/// <summary>One daily reward. After the player has claimed it, it fades out and the following rewards move up.</summary>
public class CrossSeverOneVsOneDayAwardCell : ScrollItem
{
    Label taskNameText, progressText, m_State;
    SlideBar progressSlider;
    PressButton recieveBtn;
    Picture stateImg;
    ItemCell[] itemBaiscs = [];
    CrossServerOneVsOneModel.AwardType? awardType;
    bool isLineMove, isListening;

    public UIAlphaTween alphaTween => Owner.GetOrAdd<UIAlphaTween>();
    public UILinerMove linerMove => Owner.GetOrAdd<UILinerMove>();

    static CrossServerOneVsOneModel Model => CrossServerOneVsOneModel.Instance;
    CrossServerOneVsOneCyclicScroll? List => Owner.FindAbove<CrossServerOneVsOneCyclicScroll>(true);

    public override void Display(object _data)
    {
        base.Display(_data);
        (isLineMove, awardType) = (false, (CrossServerOneVsOneModel.AwardType)_data);
        Show();
        if (!isListening) Model.UpdateDayAwardsEvent += UpdateDayAwards;
        isListening = true;
    }

    public override void Dispose()
    {
        if (isListening) Model.UpdateDayAwardsEvent -= UpdateDayAwards;
        isListening = false;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Dispose();
    }

    void Show()
    {
        var award = awardType!;
        (progressSlider.Maximum, progressSlider.Value) = (award.num, Math.Min(award.num, award.curCompletedNum));
        progressText.Text = $"{Math.Min(award.num, award.curCompletedNum)} / {award.num}";
        taskNameText.Text = Language.Get(award.type == CrossServerOneVsOneModel.AwardType.ForWins ? "CrossServer116" : "CrossServer117", award.num);
        itemBaiscs.ShowItems(award.awardItems);
        recieveBtn.SetActive(award.progress == Progress.Completed);
        recieveBtn.SetListener(ClickRecieve);
        bool isClaimed = award.progress == Progress.AlreadyReceived;
        stateImg.SetActive(award.progress != Progress.Completed);
        stateImg.SetSprite(isClaimed ? "LVReward1" : "LVReward2");
        m_State.Text = Language.Get(isClaimed ? "DeedLine_Taken" : "Duel_NotYet");
    }

    void ClickRecieve()
    {
        if (awardType is not { } award || List is not { showing: false }) return;
        isLineMove = true;
        bool wins = award.type == CrossServerOneVsOneModel.AwardType.ForWins;
        CrossServerOneVsOneRewardModel.Instance
            .CrossRealmPKGetAward(wins ? CrossRealmPKAwardStateEnum.DayWinCountAwardState : CrossRealmPKAwardStateEnum.DayPKCountAwardState,
                award.num);
    }

    /// <summary>Runs at every update of the daily rewards, so it has to check that this reward was the one claimed.</summary>
    void UpdateDayAwards()
    {
        if (List is not { showing: false } list) return;
        if (!isLineMove || awardType is not { progress: Progress.AlreadyReceived }) { Show(); return; }
        isLineMove = false;
        list.ShowBegin(this);
    }
}

/// <summary>List of daily rewards. A claimed reward fades out and moves to the end, and the others close the gap.</summary>
public class CrossServerOneVsOneCyclicScroll : CyclicScroll
{
    const float fadeOutTime = 0.3f, relocationTime = 0.4f, openingTime = 0.5f;

    CrossSeverOneVsOneDayAwardCell? showAchievementBehaviour;
    List<CrossServerOneVsOneModel.AwardType> dayAwards = [];
    Clock? next;

    /// <summary>True during an animation. No other reward can be claimed meanwhile.</summary>
    public bool showing { get; private set; }

    static CrossServerOneVsOneModel Model => CrossServerOneVsOneModel.Instance;
    Vector2 RowPitch => new(0, cellSize.Y + spacing.Y);

    public void ShowTreasures(bool stepByStep) => Init(dayAwards = Model.GetDayAwardsList(), stepByStep);

    public override void Init<T>(List<T>? _datas, bool _stepByStep = false)
    {
        StopAnimation();
        base.Init(_datas, _stepByStep);
        Move(openingTime, ShowEnd);
    }

    /// <summary>Stops all animations when the window closes.</summary>
    internal void End()
    {
        StopAnimation();
        Dispose();
    }

    void StopAnimation()
    {
        Clock.Stop(next);
        (showing, Enabled) = (false, true);
        if (showAchievementBehaviour.IfAlive() is { } fading) fading.alphaTween.canvasGroup.Alpha = 1;
        showAchievementBehaviour = null;
    }

    void Move(double seconds, Action onEnd)
    {
        (showing, Enabled) = (true, false);
        Clock.Stop(next);
        next = Clock.AlarmAfter(seconds, onEnd);
    }

    public void ShowBegin(CrossSeverOneVsOneDayAwardCell cell)
    {
        showAchievementBehaviour = cell;
        var fade = cell.alphaTween;
        (fade.from, fade.to, fade.duration) = (1, 0, fadeOutTime);
        fade.Play();
        Move(fadeOutTime, ReLocateItems);
    }

    void ReLocateItems()
    {
        if (showAchievementBehaviour.IfAlive() is not { } claimedCell) { ShowEnd(); return; }
        claimedCell.alphaTween.canvasGroup.Alpha = 1;
        // This call sorts the model's own list, so the order of the rewards changes here.
        dayAwards = Model.GetDayAwardsList();
        ReLocateAllItems(claimedCell);
        Move(relocationTime, ShowEnd);
    }

    void ReLocateAllItems(ScrollItem item)
    {
        int index = infiniteItems.IndexOf(item);
        if (index < 0) return;
        item.rectTransform.Anchored = infiniteItems[^1].rectTransform.Anchored - RowPitch;
        item.Owner.Active = false;
        infiniteItems.RemoveAt(index);
        infiniteItems.Add(item);
        for (int i = 0; i < infiniteItems.Count; i++) if (preIndex + i < dataCount) infiniteItems[i].Display(dayAwards[preIndex + i]);
        foreach (var cell in infiniteItems.Skip(index).OfType<CrossSeverOneVsOneDayAwardCell>())
        {
            var (from, move) = (cell.rectTransform.Anchored, cell.linerMove);
            (move.from, move.to, move.duration) = (from, from + RowPitch, relocationTime);
            move.Begin();
        }
    }

    void ShowEnd() => (showing, Enabled) = (false, true);
}
