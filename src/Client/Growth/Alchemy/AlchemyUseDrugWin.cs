namespace Vexal.UI;

/// <summary>Elixir page of a stove. It shows each elixir's permanent bonus, use count and limit, and how to increase the limit.</summary>
public abstract class AlchemyUseDrugWin : Window
{
    ScrollerController m_Controller;
    AlchemySortBehaviour m_Sort;
    AlchemyDrugProgressBehaviour m_Progress;

    protected abstract AlchemyType m_AlchemyType { get; }
    static AlchemyModel Model => AlchemyModel.Instance;

    protected override void AddListeners()
    {
        m_Controller.OnRefreshCell += static (_, cell) => (cell as AlchemyUseDrugCell)?.Display(cell.index);
        ListenWhileOpen(Model, nameof(AlchemyModel.alchemyDrugUseRefresh), AlchemyDrugUseRefresh);
        ListenWhileOpen(typeof(AlchemySortBehaviour), nameof(AlchemySortBehaviour.onSortRefresh), DisplayDrugs);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent),
            (Action<PackType, int, int>)((_, _, _) => AlchemyDrugUseRefresh()));
    }

    void AlchemyDrugUseRefresh() => m_Controller.m_Scorller.RefreshVisible();

    protected override void OnPreOpen()
    {
        m_Sort.Display();
        m_Progress.Initialize();
        DisplayDrugs();
    }

    protected override void OnPreClose() => m_Progress.UnInitialize();

    /// <summary>The list is sorted only when it is filled, so that entries don't move while the player uses elixirs.</summary>
    void DisplayDrugs()
    {
        var elixirs = Model.GetElixirs(m_AlchemyType)
            .FindAll(item => m_Sort.IsSortEnabled(AlchemyModel.GetElixirQuality(item)) || item == Model.jumpAlchemy);
        m_Controller.Refresh();
        foreach (int item in elixirs) m_Controller.AddCell(ScrollerDataType.Header, item);
        m_Controller.Restart();
        m_Controller.JumpIndex(Math.Max(0, elixirs.IndexOf(Model.jumpAlchemy)));
        Model.jumpAlchemy = 0;
    }
}

public class AlchemyNormalUseDrugWin : AlchemyUseDrugWin
{
    protected override AlchemyType m_AlchemyType => AlchemyType.Normal;

    protected override void OnAfterOpen() => AlchemyHints.ShowForElixirs();
    protected override void OnPreClose()
    {
        base.OnPreClose();
        AlchemyHints.RemoveHints();
    }
}

public class AlchemyFairyUseDrugWin : AlchemyUseDrugWin { protected override AlchemyType m_AlchemyType => AlchemyType.Fairy; }

public class AlchemyUseDrugCell : CellView
{
    ItemCell m_Item;
    Label m_Name, m_Gives, m_UseCount, m_FuncLabel, m_Note;
    SlideBar m_Slider;
    PressButton m_Func;
    TreeObject m_Redpoint;

    static AlchemyModel Model => AlchemyModel.Instance;
    static readonly BlastFurnaceModel recycler = new();

    /// <summary>Uses a single elixir at once. For several, a window asks for the count.</summary>
    static void UseOrAskCount(int item, int maxCount)
    {
        if (maxCount < 2) { UseElixir(item, maxCount); return; }
        AlchemyDrugBatchUseWin.itemId = item;
        WindowCenter.Instance.Open<AlchemyDrugBatchUseWin>();
    }

    public void Display(int item)
    {
        if (ItemConfig.Get(item) is not { } row || !Model.TryGetAlchemyUseLimit(item, out var limit)) return;
        int held = AlchemyModel.GetHeldCount(item), useLimit = limit.GetUseLimit(), state = Model.GetAlchemyDrugState(item);
        m_Item.Init(new ItemCellModel(item, true, (ulong)held));
        m_Item.button.SetListener(() => ItemTipUtility.Show(item));
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Gives.Text = row.Description;
        m_UseCount.Text = useLimit > 0 ? GetUseText(row, limit.eatTimes, useLimit) : Language.Get("Alchemy_TooEarly", GetNextRealm(limit));
        m_Slider.Value = useLimit > 0 ? Math.Min(1, (float)limit.eatTimes / useLimit) : 0;
        // Elixirs that the hero's realm doesn't allow yet can't have their limit increased by an item.
        bool canIncreaseByItem = limit.CanUpgradeByItem(out var increase) && useLimit > 0;
        bool canRecycle = BlastFurnaceModel.CanRecycle(item);
        m_Func.SetActive(state is AlchemyModel.CanUse or AlchemyModel.CanIncreaseLimit || canRecycle);
        m_Redpoint.Active = state == AlchemyModel.CanUse;
        m_FuncLabel.Text = state == AlchemyModel.CanUse ? Language.Get("Alchemy_Eat", Math.Min(held, useLimit - limit.eatTimes))
            : Language.Get(canRecycle ? "Alchemy_Feed" : canIncreaseByItem ? "Alchemy_Raise" : "Alchemy_ToRealm", increase.Times);
        m_Note.Text = state switch
        {
            AlchemyModel.CanIncreaseLimit when canIncreaseByItem =>
                Language.Get("Alchemy_RaiseCost", ItemConfig.Get(Model.OverLimitItem)?.ItemName, AlchemyModel.GetHeldCount(Model.OverLimitItem),
                    increase.Cost),
            AlchemyModel.CanIncreaseLimit => Language.Get("Alchemy_NextRealm", GetNextRealm(limit)),
            AlchemyModel.NoneHeld => Language.Get("Alchemy_NoneHeld"),
            AlchemyModel.LimitReached when canRecycle => Language.Get("Alchemy_FeedWorth", AttrFruitConfig.Get(item)!.RecycleExp * held),
            AlchemyModel.LimitReached => Language.Get("Alchemy_HadAll"),
            _ => "",
        };
        m_Func.SetListener(() =>
        {
            if (state == AlchemyModel.CanUse) UseOrAskCount(item, Math.Min(held, useLimit - limit.eatTimes));
            else if (canRecycle) recycler.RecycleDrug(item, AttrFruitConfig.Get(item)!.RecycleExp);
            else if (canIncreaseByItem) IncreaseLimit(item, increase.Cost);
            else WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.RealmFunc1);
        });
    }

    /// <summary>Name of the next realm that raises the limit.</summary>
    internal static string GetNextRealm(AlchemyDrugUseLimit limit) => UIHelper.GetNumberedRealm(limit.GetNextUpgradeRealm());

    /// <summary>Text with the use count, the limit and the total bonus gained from this elixir.</summary>
    static string GetUseText(ItemConfig row, int eaten, int useLimit) =>
        eaten > 0 && row.Effects is [var (property, value), ..] && PlayerPropertyConfig.Get(property) is { } attribute
            ? Language.Get("Alchemy_SoFar", eaten, useLimit, attribute.Name, PlayerPropertyConfig.GetValueDescription(property, value * eaten, true))
            : Language.Get("Alchemy_Eaten", eaten, useLimit);

    /// <summary>
    /// Sends one request for each stack in the pack until the count is reached. For elixirs that give reiki root points, the reiki window shows
    /// the gain.
    /// </summary>
    internal static void UseElixir(int item, int remaining)
    {
        const int rootPoint = 200;
        if (!ItemOperateUtility.Instance.CheckItemUselimit(item)) return;
        if (ItemConfig.Get(item)?.Effect1 == rootPoint) ReikiRootModel.Instance.reikiPointPromoteSymbol = true;
        ItemLogicUtility.Instance.RunWhenSorted(() =>
        {
            foreach (var stack in PackModel.Instance.GetSinglePack(PackType.Item)?.GetItemsById(item, true) ?? [])
            {
                int count = Math.Min(remaining, stack.count);
                if (count <= 0) return;
                GameNetSystem.Instance.SendInfo(new CA323_tagCMUseItems { ItemIndex = (byte)stack.gridIndex, UseCnt = (ushort)count });
                remaining -= count;
            }
        });
    }

    static void IncreaseLimit(int item, int cost)
    {
        if (AlchemyModel.GetHeldCount(Model.OverLimitItem) < cost) ItemTipUtility.Show(Model.OverLimitItem);
        else GameNetSystem.Instance.SendInfo(new CA317_tagCMAddFruitUseLimit { ItemID = (uint)item });
    }
}
