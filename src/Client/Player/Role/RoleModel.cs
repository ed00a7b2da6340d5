namespace Vexal.UI;

/// <summary>How a renaming ended.</summary>
public enum RoleRenameResult { MoneyErr, NameRuleErr, NameLengErr, NameRepeatErr, RenameFailErr, RenameSuccess }

/// <summary>The hero's own page, and his name. With a new one he enters the world anew; then his friends hear of it.</summary>
public partial class RoleModel : Model, IPlayerLoginOk
{
    /// <summary>Under this key the device keeps the old name until the friends know.</summary>
    public string RecordPlayerNameKey { get; private set; } = "";
    public string playerRename { get; set; } = "";

    static PlayerBaseData Data => PlayerDatas.Instance.baseData;

    /// <summary>Where something waits for the player, there the pages open.</summary>
    public void OpenRolePanel() => HudDoor.Lead(nameof(RolePanel), FirstTab());

    static int FirstTab() => WindowConfig.GetWindowFunctionInfos(nameof(RolePanel))
        ?.Find(static tab => RedpointCenter.Instance.GetRedpointState(tab.redPointId) is var state
            && (tab.window is nameof(ReikiRootWin) or nameof(FashionDressWin) ? state == RedPointState.Simple : state != RedPointState.None))?.order ?? 0;

    public void OnPlayerLoginOk()
    {
        RecordPlayerNameKey = $"RecordPlayerName{Data.PlayerID}";
        SendRenameInfoToPlayer();
    }

    public void SetRename(string name) => playerRename = name;

    public void ServerRenameResult(HA921_tagUpdatePlayerNameResult record)
    {
        switch ((RoleRenameResult)record.Result)
        {
            case RoleRenameResult.MoneyErr: SysNotifyMgr.Instance.ShowTip("GoldErr"); break;
            case RoleRenameResult.NameRuleErr: ServerTipDetails.DisplayNormalTip(Language.Get("L1007")); break;
            case RoleRenameResult.NameRepeatErr: SysNotifyMgr.Instance.ShowTip("RepeatName"); break;
            case RoleRenameResult.RenameSuccess: Renamed(); break;
        }
    }

    void Renamed()
    {
        LocalSave.SetString(RecordPlayerNameKey, UIHelper.ServerStringTrim(Data.PlayerName));
        SysNotifyMgr.Instance.ShowTip("RenameSuccess01", playerRename);
        WindowCenter.Instance.Close<RoleRenameWin>();
        GameNetSystem.Instance.Reconnect();
    }

    /// <summary>The game may have been started anew since then: what counts is the name that he has now.</summary>
    public void SendRenameInfoToPlayer()
    {
        if (LocalSave.GetString(RecordPlayerNameKey) is not { Length: > 0 } old) return;
        var text = Language.Get("RenameText_02", old, UIHelper.ServerStringTrim(Data.PlayerName));
        FriendsModel.Instance.SendChatInfoByGroup(GroupType.Friend, text);
        LocalSave.DeleteKey(RecordPlayerNameKey);
    }
}
