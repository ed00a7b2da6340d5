namespace Vexal.UI;

/// <summary>Offers ways to get wings when a quest requires them and the hero has none.</summary>
public class WingTaskJumpWin : Window
{
    PressButton? m_Button1, m_Button2, m_Close;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_Button1.AddListener(() => JumpTo(JumpUIType.StoreFunc2));
        m_Button2.AddListener(() => JumpTo(JumpUIType.ComposeFunc1));
    }

    /// <summary>The button for the store is hidden if the store sells no wings.</summary>
    protected override void OnPreOpen() => m_Button1.SetActive(StoreModel.Instance.TryGetStoreDatas(StoreFunc.MysteryStore)
        .Exists(static good => ItemLogicUtility.Instance.IsWing(good.storeConfig.ItemID)));

    void JumpTo(JumpUIType target)
    {
        CloseClick();
        WindowJumpMgr.Instance.WindowJumpTo(target);
    }
}
