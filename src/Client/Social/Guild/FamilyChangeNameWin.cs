namespace Vexal.UI;

/// <summary>Renames the guild. This uses up a rename card.</summary>
public class FamilyChangeNameWin : Window, IGuildMemberWindow
{
    const int Leader = 3, Failed = 0, Done = 1, ForbiddenResult = 2, ForbiddenResult2 = 3, NameTakenResult = 4;

    PressButton m_ConfirmBtn;
    Label m_FairyNameTxt, m_Cost;
    TextEntry m_FairyNameInput;

    static FairyModel Model => FairyModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static void ShowNotice(string key) => SysNotifyMgr.Instance.ShowTip(key);

    protected override void AddListeners() => m_ConfirmBtn.AddListener(Confirm);

    protected override void OnPreOpen()
    {
        m_FairyNameInput.Text = "";
        Model.UpdateFairyChangeNameEvent += OnRenameResult;
    }

    protected override void OnPreClose() => Model.UpdateFairyChangeNameEvent -= OnRenameResult;

    protected override void OnAfterOpen()
    {
        if (Guild is not { HasFairy: true, fairy: { } guild }) { CloseImmediately(); return; }
        m_FairyNameTxt.Text = Language.Get("FamliyNameChangeCheck", guild.FamilyName);
        int held = PackModel.Instance.GetItemCountByID(PackType.Item, Model.changeFairyNameItem, true);
        m_Cost.Text = Language.Get("Rename_Cost", ItemConfig.Get(Model.changeFairyNameItem)?.ItemName,
            UIHelper.AppendColor(held > 0 ? TextColType.Green : TextColType.Red, $"{held}", true));
    }

    void Confirm()
    {
        if (Guild.fairy is not { } guild) return;
        var name = m_FairyNameInput.Text;
        if (Guild.mine is not { FamilyLV: Leader }) ShowNotice("FamilyNameChangeOnluZhu");
        else if (name == guild.FamilyName) ShowNotice("FamilyNameChangeNo");
        else if (FairyModel.IsTooLong(name)) ServerTipDetails.DisplayNormalTip(Language.Get("CreateRole_NameLimit"));
        else if (!Model.CheckFairyNameLimit(name, out int error)) Model.ShowFairyNameErrorTip(error);
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("FamilyNameChangeTipInfo", guild.FamilyName, name),
            Language.Get("Guild_Rename"), null, yes => { if (yes) Rename(name); });
    }

    static void Rename(string name)
    {
        if (ItemOperateUtility.Instance.useItemModel is { } card && card.itemId == Model.changeFairyNameItem)
            ItemLogicUtility.Instance.RunWhenSorted(card.guid, card => Model.SendChangeFairyName(name, card.gridIndex));
    }

    void OnRenameResult(int result)
    {
        if (result == Done) CloseImmediately();
        else if (result == Failed) ShowNotice("FamilyNameChangeError");
        else if (result is ForbiddenResult or ForbiddenResult2) ShowNotice("FamilyNameChangeUnlegal");
        else if (result == NameTakenResult) ShowNotice("FamilyNameChangeUsed");
    }
}
