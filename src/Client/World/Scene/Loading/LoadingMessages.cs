/// <summary>The client has loaded the hero's map.</summary>
public class C0107_tagCInitMapOK : GameNetPackBasic
{
    [BYTE] public byte Type;
    [WORD] public ushort MapID;
}
