using Vexal.UI;

[Wrapped(0x03FE)] public class CC104_tagCMExitCrossRealm : GameNetPackBasic;

[Wrapped(0x03FE)]
public class CC105_tagCMEnterCrossServer : GameNetPackBasic
{
    [DWORD] public uint DataMapID;
    [WORD] public ushort LineID;
}
