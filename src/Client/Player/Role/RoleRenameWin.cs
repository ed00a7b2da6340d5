namespace Vexal.UI;

/// <summary>Renames the hero. This uses up a rename item.</summary>
public class RoleRenameWin : Window
{
    const int renameToolId = 953;

    TextEntry? renameInput;
    PressButton? sureBtn;
    ItemCell? itemCell;
    Label m_Count;

    static PackModel Packs => PackModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void AddListeners() => sureBtn.AddListener(Rename);

    protected override void OnPreOpen()
    {
        if (renameInput.IfAlive() is { } input) input.Text = "";
        if (ItemConfig.Get(renameToolId) is not { } card) return;
        int count = Packs.GetItemCountByID(PackType.Item, renameToolId, true);
        itemCell.IfAlive()?.Init(new ItemCellModel(renameToolId, count: (ulong)count));
        itemCell.IfAlive()?.button.SetListener(static () => ItemTipUtility.Show(renameToolId));
        m_Count.Write(Language.Get("Rename_Cost", card.ItemName,
            UIHelper.AppendColor(count > 0 ? TextColType.Green : TextColType.Red, $"{count}", true)));
        sureBtn.IfAlive()?.Owner.FindBelow<Label>(true).Write(Language.Get(count > 0 ? "Rename_Do" : "Item_WhereToGet"));
    }

    void Rename()
    {
        var name = renameInput.IfAlive()?.Text ?? "";
        if (Packs.GetItemCountByID(PackType.Item, renameToolId, true) == 0) { ItemTipUtility.Show(renameToolId); return; }
        if (UIHelper.GetNameError(name) is { } key) { ServerTipDetails.DisplayNormalTip(Language.Get(key)); return; }
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("RenameText_01", name, ItemConfig.Get(renameToolId)?.ItemName),
            isYes => { if (isYes) CheckName(name); });
    }

    static void CheckName(string name) =>
        LanguageVerify.Instance.VerifyPlayerName(name, (int)Hero.PlayerID, UIHelper.ServerStringTrim(Hero.PlayerName), Hero.LV, Hero.VIPLv,
            (isFine, checkedName) => { if (isFine) Send(checkedName); });

    static void Send(string name)
    {
        RoleModel.Instance.SetRename(name);
        ItemLogicUtility.Instance.RunWhenSorted(() => GameNetSystem.Instance.SendInfo(new CA122_tagUpdatePlayerName
        {
            NewName = name, ItemIndex = Packs.GetItemByID(PackType.Item, renameToolId, true) is { } card ? (byte)(card.gridIndex + 1) : (byte)0,
            ServerID = (uint)ServerListCenter.Instance.currentServer.region_flag,
        }));
    }
}
