// On another server.

/// <summary>The hero talks to somebody there.</summary>
[Wrapped(0x03FE)]
public class CC106_tagCMCrossNPCTalk : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID;
    [WORD] public ushort PosX, PosY;
}
