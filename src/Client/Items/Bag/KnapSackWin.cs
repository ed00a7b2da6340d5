namespace Vexal.UI;

/// <summary>The pages of the bag.</summary>
public enum KnapsackFuncTitle { bag, store, depot, devour }

/// <summary>The frame of the bag. Its pages show windows of their own in it.</summary>
public class KnapSackWin : OneLevelWin
{
    /// <summary>Under this name the device keeps the page that was open, while the frame is.</summary>
    public const string LastTab = "RecordKnapsackTitle";

    public static KnapsackFuncTitle titleType { get; private set; }
    /// <summary>The player has followed a red point.</summary>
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
        if (Packs.lookLineIndex == -1 && jumpByRedpoint && Packs.WantsDecomposition) functionOrder = (int)KnapsackFuncTitle.devour;
        jumpByRedpoint = false;
        base.OnActived();
        UIUtility.GetComponent<Picture>(At, "Pivot/Container_Decorate/Img_LeftTop").SetActive(false);
        m_Left.SetActive(false);
        m_Right.SetActive(false);
    }

    public void OnClickBagTitle() => Show(KnapsackFuncTitle.bag, "RoleEquipWin", "BagWin", "RealmEquipWin");
    public void OnClickStoreTitle() => Show(KnapsackFuncTitle.store, "BagStoreWin");
    public void OnClickDepotTitle() => Show(KnapsackFuncTitle.depot, "DepotWin", "BagWin");
    /// <summary>Not while the bag is being sorted: what would be broken up is about to move.</summary>
    public void OnClickDevourTitle() { if (ItemLogicUtility.Instance.isPackResetOk) Show(KnapsackFuncTitle.devour, "EquipDevourWin"); }

    void Show(KnapsackFuncTitle title, params string[] windows)
    {
        CloseSubWindows();
        titleType = title;
        foreach (var window in windows) WindowCenter.Instance.Open(window);
        if (title is KnapsackFuncTitle.store or KnapsackFuncTitle.depot) ForgetLook();
        functionOrder = (int)title;
    }

    static void ForgetLook()
    {
        Packs.SetLookIndex(null);
        Packs.isPlayBetterEquipEffect = false;
    }

    /// <summary>These two are gone at once, because the next page may open them again.</summary>
    public override void CloseSubWindows()
    {
        base.CloseSubWindows();
        WindowCenter.Instance.CloseImmediately("BagWin");
        WindowCenter.Instance.CloseImmediately("RealmEquipWin");
    }

    protected override void OnPreClose()
    {
        titleType = KnapsackFuncTitle.bag;
        ForgetLook();
        LocalSave.DeleteKey(LastTab);
        base.OnPreClose();
    }
}
