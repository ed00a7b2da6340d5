/// <summary>Takes the hero to a place on another map, at once.</summary>
[Wrapped(0x03FE)]
public class CB005_tagCMWorldTransfer : GameNetPackBasic
{
    [BYTE] public byte Type;
    [DWORD] public uint MapID;
    [BYTE] public byte LineID;
    [WORD] public ushort PosX, PosY;
    /// <summary>To whom he goes there.</summary>
    [DWORD] public uint ExData1;
}
