/// <summary>Asks the server to move the hero at once to a position, on this map or another.</summary>
[Wrapped(0x03FE)]
public class CB005_tagCMWorldTransfer : GameNetPackBasic
{
    [BYTE] public byte Type;
    [DWORD] public uint MapID;
    [BYTE] public byte LineID;
    [WORD] public ushort PosX, PosY;
    /// <summary>NPC to whom the hero wants to go; 0 for none.</summary>
    [DWORD] public uint ExData1;
}
