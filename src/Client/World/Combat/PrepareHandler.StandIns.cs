public partial class PrepareHandler
{
    /// <summary>The hero stands beside something that he can gather.</summary>
    [StandIn("gathering")] public void Arrive(GA_NpcCollect npc) { }
}
