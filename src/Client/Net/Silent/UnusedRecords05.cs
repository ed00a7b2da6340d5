/// <summary>
/// Records with the commands 0x0500 to 0x05FF, about movement. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords05
{
    public class H0506_tagPlayerJump : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        [WORD] public ushort StartX, StartY, DestX, DestY, SkillID;
    }

    public class DTC0506_tagPlayerJump : DtcBasic;

    public class C0501_tagCPlayerMove : GameNetPackBasic
    {
        [WORD] public ushort StartX, StartY, DestX, DestY;
        [DWORD] public uint WorldTick;
    }

    public class C0501_tagObjMove : GameNetPackBasic
    {
        [DWORD] public uint ObjID;
        [BYTE] public byte ObjType, MoveType;
        [WORD] public ushort Speed, StartPosX, StartPosY, DestPosX, DestPosY;
    }

    public class C0503_tagCJump : GameNetPackBasic
    {
        [WORD] public ushort SkillID, StartPosX, StartPosY, EndPosX, EndPosY;
    }
}
