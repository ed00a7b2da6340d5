/// <summary>
/// Records with the commands 0xB400 to 0xB4FF, about skills and monsters that notice the hero. They exist in the protocol, but no feature of this
/// client uses them.
/// </summary>
public static class UnusedRecordsB4
{
    [Wrapped(0x03FE)]
    public class CB401_tagCMUseSkillEx : GameNetPackBasic
    {
        [WORD] public ushort SkillID, PosX, PosY, TagPosX, TagPosY;
        [BYTE] public byte TagType;
        [DWORD] public uint TagID;
    }

    [Wrapped(0x03FE)]
    public class CB403_tagNPCAttention : GameNetPackBasic
    {
        [BYTE] public byte Count;
        [DWORD(nameof(Count))] public uint[] NPCs;
    }

    [Wrapped(0x03FE)]
    public class CB40D_tagCMYinji : GameNetPackBasic
    {
        [BYTE] public byte Count, Type;
    }
}
