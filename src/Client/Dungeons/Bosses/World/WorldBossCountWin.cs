namespace Vexal.UI;

/// <summary>Items that allow the hero another rewarded world boss kill today.</summary>
public class WorldBossCountWin : Window
{
    static readonly int[] items = [WorldBossModel.StoreExtraKillItem, WorldBossModel.ExtraKillItem, WorldBossModel.LastExtraKillItem];

    WorldBossCell?[] m_WorldBossCellAry = [];
    Label m_RemainCountText;

    static WorldBossModel Model => WorldBossModel.Instance;

    protected override void BindController()
    {
        for (int i = 0; i < m_WorldBossCellAry.Length; i++) m_WorldBossCellAry[i].IfAlive()?.Init(items[i]);
    }

    protected override void AddListeners()
    {
        ListenWhileOpen(Model, nameof(WorldBossModel.bossWearyValueChangeEvent), RefreshUI);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemDayUseCountEvent), OnItemUsed);
    }

    protected override void OnPreOpen() => RefreshUI();
    void OnItemUsed(int item) => RefreshUI();

    void RefreshUI()
    {
        m_RemainCountText.Write($"{Language.Get("FindPrecious_14")} {Model.GetWorldBossRemainCount()} / {Model.WorldBossMaxCount}");
        foreach (var cell in m_WorldBossCellAry) cell.IfAlive()?.RefreshUI();
    }
}

/// <summary>One of these items: how many the hero has, how many rewards it adds, and how often he can use it today.</summary>
public class WorldBossCell : Component
{
    Label m_InfoText, m_UseText;
    CommonItemBaisc m_ItemCell;
    PressButton m_UseBtn;
    int m_ItemID;

    static PackModel Packs => PackModel.Instance;
    static WorldBossModel Model => WorldBossModel.Instance;

    public void Init(int itemID)
    {
        m_ItemID = itemID;
        m_UseBtn.SetListener(OnUseBtnDown);
    }

    public void RefreshUI()
    {
        if (ItemConfig.Get(m_ItemID) is not { } row) return;
        int left = row.MaxSkillCnt - Packs.GetItemUsedTimesToday(m_ItemID), ownedCount = Packs.GetItemCountByID(PackType.Item, m_ItemID, true);
        m_InfoText.Write(UIHelper.ReplaceNewLine(
            Language.Get("WorldBossCountWin_Text_4", row.ItemName, row.EffectValueA1, left, row.MaxSkillCnt, ownedCount)));
        // Without the item, the button shows where to get it.
        m_UseText.Text = ownedCount > 0 ? Language.Get("WorldBoss_Use") : Language.Get("WorldBoss_GetItem");
        if (m_ItemCell.IfAlive() is not { } cell) return;
        cell.Init(new ItemCellModel(m_ItemID, count: (ulong)ownedCount));
        cell.button.SetListener(() => ItemTipUtility.Show(m_ItemID));
    }

    void OnUseBtnDown()
    {
        int maxUses = ItemConfig.Get(m_ItemID)?.MaxSkillCnt ?? 0;
        if (Packs.GetItemUsedTimesToday(m_ItemID) >= maxUses) SysNotifyMgr.Instance.ShowTip("WorldBossTime1");
        else if (Packs.GetItemByID(PackType.Item, m_ItemID, true) is not { } item) ItemTipUtility.Show(m_ItemID);
        else if (Model.GetWorldBossRemainCount() != Model.WorldBossMaxCount) ItemOperateUtility.Instance.UseItem(item.guid);
        else SysNotifyMgr.Instance.ShowTip("WorldBossTime2");
    }
}
