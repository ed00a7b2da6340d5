namespace Vexal.UI;

/// <summary>Buttons below the bag: sorting and quick selling.</summary>
public class RoleEquipWin : Window
{
    /// <summary>The achievement type for quick selling.</summary>
    const int QuickSellType = 95;
    const float SortCooldown = 5;

    PressButton? m_OneKeySell, m_Sort, LingshiChange;
    Picture m_SortImage;
    Label m_TimeCountDown, m_CoinRate;
    float sortableTime;
    LogicUpdate? sortableLogicUpdate;

    protected override void AddListeners()
    {
        m_OneKeySell.AddListener(OnClickOneKeySell);
        m_Sort.AddListener(OnClickSortBtn);
        LingshiChange.AddListener(static () => WindowCenter.Instance.Open<LingShiChange>());
    }

    protected override void OnActived()
    {
        base.OnActived();
        m_CoinRate.Write(Language.Get("LingShi_ButtonEach", LingShiChange.MoneyPerCoin));
        if (Clocks.Game < sortableTime) CountDown(); else DisplaySortableCountDown();
    }

    protected override void OnAfterOpen()
    {
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is { Type: QuickSellType } && m_OneKeySell.IfAlive() is { } button)
            PackModel.Instance.SetJumpToOneKeySell(button.At);
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();
    protected override void OnAfterClose() => sortableLogicUpdate?.Destroy();

    void OnClickSortBtn()
    {
        ItemLogicUtility.Instance.ResetPack(PackType.Item);
        sortableTime = Clocks.Game + SortCooldown;
        CountDown();
    }

    void CountDown()
    {
        sortableLogicUpdate?.Destroy();
        sortableLogicUpdate = new(1);
        sortableLogicUpdate.Start(DisplaySortableCountDown);
        DisplaySortableCountDown();
    }

    void DisplaySortableCountDown()
    {
        float left = sortableTime - Clocks.Game;
        m_SortImage.SetSprite(left <= 0 ? "SecondBtn1" : "BlackBtn");
        m_TimeCountDown.Write(left <= 0 ? Language.Get("BagWin_Sortbtn_Text_1") : Language.Get("BagWin_SortWait", MathF.Round(left)));
        if (m_Sort.IfAlive() is { } button) button.Interactable = left <= 0;
        if (left <= 0) sortableLogicUpdate?.Destroy();
    }

    static void OnClickOneKeySell()
    {
        if (!ItemLogicUtility.Instance.isPackResetOk) return;
        if (ItemLogicUtility.Instance.GetSellItemList().Count == 0) ServerTipDetails.DisplayNormalTip(Language.Get("KnapS129"));
        else WindowCenter.Instance.Open<OneKeySellWin>();
    }
}
