namespace Vexal.UI;

/// <summary>A quest wants wings, and the hero has none: ways to some.</summary>
public class WingTaskJumpWin : Window
{
    PressButton? m_Button1, m_Button2, m_Close;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_Button1.AddListener(() => Go(JumpUIType.StoreFunc2));
        m_Button2.AddListener(() => Go(JumpUIType.ComposeFunc1));
    }

    /// <summary>Not every server's store has wings.</summary>
    protected override void OnPreOpen() => m_Button1.SetActive(StoreModel.Instance.TryGetStoreDatas(StoreFunc.MysteryStore)
        .Exists(static good => ItemLogicUtility.Instance.IsWing(good.storeConfig.ItemID)));

    void Go(JumpUIType way)
    {
        CloseClick();
        WindowJumpMgr.Instance.WindowJumpTo(way);
    }
}
