namespace Vexal.UI;

/// <summary>
/// Base class for everything with a tab in an event window. It holds the tab's red point and reports when it opens or closes. Events
/// whose dates the server sends derive from <see cref="CampaignModel"/>.
/// </summary>
/// <param name="order">Id of the tab; the key of its red point derives from it.</param>
/// <param name="windowRedPointKey">Key of the event window's red point.</param>
public abstract class EventTabModel(int order, int windowRedPointKey = MainRedDot.REDPOINT_OPENSERVER)
    : Model, IOpenServerActivity, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int RedPointKeyFactor = 100;

    protected readonly Redpoint redpoint = new(windowRedPointKey, windowRedPointKey * RedPointKeyFactor + order);

    public event Action<int>? onStateUpdate;

    public abstract bool IsOpen { get; }
    public virtual bool IsAdvance => false;
    public virtual bool priorityOpen => redpoint.state != RedPointState.None;

    /// <summary>False if the event has a window and a button on the main screen instead.</summary>
    protected virtual bool HasTab => true;
    public int RedPointKey => redpoint.id;
    public virtual TabLabel? TimeLabel => null;

    /// <summary>State of the red point while the event is open.</summary>
    protected virtual RedPointState OpenRedPointState => RedPointState.None;

    /// <summary>True if the player has opened the page since he logged in. A reconnect doesn't change it.</summary>
    protected bool IsSeen { get; private set; }

    public override void Init()
    {
        if (HasTab) OpenServerActivityCenter.Instance.Register(order, this);
        GameNetSystem.logOutEvent += () => IsSeen = false;
        // Many red points go off for one day when the player has opened the page.
        TimeMgr.Instance.OnDayEvent += UpdateRedpoint;
    }

    /// <summary>Turns off the red point of a page that the player only needs to look at.</summary>
    internal virtual void MarkAsSeen()
    {
        IsSeen = true;
        UpdateRedpoint();
    }

    /// <summary>Resets the data of the previous hero.</summary>
    public virtual void OnBeforePlayerDataInitialize() { }
    public virtual void OnPlayerLoginOk() => OnStateChanged();

    /// <summary>Models with several red points override this and update them all. The tab's own one follows them.</summary>
    public virtual void UpdateRedpoint() => redpoint.state = IsOpen ? OpenRedPointState : RedPointState.None;

    /// <summary>Called when the event may have opened or closed.</summary>
    protected void OnStateChanged()
    {
        UpdateRedpoint();
        RaiseStateUpdate();
    }

    protected void RaiseStateUpdate() => Signals.RaiseEach(onStateUpdate, order);
}
