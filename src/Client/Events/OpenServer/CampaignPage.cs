namespace Vexal.UI;

/// <summary>Base class for the pages of the event window. Its banner counts down to the end of the event.</summary>
public abstract class CampaignPage : Window
{
    const int FullDay = 86400;

    Label? m_OperationSurplusTime, m_OperationOpenTime;

    protected abstract CampaignModel Campaign { get; }
    protected static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;

    protected override void BindController()
    {
        m_OperationSurplusTime = Owner.FindDeep("Until")?.Get<Label>();
        m_OperationOpenTime = Owner.FindDeep("Days")?.Get<Label>();
    }

    protected override void OnPreOpen()
    {
        Campaigns.operationTimeUpdateEvent += OnUpdate;
        Campaigns.dayResetEvent += OnDayReset;
        GlobalTimeEvent.Instance.secondEvent += DisplayOperationSurplusTime;
        Show();
        DisplayOperationSurplusTime();
    }

    protected override void OnPreClose()
    {
        Campaigns.operationTimeUpdateEvent -= OnUpdate;
        Campaigns.dayResetEvent -= OnDayReset;
        GlobalTimeEvent.Instance.secondEvent -= DisplayOperationSurplusTime;
    }

    protected abstract void Show();

    void OnUpdate(Operation kind) { if (kind == Campaign.Kind) Show(); }
    void OnDayReset(int when) => Show();

    /// <summary>Seconds until the event's next hours begin; 0 while it is running, or if none begin within a day.</summary>
    protected int SecondsBeforeStart => Campaigns.GetOperationSecondsBeforeStart(Campaign.Kind) is > 0 and < FullDay and var seconds ? seconds : 0;

    /// <param name="left">Seconds left; 0 if the event isn't running.</param>
    protected virtual string FormatTimeLeft(int left) => left > 0
        ? Language.Get("ActivityEndsIn", TimeUtility.SecondsToConsumeRebate(left))
        : SecondsBeforeStart is > 0 and var wait ? Language.Get("OperationAdvanceOpen", TimeUtility.SecondsToConsumeRebate(wait))
        : Language.Get("ActivityEnd");

    void DisplayOperationSurplusTime()
    {
        int left = Campaigns.GetOperationSurplusTime(Campaign.Kind);
        m_OperationSurplusTime.Write(FormatTimeLeft(left));
        m_OperationOpenTime.Write(Campaigns.TryGetOperationTime(Campaign.Kind, out var record) ? record.ToDisplayTime() : "");
    }
}

/// <summary>Page that lists all steps of an event, with the hero's progress and the reward of each.</summary>
public abstract class StepCampaignPage : CampaignPage
{
    ScrollerController m_Controller;

    protected abstract MilestoneEventModel Model { get; }
    protected sealed override CampaignModel Campaign => Model;
    /// <summary>Description of a step, the hero's progress and the goal, in the unit that the event shows.</summary>
    protected abstract (string Text, int Done, int Need) Describe(MilestoneEventModel.Step step);

    protected override void AddListeners() => m_Controller.OnRefreshCell += (_, cell) => ShowStep((TaskRow)cell);

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        Model.Updated += Refresh;
        if (Model.Steps.FirstOrDefault(Model.SatisfyGetReward) is { } claimable) m_Controller.JumpIndex(claimable.ListIndex);
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Model.Updated -= Refresh;
    }

    void Refresh() => m_Controller.m_Scorller.RefreshVisible();

    protected override void Show()
    {
        m_Controller.Refresh();
        foreach (var step in Model.Steps) m_Controller.AddCell(ScrollerDataType.Header, step.ListIndex);
        m_Controller.Restart();
    }

    void ShowStep(TaskRow line)
    {
        if (Model.Steps.ElementAtOrDefault(line.index) is not { } step) return;
        var (text, done, need) = Describe(step);
        line.Show(text, done, need, step.Items, Model.IsRewardGot(step), () => Model.Claim(step));
    }
}
