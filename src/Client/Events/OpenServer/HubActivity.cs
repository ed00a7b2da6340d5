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

    /// <summary>Its number in the list, where that is not its order.</summary>
    protected virtual int Tab => order;
    public virtual int OwnPoint => redpoint.id;
    /// <summary>It has a great window of its own, and the tab leads there.</summary>
    public virtual string? OwnWindow => null;
    public virtual int OwnPage => 0;
    public virtual TabTime? TimeLabel => null;

    /// <summary>What waits in it while it is open.</summary>
    protected virtual RedPointState Dot => RedPointState.None;

    public override void Init() => OpenServerActivityCenter.Instance.Register(Tab, this);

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

    protected void TellHub() => Signals.RaiseEach(onStateUpdate, Tab);
}
