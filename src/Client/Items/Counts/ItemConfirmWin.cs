namespace Vexal.UI;

/// <summary>Asks for confirmation before an action that costs items.</summary>
public class ItemConfirmWin : Window, IQuestionDialog
{
    Label m_Info, m_ItemCnt;
    Picture m_ItemIcon, m_ItemBG;
    PressButton? m_ItemBtn, m_ConfirmBtn, m_CancelBtn;

    static int OwnedCount => PackModel.Instance.GetItemCountByID(PackType.Item, ConfirmCancel.generalItemId, true);

    protected override void AddListeners()
    {
        m_ItemBtn.AddListener(ShowItem);
        m_ConfirmBtn.AddListener(OnConfirm);
        m_CancelBtn.AddListener(CloseClick);
    }

    protected override void OnPreOpen() => ReadQuestion();

    public void ReadQuestion()
    {
        m_Info.Write(ConfirmCancel.generalItemTip);
        if (ItemConfig.Get(ConfirmCancel.generalItemId) is { } row)
        {
            m_ItemIcon.SetSprite(row.IconKey);
            UIHelper.SetItemBackGround(m_ItemBG, row.ItemColor);
        }
        bool isEnough = OwnedCount >= ConfirmCancel.generalItemCnt;
        m_ItemCnt.Write(Language.Get("ItemConfirm_Count", UIHelper.AppendColor(isEnough ? TextColType.Green : TextColType.Red, $"{OwnedCount}", true),
            ConfirmCancel.generalItemCnt, UIHelper.GetItemName(ConfirmCancel.generalItemId)));
        m_ConfirmBtn.IfAlive()?.Owner.FindBelow<Label>(true).Write(Language.Get(isEnough ? "L1001" : "ItemTip_Ways"));
    }

    /// <summary>If the player has too few, shows where to find the item.</summary>
    static void ShowItem() => ItemTipUtility.Show(ConfirmCancel.generalItemId);

    void OnConfirm()
    {
        if (OwnedCount < ConfirmCancel.generalItemCnt) { ShowItem(); return; }
        var act = ConfirmCancel.ItemConfirmEvent;
        CloseClick();
        act?.Invoke();
    }
}
