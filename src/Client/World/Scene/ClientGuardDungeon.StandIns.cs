/// <summary>A gate to hold, played by the client alone.</summary>
[StandIn("dungeons of this client")]
public static partial class ClientGuardDungeon
{
    public static void RequestEnter() { }
}
