// Movement.

public class H0501_tagObjMove : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, MoveType;
    [WORD] public ushort Speed, StartPosX, StartPosY, DestPosX, DestPosY;
}

public class H0502_tagObjStopMove : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    /// <summary>
    /// Only the place of rest is sent, with no start point and no speed, so whatever H0501 set
    /// going has to be ended here.
    /// </summary>
    [WORD] public ushort PosX, PosY;
}

public class H0503_tagPlayerMoveStart : GameNetPackBasic
{
    /// <summary>
    /// Two points without object ID or speed, unlike H0501. Coordinates are unsigned 16-bit
    /// numbers, 0 to 65535, so subtract them as int to get a direction.
    /// </summary>
    [WORD] public ushort SrcX, SrcY, DestX, DestY;
}

public class H0504_tagPlayerMoveStop : GameNetPackBasic
{
    [WORD] public ushort PosX, PosY;
}

/// <summary>The server refuses a step of the hero.</summary>
public class H0505_tagRoleMoveFail : GameNetPackBasic
{
    [WORD] public ushort PosX, PosY, DestPosX, DestPosY;
}

/// <summary>Where the hero stopped to strike.</summary>
public class C0502_tagCPlayerStopMove : GameNetPackBasic
{
    [WORD] public ushort PosX, PosY;
    [BYTE] public byte Dir;
    [DWORD] public uint WorldTick;
}
