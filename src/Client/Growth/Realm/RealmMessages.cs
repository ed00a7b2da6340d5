using Vexal.UI;

/// <summary>1 means the boss of the current realm stage has been beaten.</summary>
public class HA311_tagMCSyncRealmInfo : GameNetPackBasic
{
    [BYTE] public byte IsPass;
}

public class DTCA311_tagMCSyncRealmInfo : DtcBasic<HA311_tagMCSyncRealmInfo>
{
    public override void Done(HA311_tagMCSyncRealmInfo record) => RealmModel.Instance.ReceivePackage(record);
}

/// <summary>The realm experience pool.</summary>
public class HA327_tagMCRealmExpInfo : GameNetPackBasic
{
    [DWORD] public uint BeginTime, BuffTime, BuffAddRate, CurExp, CurExpPoint;
}

public class DTCA327_tagMCRealmExpInfo : DtcBasic<HA327_tagMCRealmExpInfo>
{
    public override void Done(HA327_tagMCRealmExpInfo record) => RealmModel.Instance.ReceivePackage(record);
}

/// <summary>Requests the next realm.</summary>
[Wrapped(0x03FE)] public class CA523_tagCMRealmLVUp : GameNetPackBasic;

/// <summary>Takes the experience out of the realm's pool.</summary>
[Wrapped(0x03FE)] public class CA521_tagCMTakeOutRealmExp : GameNetPackBasic;
