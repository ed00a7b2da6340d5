namespace Vexal.UI;

/// <summary>Event days on which activities bring more realm points. The server counts them.</summary>
public class MultipleRealmPointModel() : CampaignModel(Operation.MultipRealmPoint, order: 8)
{
    const string LocalRecord_Key = "MultipleRealmRecord";

    /// <summary>Additional points that the hero has got from the event.</summary>
    public int alreadyRealmPoint { get; private set; }
    public event Action? UpdateRealmPointEvent;

    public override bool IsAdvance => Campaigns.SatisfyAdvanceCondition(Kind);
    protected override RedPointState OpenRedPointState =>
        DayRemind.Instance.GetDayRemind(LocalRecord_Key) ? RedPointState.None : RedPointState.Simple;

    public override void OnBeforePlayerDataInitialize() => alreadyRealmPoint = 0;

    public void SetAlreadyRealmPoint(int point)
    {
        alreadyRealmPoint = point;
        Signals.RaiseEach(UpdateRealmPointEvent);
    }

    /// <summary>Turns today's red point off after the player has seen the page.</summary>
    public void SetDayRemind()
    {
        if (!priorityOpen) return;
        DayRemind.Instance.SetDayRemind(LocalRecord_Key, 1);
        UpdateRedpoint();
    }
}
