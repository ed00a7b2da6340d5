/// <summary>
/// The maker's web services as this build knows them, from assets/package/OutsideServices.xml. Addresses go up to the
/// port: "https://events.example:11000". Without one, what needs the service is off.
/// </summary>
public partial class OutsideServices : DataAsset
{
    static OutsideServices? loaded;

    /// <summary>Two places that know where the server lists are; asked in turn until one answers.</summary>
    public string serverLists = "", otherServerLists = "";
    /// <summary>Two places that know of newer clients and where the files of this one are; asked in turn as well.</summary>
    public string versions = "", otherVersions = "";
    /// <summary>The public half of the maker's key, as PEM text: lists of files, patches and packages signed with the other half are believed.</summary>
    public string publicKey = "";
    public string events = "", chatMonitor = "", orders = "", identity = "", accounts = "";
    /// <summary>Takes gift codes; knows which accounts are the maker's own testers.</summary>
    public string coupons = "", testers = "";
    /// <summary>Examines what players write, for publishers who want that; the key signs what is asked and belongs into a build only.</summary>
    public string textCheck = "", textCheckKey = "";
    /// <summary>Keeps spoken lines for those who want to hear them.</summary>
    public string voices = "";
    /// <summary>Writes down what was spoken, for whoever has its key and its secret.</summary>
    public string speech = "", speechKey = "", speechSecret = "";
    /// <summary>Answers with the caller's own address.</summary>
    public string location = "";
    /// <summary>Shared with the service of orders: whoever has it can sign one. It belongs into a build, never into the sources.</summary>
    public string orderKey = "";
    /// <summary>The application id of the store whose players log in with their social accounts.</summary>
    public string socialLoginApp = "";
    /// <summary>What game servers for tests expect beside a typed account.</summary>
    public string testPassword = "";

    /// <summary>The outside publisher: the application ids of his channels, his service that offers newer packages, and how a fetched one is named.</summary>
    public List<string> publisherApps = [];
    /// <inheritdoc cref="publisherApps"/>
    public string publisherUpdates = "", publisherPackage = "game.apk";

    /// <summary>One place answers for all of them: a practice world, or somebody's own server.</summary>
    public void UseAll(string home, string orderKey = "", string publicKey = "")
    {
        serverLists = otherServerLists = versions = otherVersions = events = chatMonitor = orders = identity = accounts = location = coupons = testers = voices = home;
        (this.orderKey, this.publicKey) = (orderKey, publicKey);
    }

    public static OutsideServices Get() => loaded ??= PackageResources.Load<OutsideServices>(nameof(OutsideServices)) ?? new();

    /// <summary>
    /// Passwords, tokens and the place where a login goes must not travel where others can read or change them: such an
    /// address is https, or a service on this machine.
    /// </summary>
    public static bool IsPrivate(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);
}
