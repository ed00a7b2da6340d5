/// <summary>Final positions of actors pushed or pulled by a skill.</summary>
[Wrapped(0x03FE)]
public class CB402_tagCMNPCBeatBack : GameNetPackBasic
{
    [BYTE] public byte Count, ObjType;
    [Many(nameof(Count))] public tagCMNPCPos[] NPCPosList;

    public class tagCMNPCPos
    {
        [DWORD] public uint ObjID;
        [WORD] public ushort PosX, PosY;
    }
}

/// <summary>A displacement of the hero caused by its own skill.</summary>
[Wrapped(0x03FE)]
public class CB406_tagCMFightMove : GameNetPackBasic
{
    [WORD] public ushort StartX, StartY, DestX, DestY;
    [DWORD] public uint WorldTick;
}

/// <summary>End of the hero's rush.</summary>
[Wrapped(0x03FE)]
public class CB404_tagCMRush : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [WORD] public ushort PosX, PosY;
}
