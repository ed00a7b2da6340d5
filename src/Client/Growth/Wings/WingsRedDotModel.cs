namespace Vexal.UI;

/// <summary>Counts the items in the pack that could refine the worn wings. Only used by scripts.</summary>
public class WingsRedDotModel : Model, IPlayerLoginOk, IBeforePlayerDataInitialize
{
    public const int Redpoint_key = 10603;
    internal const int RefiningFuncId = FuncIds.Wings;

    public int WingNumber { get; private set; }
    /// <summary>The count when the refining window was last closed.</summary>
    public int Marking { get; private set; }
    public bool IsBoolOpenWingeWin { get; set; }

    static PackModel Packs => PackModel.Instance;

    public void OnBeforePlayerDataInitialize()
    {
        WingNumber = Marking = 0;
        Packs.refreshItemCountEvent -= OnItemChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionStateChanged;
    }

    public void OnPlayerLoginOk()
    {
        Packs.refreshItemCountEvent += OnItemChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionStateChanged;
        WingsDot();
    }

    void OnItemChanged(PackType pack, int index, int itemId) { if (pack is PackType.Item or PackType.Equip && WingRefineExpConfig.Has(itemId)) WingsDot(); }
    void OnFunctionStateChanged(int function) { if (function == RefiningFuncId) WingsDot(); }

    public void WingsDot()
    {
        WingNumber = FuncOpen.Instance.IsFuncOpen(RefiningFuncId) && StrengthenModel.WornWings is { } worn
            && WingRefineExpConfig.Get((int)worn.itemId) is { } row
            && worn.GetUseDataFirstValue(ItemUseDataKey.wingProgressValue) < StrengthenModel.GetMaxExp(worn)
            ? (Packs.GetItems(PackType.Item, default) ?? []).Where(item => IsMaterial(item, row.WingsPhase)).Sum(static item => item.count) : 0;
        if (!IsBoolOpenWingeWin) Marking = WingNumber;
    }

    static bool IsMaterial(ItemModel item, int phase) =>
        WingRefineExpConfig.Get((int)item.itemId) is { } row && row.WingsPhase <= phase && ItemLogicUtility.Instance.IsWing((int)item.itemId);
}
