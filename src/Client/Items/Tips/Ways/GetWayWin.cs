namespace Vexal.UI;

/// <summary>The item whose ways are shown.</summary>
public class GetWayModel : Model
{
    /// <summary>0 if the ways aren't those of a certain item.</summary>
    public int itemId { get; private set; }
    public int[] ways { get; private set; } = [];
    /// <summary>The name of the item to which these ways lead, or the slot and its gear set.</summary>
    public string subject { get; private set; } = "";

    public void SetWays(int itemId)
    {
        var row = ItemConfig.Get(itemId);
        (this.itemId, ways, subject) = (itemId, row?.GetWay ?? [], row?.ItemName ?? "");
    }

    /// <summary>Ways to get equipment for a slot. In the store, a piece for this slot is selected.</summary>
    public void SetWays(int[] ways, Int2 slot)
    {
        (itemId, this.ways, subject) = (StoreLinks.FindPiece(slot), ways,
            Language.Get("GetWay_Gear", UIHelper.GetEquipPlaceName(slot.y), RealmModel.GetGearName(slot.x)));
    }
}

/// <summary>Lists the ways to get an item that the hero lacks.</summary>
public class GetWayWin : Window
{
    WayCell?[] m_WayCells = [];
    PressButton? m_Close;
    Label? m_Subject;

    protected override void AddListeners() => m_Close.AddListener(static () => WindowCenter.Instance.Close<GetWayWin>());
    protected override void OnPreOpen() => DisplayWays();

    void DisplayWays()
    {
        var model = GetWayModel.Instance;
        m_Subject.Write(model.subject);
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
