using Vexal.UI;

/// <summary>The shortcut bar and some switches of the hero.</summary>
public class C0303_tagCSetShutCutData : GameNetPackBasic
{
    [Chars(100)] public string Setting;
}

public class HB202_tagMCPushNotificationsSetting : GameNetPackBasic
{
    [DWORD] public uint OnoffBit;
    [BYTE] public byte TimeLen;
    [Chars(nameof(TimeLen))] public string TimeStr;
}

public class DTCB202_tagMCPushNotificationsSetting : DtcBasic<HB202_tagMCPushNotificationsSetting>
{
    public override void Done(HB202_tagMCPushNotificationsSetting record) => SetPrivateModel.Instance.SetServerPushModel(record);
}

/// <summary>Settings for automatic fighting.</summary>
[Wrapped(0x03FE)]
public class CB204_tagCMSystem : GameNetPackBasic
{
    [BYTE] public byte AutoEat, AutoReborn;
}

[Wrapped(0x03FE)]
public class CB205_tagCMPushNotificationsSetting : GameNetPackBasic
{
    [DWORD] public uint OnoffBit;
    [BYTE] public byte TimeLen;
    [Chars(nameof(TimeLen))] public string TimeStr;
}

public class H3201_tagGMCmdAnswer : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Answer;
}

/// <summary>The server's answer to a game master command.</summary>
public class DTC3201_tagGMCmdAnswer : DtcBasic<H3201_tagGMCmdAnswer>
{
    public override void Done(H3201_tagGMCmdAnswer answer)
    {
        DebugEx.Log("----------------- " + answer.Answer);
        if (VersionConfig.Get().debugVersion) ServerTipDetails.ReceivePackage(UIHelper.ServerStringTrim(answer.Answer));
    }
}

public class H3202_tagServerResponse : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Message;
}

public class DTC3202_tagServerResponse : DtcBasic;
