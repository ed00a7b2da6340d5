namespace Vexal.UI;

/// <summary>Result of a rename request, as the server numbers it.</summary>
public enum RoleRenameResult { MoneyErr, NameRuleErr, NameLengErr, NameRepeatErr, RenameFailErr, RenameSuccess }

/// <summary>Opens the hero's own pages and renames the hero. After a rename the client reconnects, then tells the hero's friends.</summary>
public partial class RoleModel : Model, IPlayerLoginOk
{
    /// <summary>Key under which the device stores the old name until the friends have been told.</summary>
    public string RecordPlayerNameKey { get; private set; } = "";
    public string playerRename { get; set; } = "";

    static PlayerBaseData Data => PlayerDatas.Instance.baseData;

    /// <summary>Opens the first page that has a red point.</summary>
    public void OpenRolePanel() => MainScreenButton.OpenWindow(nameof(RolePanel), FindTabWithRedpoint());

    static int FindTabWithRedpoint() => WindowConfig.GetWindowFunctionInfos(nameof(RolePanel))
        ?.Find(static tab => RedpointCenter.Instance.GetRedpointState(tab.redPointId) is var state
            && (tab.window is nameof(ReikiRootWin) or nameof(FashionDressWin) ? state == RedPointState.Simple : state != RedPointState.None))?.order
            ?? 0;

    public void OnPlayerLoginOk()
    {
        RecordPlayerNameKey = $"RecordPlayerName{Data.PlayerID}";
        SendRenameInfoToPlayer();
    }

    public void SetRename(string name) => playerRename = name;

    public void ServerRenameResult(HA921_tagUpdatePlayerNameResult record)
    {
        // If a review service has checked the name, its window still covers the input.
        NetLinkWin.Hide();
        switch ((RoleRenameResult)record.Result)
        {
            case RoleRenameResult.MoneyErr: SysNotifyMgr.Instance.ShowTip("GoldErr"); break;
            case RoleRenameResult.NameRuleErr: ServerTipDetails.DisplayNormalTip(Language.Get("L1007")); break;
            case RoleRenameResult.NameRepeatErr: SysNotifyMgr.Instance.ShowTip("RepeatName"); break;
            case RoleRenameResult.RenameSuccess: OnRenamed(); break;
        }
    }

    void OnRenamed()
    {
        LocalSave.SetString(RecordPlayerNameKey, UIHelper.ServerStringTrim(Data.PlayerName));
        SysNotifyMgr.Instance.ShowTip("RenameSuccess01", playerRename);
        WindowCenter.Instance.Close<RoleRenameWin>();
        GameNetSystem.Instance.Reconnect();
    }

    /// <summary>The game may have been restarted since the rename, so the new name is read from the hero's data.</summary>
    public void SendRenameInfoToPlayer()
    {
        if (LocalSave.GetString(RecordPlayerNameKey) is not { Length: > 0 } old) return;
        var text = Language.Get("RenameText_02", old, UIHelper.ServerStringTrim(Data.PlayerName));
        FriendsModel.Instance.SendChatInfoByGroup(GroupType.Friend, text);
        LocalSave.DeleteKey(RecordPlayerNameKey);
    }
}
