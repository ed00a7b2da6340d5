namespace Vexal.UI;

/// <summary>Lists the options for a gem socket: upgrade its gem, insert one from the bag, or find new ones.</summary>
public class EquipGemSelectWin : Window
{
    const int WayFactor = 100;

    /// <summary>The socket to show; set before the window opens.</summary>
    public static int equipLevel, equipPlace, equipHole;

    ScrollerController m_SrollerControl;
    PressButton? m_Strike;
    List<string> itemGuids = [];
    bool inlayAble;

    static EquipGemModel Model => EquipGemModel.Instance;
    static bool IsWorn => EquipModel.Instance.GetEquip(new(equipLevel, equipPlace)) != "";
    static int Gem => Model.TryGetEquipGem(equipLevel, equipPlace, equipHole, out int gem) ? gem : 0;

    internal static void Show(int level, int place, int hole)
    {
        (equipLevel, equipPlace, equipHole) = (level, place, hole);
        WindowCenter.Instance.Open<EquipGemSelectWin>();
    }

    protected override void AddListeners()
    {
        m_Strike.AddListener(OnStrikeBtn);
        if (m_SrollerControl.IfAlive() is { } list) list.OnRefreshCell += OnRefreshCell;
    }

    protected override void OnPreOpen()
    {
        int gem = Gem;
        inlayAble = Model.TryGetRedpoint(equipLevel, equipPlace, out var points)
            && points!.GetInlayRedpoint(equipHole)?.state == RedPointState.Simple;
        itemGuids = Model.GetSatisfyEquipGemGuids(equipPlace) ?? [];
        itemGuids.SortStably(Model.Compare);
        m_Strike.SetActive(gem != 0);
        if (m_SrollerControl.IfAlive() is not { } list) return;
        list.Refresh();
        if (gem != 0) list.AddCell(Model.IsEquipGemMaxLevel(gem) ? ScrollerDataType.Extra2 : ScrollerDataType.Header, 0, HandleGem);
        for (int i = 0; i < itemGuids.Count; i++) list.AddCell(ScrollerDataType.Normal, i, HandleGem);
        if (Model.TryGetGemTypes(equipPlace, out var types)) AddSources(list, types!, gem == 0);
        list.Restart();
    }

    void AddSources(ScrollerController list, List<int> types, bool isEmpty)
    {
        foreach (int type in types) if (isEmpty && Model.TryGetGemType(type, out var gemType) && gemType.shopItemId != 0)
            list.AddCell(ScrollerDataType.Tail, type, HandleGem);
        foreach (int type in types)
            foreach (int way in Model.TryGetGemType(type, out var gemType) ? gemType.getWays ?? [] : []) if (way != 0)
                list.AddCell(ScrollerDataType.Extra1, type + way * WayFactor, HandleGem);
    }

    void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        switch (cell)
        {
            case EquipGemLevelUpCell levelUpCell: levelUpCell.Display(Gem); break;
            case EquipGemItemCell itemCell: itemCell.Display(itemGuids[cell.index], inlayAble && cell.index == 0); break;
            case EquipGemShopCell shopCell: shopCell.Display(cell.index); break;
            case EquipGemGetWayCell getWayCell: getWayCell.Display(cell.index % WayFactor, cell.index / WayFactor); break;
            case EquipGemFlauntCell flauntCell: flauntCell.Display(Gem); break;
        }
    }

    void HandleGem(CellView cell)
    {
        if (cell.type == ScrollerDataType.Extra2) return;
        if (cell.type == ScrollerDataType.Normal) OnInlayGem(itemGuids[cell.index]);
        CloseImmediately();
        if (cell.type == ScrollerDataType.Header) LevelUpGem();
        if (cell.type == ScrollerDataType.Tail) OpenStore(cell.index);
        if (cell.type == ScrollerDataType.Extra1 && GetItemWaysConfig.Get(cell.index / WayFactor) is { } way)
            WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)way.OpenpanelId);
    }

    static void OpenStore(int type)
    {
        int gem = Model.TryGetGemType(type, out var gemType) ? gemType.shopItemId : 0;
        WindowJumpMgr.Instance.WindowJumpTo(StoreLinks.FindItem(gem) ?? JumpUIType.StoreFunc3);
    }

    static void LevelUpGem()
    {
        if (!IsWorn || Gem is not (> 0 and var gem)) return;
        if (Model.IsEquipGemMaxLevel(gem)) { SysNotifyMgr.Instance.ShowTip("GemFullLevelError"); return; }
        (EquipGemLevelUpWin.equipLevel, EquipGemLevelUpWin.equipPlace, EquipGemLevelUpWin.equipHole) = (equipLevel, equipPlace, equipHole);
        WindowCenter.Instance.Open<EquipGemLevelUpWin>();
    }

    static void OnInlayGem(string guid)
    {
        if (!IsWorn) return;
        var (level, place, hole) = (equipLevel, equipPlace, equipHole);
        ItemLogicUtility.Instance.RunWhenSorted(guid, gem => Model.SendGemIn(level, place, hole, gem.gridIndex));
    }

    void OnStrikeBtn()
    {
        if (!IsWorn) return;
        Model.SendGemOff(equipLevel, equipPlace, equipHole);
        CloseImmediately();
    }
}
