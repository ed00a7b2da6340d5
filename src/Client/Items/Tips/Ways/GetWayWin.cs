namespace Vexal.UI;

/// <summary>The item whose ways are shown.</summary>
public class GetWayModel : Model
{
    /// <summary>0 if the ways aren't those of a certain item.</summary>
    public int itemId { get; private set; }
    public int[] ways { get; private set; } = [];

    public void SetWays(int itemId) => (this.itemId, ways) = (itemId, ItemConfig.Get(itemId)?.GetWay ?? []);
    /// <param name="itemId">The item that the store shows if the player goes there; 0 for none.</param>
    public void SetWays(int[] ways, int itemId = 0) => (this.itemId, this.ways) = (itemId, ways);
}

/// <summary>Lists the ways to get an item that the hero lacks.</summary>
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

/// <summary>Button that opens the ways to get a certain item.</summary>
[PublicApi] public class GetWayTrigger : Component
{
    const int VipCardItem = 2105;

    public int m_ItemId;
    PressButton? m_Button;

    protected override void OnCreated() => m_Button.SetListener(View);

    public void View()
    {
        if (m_ItemId == 0) return;
        if (m_ItemId == VipCardItem) { WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc1); return; }
        GetWayModel.Instance.SetWays(m_ItemId);
        WindowCenter.Instance.Open<GetWayWin>();
    }
}
