namespace Vexal.UI;

/// <summary>Days on which whatever a hero does brings more points to spend. The server counts them.</summary>
public class MultipleRealmPointModel() : CampaignModel(Operation.MultipRealmPoint, 8)
{
    const string LocalRecord_Key = "MultipleRealmRecord";

    /// <summary>Points that he has had more because of it.</summary>
    public int alreadyRealmPoint { get; private set; }
    public event Action? UpdateRealmPointEvent;

    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    protected override RedPointState Dot => DayRemind.Instance.GetDayRemind(LocalRecord_Key) ? RedPointState.None : RedPointState.Simple;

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
        DayRemind.Instance.SetDayRemind(LocalRecord_Key, 1);
        UpdateRedpoint();
    }
}
