/// <summary>How long the player has been online today, in seconds, and whether that is limited for him.</summary>
public class HB105_tagMCPlayerWallow : GameNetPackBasic
{
    [BYTE] public byte Open;
    [DWORD] public uint OnlineTime;
}
