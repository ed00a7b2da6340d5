namespace Vexal.UI;

/// <summary>Tabs of the bag.</summary>
public enum KnapsackFuncTitle { bag, store, depot, devour }

/// <summary>Frame of the bag. Its tabs open their own windows inside it.</summary>
public class KnapSackWin : OneLevelWin
{
    /// <summary>Key under which the device saves the last open tab while the bag is open.</summary>
    public const string LastTabKey = "RecordKnapsackTitle";

    public static KnapsackFuncTitle titleType { get; private set; }
    /// <summary>True if the player came here by a red dot.</summary>
    public static bool jumpByRedpoint { get; set; }

    static PackModel Packs => PackModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        SetFunctionListener((int)KnapsackFuncTitle.bag, OnClickBagTitle);
        SetFunctionListener((int)KnapsackFuncTitle.store, OnClickStoreTitle);
        SetFunctionListener((int)KnapsackFuncTitle.depot, OnClickDepotTitle);
        SetFunctionListener((int)KnapsackFuncTitle.devour, OnClickDevourTitle);
    }

    protected override void OnActived()
    {
        At.MoveLast();
        if (Packs.lookLineIndex == -1 && jumpByRedpoint && Packs.HasDismantleRedpoint) functionOrder = (int)KnapsackFuncTitle.devour;
        jumpByRedpoint = false;
        base.OnActived();
        UIUtility.GetComponent<Picture>(At, "Pivot/Container_Decorate/Img_LeftTop").SetActive(false);
        m_Left.SetActive(false);
        m_Right.SetActive(false);
    }

    public void OnClickBagTitle() => Show(KnapsackFuncTitle.bag, "RoleEquipWin", "BagWin", "RealmEquipWin");
    public void OnClickStoreTitle() => Show(KnapsackFuncTitle.store, "BagStoreWin");
    public void OnClickDepotTitle() => Show(KnapsackFuncTitle.depot, "DepotWin", "BagWin");
    /// <summary>Not available while the bag is being sorted, because the items change their slots.</summary>
    public void OnClickDevourTitle() { if (ItemLogicUtility.Instance.isPackResetOk) Show(KnapsackFuncTitle.devour, "EquipDevourWin"); }

    void Show(KnapsackFuncTitle title, params string[] windows)
    {
        CloseSubWindows();
        titleType = title;
        foreach (var window in windows) WindowCenter.Instance.Open(window);
        if (title is KnapsackFuncTitle.store or KnapsackFuncTitle.depot) ResetHighlight();
        functionOrder = (int)title;
    }

    static void ResetHighlight()
    {
        Packs.SetLookIndex(null);
        Packs.isPlayBetterEquipEffect = false;
    }

    /// <summary>Closes these two windows without animation, because the next tab may open them again immediately.</summary>
    public override void CloseSubWindows()
    {
        base.CloseSubWindows();
        WindowCenter.Instance.CloseImmediately("BagWin");
        WindowCenter.Instance.CloseImmediately("RealmEquipWin");
    }

    protected override void OnPreClose()
    {
        titleType = KnapsackFuncTitle.bag;
        ResetHighlight();
        LocalSave.DeleteKey(LastTabKey);
        base.OnPreClose();
    }
}
