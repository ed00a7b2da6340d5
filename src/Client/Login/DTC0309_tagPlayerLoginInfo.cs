using Vexal.UI;

/// <summary>The hero of the account, his equipment, and the address of the cross-server.</summary>
public class H0309_tagPlayerLoginInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
    [BYTE] public byte Job;
    [WORD] public ushort LV;
    [BYTE] public byte Country, HavePswLV2, EquipCount;
    [Many(nameof(EquipCount))] public tagLoginInfoEquip[] EquipInfo;
    [DWORD] public uint EquipShowSwitch, ExAttr15, ExAttr16, ExAttr17, ExAttr18, ExAttr19, ExAttr20;
    [BYTE] public byte IPLen;
    [Chars(nameof(IPLen))] public string IP;
    [WORD] public ushort Port;
    [BYTE] public byte CrossState;

    public class tagLoginInfoEquip
    {
        [DWORD] public uint ItemID;
    }
}

/// <summary>Stores the account's hero and the address of the cross-server.</summary>
public partial class DTC0309_tagPlayerLoginInfo : DtcBasic<H0309_tagPlayerLoginInfo>
{
    public override void Done(H0309_tagPlayerLoginInfo info)
    {
        PlayerDatas.Instance.loginInfo = info;
        if (info.socketType == ServerType.Main)
            GameNetSystem.Instance.UpdateCrossServerData(UIHelper.ServerStringTrim(info.IP), info.Port,
                (GameNetSystem.CrossServerState)info.CrossState);
        if (DTC0132_tagCreateRoleSucess.isWaitingForRecord)
        {
            // Cleared at once, because the server sends this record again during the game.
            DTC0132_tagCreateRoleSucess.isWaitingForRecord = false;
            LoginModel.Instance.EnterWorld(2);
        }
        if (PlayerDatas.Instance.hero is not null) CameraController.Instance.IfAlive()?.SetLookTarget(null);
    }
}
