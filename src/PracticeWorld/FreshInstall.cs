namespace PracticeWorld;

/// <summary>
/// Lets this client start like a new Windows installation that contains only the program. It downloads everything else from the practice server,
/// the rest while the player is playing. Downloaded files are in the player's data folder.
/// </summary>
public static class FreshInstall
{
    public static void Begin(PracticeServer world)
    {
        var served = Path.Combine(StoreRoots.Persistent, "served");
        Packer.WriteAll(served);
        world.Web.Files.Folder = served;
        DeviceFacts.Identity = PlatformIdentity.WindowsPlayer;
        (VersionConfig.Get().assetAccess, VersionConfig.Get().partAssetPackage) = (InstalledAsset.NullAsset, true);
    }
}
