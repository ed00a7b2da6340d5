public partial class ClientSceneManager
{
    /// <summary>Something lies there that the hero has to take before he goes on.</summary>
    [StandIn("scenes of the client alone")] public bool isWaitPickup => false;
}
