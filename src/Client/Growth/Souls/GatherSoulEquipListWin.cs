namespace Vexal.UI;

/// <summary>Lists the souls in the pack that fit into a hole, or that can replace the soul in it.</summary>
public class GatherSoulEquipListWin : Window
{
    /// <summary>Hole to fill. Must be set before the window opens.</summary>
    public static int selectHole;

    ScrollerController m_Souls;
    TreeObject m_Nothing;
    List<GatherSoulItem> equipList = [];

    static GatheringSoulModel Model => GatheringSoulModel.Instance;

    protected override void AddListeners()
    {
        m_Souls.OnRefreshCell += (_, cell) => ((GatherSoulEquipCell)cell).Display(equipList[cell.index]);
        ListenWhileOpen(Model, nameof(GatheringSoulModel.gatherSoulPackRefresh), Display);
    }

    protected override void OnPreOpen() => Display();
    protected override void OnPreClose() => equipList.Clear();

    void Display()
    {
        if (Model.TryGetItem(selectHole, out _)) Model.TryGetSatisfyReplaceSouls(selectHole, equipList);
        else Model.TryGetSatisfyEquipSouls(selectHole, equipList);
        equipList = [.. GatheringSoulModel.JustSelectBest(equipList).Order(GatheringSoulModel.CreateComparer(Model.CommonSort))];
        m_Nothing.Active = equipList.Count == 0;
        m_Souls.Fill(equipList.Count, EquipGatherSoul);
    }

    void EquipGatherSoul(CellView cell)
    {
        if (cell.index >= equipList.Count) return;
        if (Model.TryGetItem(selectHole, out _)) Model.TryExecuteReplaceSoul(selectHole, equipList[cell.index]);
        else Model.ExecuteEquipSoul(equipList[cell.index], selectHole);
        CloseImmediately();
    }
}

/// <summary>A soul with its attributes. Clicking it places it in the hole.</summary>
public class GatherSoulEquipCell : CellView
{
    GatherSoulItemBehaviour m_Item;
    Label m_Name;
    PropertyBehaviour[] m_Propertys;

    public void Display(GatherSoulItem soul)
    {
        if (ItemConfig.Get(soul.id) is not { } row) return;
        m_Item.Display(soul.id, soul.level);
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Propertys.ShowSoul(soul.id, soul.level);
    }
}
