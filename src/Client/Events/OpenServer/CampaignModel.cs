namespace Vexal.UI;

/// <summary>
/// A campaign that has a page of its own in the window of events. Whether it is on stands with the operations; a feature adds what
/// its page shows and when its dot shines.
/// </summary>
/// <param name="order">Its tab, which also numbers its dot.</param>
public abstract class CampaignModel(Operation kind, int order) : Model, IOpenServerActivity, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Hub = 209, DotsOfHub = 100, Hours = 0;

    protected readonly Redpoint redpoint = new(Hub, Hub * DotsOfHub + order);

    public event Action<int>? onStateUpdate;

    public Operation Kind => kind;
    public virtual bool IsOpen => Campaigns.SatisfyOpenCondition(kind);
    public virtual bool IsAdvance => false;
    public bool priorityOpen => redpoint.state != RedPointState.None;

    protected static OperationTimeHepler Campaigns => OperationTimeHepler.Instance;
    protected abstract RedPointState Dot { get; }

    public override void Init()
    {
        Campaigns.operationStartEvent += OnTurn;
        Campaigns.operationEndEvent += OnTurn;
        Campaigns.dayResetEvent += OnDayReset;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        OpenServerActivityCenter.Instance.Register(order, this);
    }

    public override void UnInit()
    {
        Campaigns.operationStartEvent -= OnTurn;
        Campaigns.operationEndEvent -= OnTurn;
        Campaigns.dayResetEvent -= OnDayReset;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnDataRefresh;
    }

    /// <summary>What the last hero had says nothing of this one.</summary>
    public abstract void OnBeforePlayerDataInitialize();
    public void OnPlayerLoginOk() => UpdateRedpoint();

    public void UpdateRedpoint() => redpoint.state = IsOpen ? Dot : RedPointState.None;

    void OnTurn(Operation which, int span)
    {
        if (which != kind || span != Hours) return;
        UpdateRedpoint();
        Signals.RaiseEach(onStateUpdate, order);
    }

    void OnDayReset(int when) { if (Campaigns.TryGetOperationTime(kind, out var record) && record.resetType == when) UpdateRedpoint(); }
    void OnDataRefresh(PlayerDataType type) { if (type == PlayerDataType.LV) UpdateRedpoint(); }
}
