/// <summary>Tells the server which target the hero has selected.</summary>
[Wrapped(0x03FE)]
public class CA202_tagCMSelectObj : GameNetPackBasic
{
    [BYTE] public byte isSelect, Type;
    [DWORD] public uint ID;
}
