namespace Vexal.UI;

/// <summary>What the window of ways is about.</summary>
public class GetWayModel : Model
{
    /// <summary>0 when only the ways are known.</summary>
    public int itemId { get; private set; }
    public int[] ways { get; private set; } = [];

    public void SetWays(int itemId) => (this.itemId, ways) = (itemId, ItemConfig.Get(itemId)?.GetWay ?? []);
    public void SetWays(int[] ways) => (itemId, this.ways) = (0, ways);
}

/// <summary>The ways to something that the hero lacks.</summary>
public class GetWayWin : Window
{
    WayCell?[] m_WayCells = [];
    PressButton? m_Close;

    protected override void AddListeners() => m_Close.AddListener(static () => WindowCenter.Instance.Close<GetWayWin>());
    protected override void OnPreOpen() => DisplayWays();

    void DisplayWays()
    {
        var model = GetWayModel.Instance;
        WayCell.DisplayAll(m_WayCells, model.itemId, model.ways);
    }
}

/// <summary>A button that shows the ways to one thing.</summary>
public class GetWayTrigger : Component
{
    const int VipCard = 2105;

    public int m_ItemId;
    PressButton? m_Button;

    protected override void OnCreated() => m_Button.SetListener(View);

    public void View()
    {
        if (m_ItemId == 0) return;
        if (m_ItemId == VipCard) { WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc1); return; }
        GetWayModel.Instance.SetWays(m_ItemId);
        WindowCenter.Instance.Open<GetWayWin>();
    }
}
