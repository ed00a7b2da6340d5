namespace Vexal.UI;

/// <summary>
/// Something with a tab in a window of events: its dot, its place in the list, and the word that it has opened or closed. A campaign whose
/// days the server tells is a <see cref="CampaignModel"/>.
/// </summary>
/// <param name="order">Its tab, which also numbers its dot.</param>
/// <param name="hub">The dot of the window that has the tab.</param>
public abstract class HubActivity(int order, int hub = MainRedDot.REDPOINT_OPENSERVER)
    : Model, IOpenServerActivity, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int DotsOfHub = 100;

    protected readonly Redpoint redpoint = new(hub, hub * DotsOfHub + order);

    public event Action<int>? onStateUpdate;

    public abstract bool IsOpen { get; }
    public virtual bool IsAdvance => false;
    public virtual bool priorityOpen => redpoint.state != RedPointState.None;

    /// <summary>What waits in it while it is open.</summary>
    protected virtual RedPointState Dot => RedPointState.None;

    /// <summary>Windows with a few tabs of their own ask their models; only the great lists have a register.</summary>
    public override void Init()
    {
        if (hub is MainRedDot.REDPOINT_OPENSERVER or MainRedDot.REDPOINT_OPENRANK) OpenServerActivityCenter.Instance.Register(order, this);
    }

    /// <summary>What the last hero had says nothing of this one.</summary>
    public virtual void OnBeforePlayerDataInitialize() { }
    public virtual void OnPlayerLoginOk() => Turn();

    /// <summary>Who has a dot for each of several things lights them here: the tab's own follows them.</summary>
    public virtual void UpdateRedpoint() => redpoint.state = IsOpen ? Dot : RedPointState.None;

    /// <summary>It may have opened or closed.</summary>
    protected void Turn()
    {
        UpdateRedpoint();
        TellHub();
    }

    protected void TellHub() => Signals.RaiseEach(onStateUpdate, order);
}
