namespace Vexal.UI;

/// <summary>Rewards of the old battlefield, shown when the hero is back on an open map: for taking part, and for achievements.</summary>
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

    /// <summary>The result is shown only once.</summary>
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
