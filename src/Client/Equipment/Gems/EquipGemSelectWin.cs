namespace Vexal.UI;

/// <summary>Gems for an empty hole: those of the bag, and where others are found.</summary>
public class EquipGemSelectWin : Window
{
    const int TypesInIndex = 100;

    /// <summary>The hole; whoever opens the window says which.</summary>
    public static int equipLevel, equipPlace, equipHole;

    ScrollerController? m_SrollerControl;
    PressButton? m_Close;
    List<string> itemGuids = [];

    static EquipGemModel Model => ModelCenter.Instance.GetModel<EquipGemModel>();
    static bool IsWorn => ModelCenter.Instance.GetModel<EquipModel>().GetEquip(new(equipLevel, equipPlace)) != "";

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        if (m_SrollerControl.Live() is { } list) list.OnRefreshCell += OnRefreshCell;
    }

    protected override void OnPreOpen()
    {
        itemGuids = Model.GetSatisfyEquipGemGuids(equipPlace) ?? [];
        itemGuids.SortStably(Model.Compare);
        if (m_SrollerControl.Live() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < itemGuids.Count; i++) list.AddCell(ScrollerDataType.Normal, i, HandleGem);
        if (Model.TryGetGemTypes(equipPlace, out var types))
            foreach (int type in types!)
                foreach (int way in Model.TryGetGemType(type, out var kind) ? kind.getWays ?? [] : []) if (way != 0) list.AddCell(ScrollerDataType.Extra1, type + way * TypesInIndex, HandleGem);
        list.Restart();
    }

    void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        bool isInlayable = Model.TryGetRedpoint(equipLevel, equipPlace, out var points) && points!.GetInlayRedpoint(equipHole)?.state == RedPointState.Simple;
        (cell as EquipGemItemCell)?.Display(itemGuids[cell.index], isInlayable && cell.index == 0);
        (cell as EquipGemGetWayCell)?.Display(cell.index % TypesInIndex, cell.index / TypesInIndex);
    }

    void HandleGem(CellView cell)
    {
        if (cell.type == ScrollerDataType.Normal) OnInlayGem(itemGuids[cell.index]);
        CloseImmediately();
        if (cell.type == ScrollerDataType.Extra1 && GetItemWaysConfig.Get(cell.index / TypesInIndex) is { } way) WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)way.OpenpanelId);
    }

    static void OnInlayGem(string guid)
    {
        if (!IsWorn || ModelCenter.Instance.GetModel<PackModel>().GetItemByGuid(guid) is not { } gem) return;
        GameNetSystem.Instance.SendInfo(new CA304_tagCMEquipEnchase
        {
            EquipIndex = (byte)EquipPlaceMapConfig.GetServerPlace(equipLevel, equipPlace), StoneIndex = (byte)gem.gridIndex, HoleIndex = EquipGemModel.OnTheWire(equipHole),
        });
    }
}

/// <summary>A gem of the bag.</summary>
public class EquipGemItemCell : CellView
{
    ItemBehaviour? m_Item;
    Label? m_ItemName, m_Propertys;
    Picture? m_Redpoint;

    public void Display(string guid, bool red)
    {
        if (ModelCenter.Instance.GetModel<PackModel>().GetItemByGuid(guid) is not { config: { } gem } item) return;
        m_Item.Live()?.SetItem(gem.ID, item.count);
        m_ItemName.Write(gem.ItemName, UIHelper.GetUIColor(gem.ItemColor, true));
        m_Propertys.Write(string.Join(", ", EquipGemWin.AttributesOf(gem).Where(static one => one.x != 0).Select(PlayerPropertyConfig.GetFullDescription)));
        m_Redpoint.SetActive(red);
    }
}

/// <summary>A way to gems of a kind.</summary>
public class EquipGemGetWayCell : CellView
{
    Picture? m_ItemIcon;
    Label? m_Description, m_GetWay;

    public void Display(int type, int getWay)
    {
        m_ItemIcon.SetSprite(ItemConfig.GetGemDataByLevelAndType(1, type)?.IconKey ?? "");
        m_GetWay.Write(GetItemWaysConfig.Get(getWay)?.Text);
        m_Description.Write(ModelCenter.Instance.GetModel<EquipGemModel>().TryGetGemType(type, out var kind) ? kind.description : "");
    }
}
