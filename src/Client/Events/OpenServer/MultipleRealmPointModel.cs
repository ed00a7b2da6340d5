namespace Vexal.UI;

/// <summary>Days on which whatever a hero does brings more points to spend. The server counts them.</summary>
public class MultipleRealmPointModel() : CampaignModel(Operation.MultipRealmPoint, 8)
{
    const string Seen = "MultipleRealmRecord";

    /// <summary>Points that he has had more because of it.</summary>
    public int alreadyRealmPoint { get; private set; }
    public event Action? UpdateRealmPointEvent;

    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    protected override RedPointState Dot => DayRemind.Instance.GetDayRemind(Seen) ? RedPointState.None : RedPointState.Simple;

    public override void OnBeforePlayerDataInitialize() => alreadyRealmPoint = 0;

    public void SetAlreadyRealmPoint(int point)
    {
        alreadyRealmPoint = point;
        Signals.RaiseEach(UpdateRealmPointEvent);
    }

    /// <summary>The player has seen today's.</summary>
    public void SetDayRemind()
    {
        if (!priorityOpen) return;
        DayRemind.Instance.SetDayRemind(Seen, 1);
        UpdateRedpoint();
    }
}

/// <summary>How much more one gets, how much of it is left, and the way to something that brings it.</summary>
public class NPracticePointWin : CampaignPage
{
    Label activeRuleText, getRealmPointText;
    Picture multipleRealmImg;
    PressButton gotoBtn;

    static MultipleRealmPointModel Model => ModelCenter.Instance.GetModel<MultipleRealmPointModel>();
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        gotoBtn.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DailyQuestFunc1));
        WhileOpen(Model, nameof(MultipleRealmPointModel.UpdateRealmPointEvent), Show);
    }

    protected override void OnAfterOpen() => Model.SetDayRemind();

    protected override void Show()
    {
        if (!Campaigns.TryGetOperation<OperationMultipleRealmPoint>(Campaign.Kind, out var record)) return;
        if (GeneralDefine.multipleRealmImgDict.TryGetValue(record.multiplePractice, out var icon)) multipleRealmImg.SetSprite(icon);
        var times = Language.Get(record.multiplePractice == 2 ? "Num_CHS_Double" : "Num_CHS_" + record.multiplePractice);
        activeRuleText.Text = Language.Get("MultipleXXDRemind", times);
        getRealmPointText.Text = Language.Get("RealmPractice115", $"{Model.alreadyRealmPoint}/{record.limitRealmPoint}");
    }
}
