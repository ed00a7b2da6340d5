/// <summary>Records about moves that came later that this client neither hears nor sends.</summary>
public static class SilentRecordsB4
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
