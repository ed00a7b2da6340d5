namespace Vexal.UI;

/// <summary>
/// Resets the reiki roots, so that the player can distribute their points again. This is free at low levels and later costs an item.
/// </summary>
public class ReikiRootResetWin : Window
{
    PressButton? m_Reset, m_Cancel;
    Label m_Info;
    ItemCell m_Cost;
    UIRect m_ContainerCost;
    Label m_Count;

    static ReikiRootModel Model => ReikiRootModel.Instance;
    static PackModel Packs => PackModel.Instance;
    internal static bool IsFree => PlayerDatas.Instance.baseData.LV < Model.resetReikiLimitLevel;
    /// <summary>Item that pays for the reset: one that the player has, else the first possible one.</summary>
    static int Item => Array.Find(Model.resetCostItemIds, static id => Packs.GetItemCountByID(PackType.Item, id, true) > 0) is > 0 and var owned
        ? owned : Model.resetCostItemIds.FirstOrDefault();

    /// <summary>Label of the button that opens this window: the current price of a reset of the element points.</summary>
    internal static string Price => IsFree ? Language.Get("Root_ResetForFree")
        : Language.Get("Root_ResetForItem", ItemConfig.Get(Item)?.ItemName);

    protected override void AddListeners()
    {
        m_Reset.AddListener(OnReset);
        m_Cancel.AddListener(CloseClick);
        ListenWhileOpen(Packs, nameof(PackModel.refreshItemCountEvent), OnItemCountChanged);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.LV) ShowCost(); });
    }

    protected override void OnPreOpen() => ShowCost();

    void OnItemCountChanged(PackType pack, int place, int item) { if (pack == PackType.Item) ShowCost(); }

    void ShowCost()
    {
        int item = Item;
        m_Info.Write(IsFree ? Language.Get("Root_ResetFree", Model.resetReikiLimitLevel)
            : Language.Get("Root_ResetCosts", ItemConfig.Get(item)?.ItemName));
        m_ContainerCost.SetActive(!IsFree && item != 0);
        // Without an item, a press shows where to get it.
        m_Reset.SetCaption(Language.Get(IsFree || HasItem() ? "Root_ResetDo" : "WorldBoss_GetItem"));
        if (IsFree || item == 0) return;
        int count = Packs.GetItemCountByID(PackType.Item, item, true);
        m_Cost.IfAlive()?.Init(new ItemCellModel(item, isPreview: true, count: 1));
        m_Cost.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(item));
        m_Count.Write(Language.Get("Companion_Held", count), UIHelper.GetUIColor(count > 0 ? TextColType.Green : TextColType.Red, true));
    }

    void OnReset()
    {
        if (!IsFree && !HasItem())
        {
            ItemTipUtility.Show(Model.resetCostItemIds.FirstOrDefault());
            return;
        }
        GameNetSystem.Instance.SendInfo(new CB207_tagCMResetAttrPoint());
        Model.resetReikiRootRecord = true;
        SkillModel.Instance.skillMatchRedpointable = true;
        CloseImmediately();
    }

    /// <summary>Returns whether the player has a reset item that hasn't expired.</summary>
    static bool HasItem() => Model.resetCostItemIds.Any(static id => Packs.GetItemsById(PackType.Item, id)
        ?.Exists(static piece => !ItemLogicUtility.Instance.IsOverdue(piece.guid)) == true);
}
