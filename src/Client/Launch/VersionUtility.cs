/// <summary>Asks the maker whether there is a newer client, and where this one finds its resources and notices.</summary>
public partial class VersionUtility : Singleton<VersionUtility>
{
    /// <summary>A store is reviewing this client, which must not ask the usual services meanwhile.</summary>
    public bool InIosAuditTime() => false;
    /// <summary>The package of an outside publisher needs an update.</summary>
    public bool NeedPelroUpdate() => false;
    public void RequestPelroVersionCheck() { }
}
