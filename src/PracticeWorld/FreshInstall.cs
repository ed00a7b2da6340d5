namespace PracticeWorld;

/// <summary>
/// Makes the client of this program one that a player has just got on his Windows machine: it brings the program, and fetches all
/// that it needs from the practice world, the rest while he plays. What was fetched lies in "ExternalAssets" beside the program's
/// own assets; without that folder it all comes anew.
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
