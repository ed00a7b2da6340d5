// The hero as the map server knows him.

public class HA124_tagMCPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte IsAdult;
    /// <summary>"2026-01-05 12:00:00"</summary>
    [Chars(19)] public string CreateRoleTime;
}
