namespace Vexal.UI;

/// <summary>Lists the products that give a bonus, with a button that opens the shop.</summary>
public class MultiRechargeWin : CampaignPage
{
    PressButton m_GetReward;
    Label m_Products;

    static MultiRechargeModel Model => MultiRechargeModel.Instance;
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners() => m_GetReward.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc1));

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        Model.MarkAsSeen();
        Model.MultiRechargeUpdate += Show;
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Model.MultiRechargeUpdate -= Show;
    }

    protected override void Show() => m_Products.Write(VipModel.Instance.Products
        .Where(static product => Model.GetFirstRechageNumByCTGID(product.RecordID) > 0)
        .Select(static product => Language.Get(Model.isFirstRechageActiveByCTGID(product.RecordID) ? "MultiRecharge_More" : "MultiRecharge_Had",
            product.Title, Model.GetFirstRechageNumByCTGID(product.RecordID),
            VipModel.Instance.GetPayRmb(product.RecordID), product.GainGold)));
}
