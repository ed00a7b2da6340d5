namespace Vexal.UI;

/// <summary>The daily activities for the guild and their rewards.</summary>
public class UnionTaskWin : Window, IGuildMemberWindow
{
    const int TasksPerRow = 2, PointsAchievement = 110;
    const byte GiftReward = (byte)GotServerRewardType.Def_RewardType_FamilyActivity;

    ScrollerController taskCtrl;
    SlideBar livenSlider;
    Label livenScoreText;
    ActivityRewardTier[] livenIconlist;

    static UnionTaskModel Model => UnionTaskModel.Instance;
    static void Tip(string key) => ServerTipDetails.DisplayNormalTip(Language.Get(key));

    protected override void AddListeners()
    {
        taskCtrl.OnRefreshCell += static (_, cell) => ((UnionTaskLine)cell).Display(Model.GetOpenUnionTasklist());
    }

    protected override void OnPreOpen()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent += CreateCell;
        Model.RefreshLivenScoreEvent += RefreshUI;
        for (int i = 0; i < livenIconlist.Length && i < Model.unionLivenScores.Count; i++)
        {
            int tier = i;
            livenIconlist[i].Init(Model.unionLivenScores[i], Model.unionLivenRewards.ElementAtOrDefault(i), () => OnClickLivenScoreBtn(tier));
        }
        livenSlider.Maximum = Model.unionLivenScores.LastOrDefault(1);
        RefreshUI();
    }

    protected override void OnAfterOpen()
    {
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is not { Type: PointsAchievement }) return;
        AchievementGoto.guideAchievementId = 0;
        if (!Enumerable.Range(0, livenIconlist.Length).Any(Model.IsClaimable)) Tip("UnionLiven104");
    }

    protected override void OnPreClose()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= CreateCell;
        Model.RefreshLivenScoreEvent -= RefreshUI;
    }

    void RefreshUI()
    {
        (livenSlider.Value, livenScoreText.Text) = (Model.curLivenScore, $"{Model.curLivenScore}");
        CreateCell(0);
        for (int i = 0; i < livenIconlist.Length; i++)
            livenIconlist[i].Show(Model.receiveAwardRecord[i] && Model.curLivenScore >= Model.unionLivenScores[i], Model.IsClaimable(i));
    }

    void CreateCell(int function)
    {
        int lines = (Model.GetOpenUnionTasklist().Count + TasksPerRow - 1) / TasksPerRow;
        taskCtrl.Refresh();
        for (int i = 0; i < lines; i++) taskCtrl.AddCell(ScrollerDataType.Header, i);
        taskCtrl.Restart();
    }

    static void OnClickLivenScoreBtn(int tier)
    {
        if (Model.IsClaimable(tier)) GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = GiftReward, DataEx = (uint)tier });
        else Tip(Model.curLivenScore >= Model.unionLivenScores[tier] ? "UnionLiven105" : "UnionLiven104");
    }
}

/// <summary>One of the five rewards on the progress bar.</summary>
public class ActivityRewardTier : Component
{
    Label ScoreText, RewardText;
    UIEffect UIEffct;
    TreeObject AlreadyReceiveImg;

    internal void Init(int score, int reward, Action onClick)
    {
        (ScoreText.Text, RewardText.Text) = (Language.Get("UnionLiven101", score), Language.Get("UnionLiven102", reward));
        Get<PressButton>().SetListener(onClick);
    }

    internal void Show(bool isClaimed, bool isClaimable)
    {
        AlreadyReceiveImg.Active = isClaimed;
        if (isClaimable) UIEffct.Play(); else UIEffct.StopImediatly();
    }
}

/// <summary>A row of the list.</summary>
public class UnionTaskLine : CellView
{
    UnionTaskCell[] m_Cells;

    internal void Display(List<UnionLivenConfig> tasks)
    {
        for (int i = 0; i < m_Cells.Length; i++)
        {
            var task = tasks.ElementAtOrDefault(i + m_Cells.Length * index);
            m_Cells[i].SetActive(task is not null);
            if (task is not null) m_Cells[i].Display(task);
        }
    }
}

public class UnionTaskCell : Component
{
    ImageEx taskIcon;
    Label TaskNameText, progressText, RewardText;
    Picture completeImage;

    internal void Display(UnionLivenConfig task)
    {
        var info = UnionTaskModel.Instance.GetUnionTaskInfo(task.ID);
        taskIcon.SetSprite(task.IconName);
        TaskNameText.Text = task.Name.Replace("{0}", $"{task.TotalActivityTime}");
        RewardText.Text = string.Format(task.RewardDes, task.SingleActiveValue, task.OnceActivity);
        int done = info is { IsComplete: true } ? task.TotalActivityTime : info?.FinishCnt ?? 0;
        progressText.Text = Language.Get("UnionLiven103", done, task.TotalActivityTime);
        completeImage.SetActive(info is { IsComplete: true });
    }
}
