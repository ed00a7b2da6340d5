// What other players do, as the server tells it.
public partial class GA_Player
{
    [StandIn("other players' dashes")] public void Cmd_B402(HB402_tagMCRush rush) => MoveToPosition(ToWorld(rush.PosX, rush.PosY) with { Y = Pos.Y }, 0, false);

    /// <param name="startOrStop">He runs on; else he comes to an end there.</param>
    [StandIn("other players' ways")]
    public void MoveToPosition(Vector3 pos, float angle, float speed, bool startOrStop)
    {
        SetSpeed((uint)speed);
        MoveToPosition(pos, 0, false);
    }

    /// <summary>To a place of the server's map.</summary>
    [StandIn("flights")] public void StartFly(float x, float y) => AdjustPos((ushort)x, (ushort)y, true);

    /// <summary>He is away, and does something all the same.</summary>
    [StandIn("players who are away")] public void UpdateOffLineAction() { }
}
