namespace Vexal.UI;

/// <summary>What the great battle brought, told when the hero is home again: for taking part, and for what he did there.</summary>
public class ActivitySettleWin : Window
{
    List<CommonItemBaisc> activityItemCells = [], achieveItemCells = [];
    TreeObject container_ActivityReward, container_AchieveReward, activityNullReawrd, achieveNullReawrd;
    PressButton rewardGetBtn;

    static DungeonModel Model => DungeonModel.Instance;

    protected override void AddListeners() => rewardGetBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        Show(Model.dungeonResult.itemInfo, activityItemCells, container_ActivityReward, activityNullReawrd);
        Show(Model.dungeonResult.succItemInfo, achieveItemCells, container_AchieveReward, achieveNullReawrd);
    }

    /// <summary>It is told once.</summary>
    protected override void OnPreClose() => Model.dungeonResult = default;

    static void Show(ServerItem[]? items, List<CommonItemBaisc> cells, TreeObject grid, TreeObject nothing)
    {
        items ??= [];
        (grid.Active, nothing.Active) = (items.Length > 0, items.Length == 0);
        for (int i = 0; i < cells.Count; i++)
        {
            cells[i].SetActive(i < items.Length);
            if (i >= items.Length) continue;
            var item = items[i];
            cells[i].Init(new ItemCellModel(item.ItemID, false, (ulong)item.Count, useDataDic: ConfigParse.Analysis(item.UserData ?? "")));
            cells[i].button.SetListener(() => ItemTipUtility.Show(item.ItemID));
        }
    }
}
