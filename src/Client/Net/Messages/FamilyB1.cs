// The hero's account and fate.

/// <summary>When the hero last died, in the server's seconds; 0 for never.</summary>
public class HB103_tagMCPlayerDeadTime : GameNetPackBasic
{
    [DWORD] public uint DeadTime;
}

/// <summary>How long the player has been online today, in seconds, and whether that is limited for him.</summary>
public class HB105_tagMCPlayerWallow : GameNetPackBasic
{
    [BYTE] public byte Open;
    [DWORD] public uint OnlineTime;
}
