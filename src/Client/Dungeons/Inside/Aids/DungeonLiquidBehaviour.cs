namespace Vexal.UI;

/// <summary>Button that uses an experience potion, or sells them if the hero has none. It shakes as long as no potion is active.</summary>
public class DungeonLiquidBehaviour : WagglingButton
{
    PressButton m_LiquidBtn;
    Label m_Price;
    TreeObject m_Offer;

    protected override void OnCreated() => m_LiquidBtn.AddListener(static () => WindowCenter.Instance.Open("DungeonUseLiquidWin"));

    protected override void OnEnabled()
    {
        ResetTween();
        BuffModel.Even_ObjAddBuf += OnBuff;
        BuffModel.Even_ObjDelBuff += OnBuff;
        PackModel.Instance.refreshItemCountEvent += OnItemCount;
        OnBuff();
        ShowPrice();
    }

    protected override void OnDisabled()
    {
        PackModel.Instance.refreshItemCountEvent -= OnItemCount;
        BuffModel.Even_ObjAddBuf -= OnBuff;
        BuffModel.Even_ObjDelBuff -= OnBuff;
    }

    void OnItemCount(PackType pack, int slot, int item) { if (DungeonLiquidModel.Instance.liquidItems.Contains(item)) ShowPrice(); }

    void ShowPrice()
    {
        bool hasPotion = DungeonLiquidModel.Instance.liquidItems.Exists(static item => PackModel.Instance.GetItemCountByID(PackType.Item, item) > 0);
        m_Offer.Active = !hasPotion;
        m_Price.Text = Language.Get("Draught_BuyShort", DungeonLiquidModel.Instance.LowestPrice);
    }

    void OnBuff() => IsWaggling = DungeonLiquidModel.Instance.ActiveBuff == 0;
}
