// Fights.

/// <summary>Experience in hundreds of millions, and the rest.</summary>
public class HB405_tagMCAddExp : GameNetPackBasic
{
    [DWORD] public uint ExpPoint, Exp;
    [BYTE] public byte Source;
}
