/// <summary>
/// Addresses of the publisher's web services, read from assets/package/OutsideServices.xml. They contain scheme, host and port:
/// "https://events.example:11000". A service without an address is turned off.
/// </summary>
public partial class OutsideServices : DataAsset
{
    static OutsideServices? loaded;

    /// <summary>Two services that know the addresses of the server lists. They are tried in turn until one answers.</summary>
    public string serverLists = "", otherServerLists = "";
    /// <summary>Two services for newer clients and resource addresses, tried in the same way.</summary>
    public string versions = "", otherVersions = "";
    /// <summary>The publisher's public key as PEM text. It checks the signatures of file lists, patches and packages.</summary>
    public string publicKey = "";
    public string events = "", chatMonitor = "", orders = "", identity = "", accounts = "";
    /// <summary>coupons accepts gift codes; testers knows the accounts of the publisher's testers.</summary>
    public string coupons = "", testers = "";
    /// <summary>
    /// Service that checks texts written by players, if the publisher requires it. The key signs the requests and must never be in the source
    /// code.
    /// </summary>
    public string textCheck = "", textCheckKey = "";
    /// <summary>Stores voice messages, so that other players can listen to them.</summary>
    public string voices = "";
    /// <summary>Service that converts speech to text, with its key and secret.</summary>
    public string speech = "", speechKey = "", speechSecret = "";
    /// <summary>Service that returns the caller's own IP address.</summary>
    public string location = "";
    /// <summary>Secret that signs orders; the order service has the same one. It must never be in the source code.</summary>
    public string orderKey = "";
    /// <summary>Application id of the store version whose players log in with social accounts.</summary>
    public string socialLoginApp = "";
    /// <summary>Password that test servers expect.</summary>
    public string testPassword = "";

    /// <summary>The outside publisher: its application ids, the address of its update service, and the file name for a downloaded package.</summary>
    public List<string> publisherApps = [];
    /// <inheritdoc cref="publisherApps"/>
    public string publisherUpdates = "", publisherPackage = "game.apk";

    /// <summary>Uses one address for all services, for a practice world or a private server.</summary>
    public void UseAll(string address, string orderKey = "", string publicKey = "")
    {
        serverLists = otherServerLists = versions = otherVersions = events = chatMonitor = orders = identity = accounts = location = coupons =
            testers = voices = address;
        (this.orderKey, this.publicKey) = (orderKey, publicKey);
        // A server on this computer can be reached without any network.
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsLoopback) DeviceFacts.Reach = Reachability.Local;
    }

    public static OutsideServices Get() => loaded ??= PackageResources.Load<OutsideServices>(nameof(OutsideServices)) ?? new();

    /// <summary>True if passwords and tokens can be sent to the address: it uses HTTPS, or it is on this machine.</summary>
    public static bool IsSecure(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);
}
