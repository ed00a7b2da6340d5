public partial class GA_Hero
{
    /// <summary>The hero steps into a kind of area, or out of it.</summary>
    [StandIn("areas of maps")] public static Action<int, bool>? OnEnterOrExitArea;
}
