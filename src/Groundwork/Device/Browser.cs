using System.Diagnostics;

namespace Groundwork;

/// <summary>Shows web pages in the player's own browser.</summary>
public static class Browser
{
    /// <summary>Starts the browser with an address that has been checked.</summary>
    public static Action<string> Show { get; set; } = Start;

    /// <summary>Addresses come from servers and other players: only web pages are opened, never a file or another program.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            LogBook.Warning("Not opened, because it is no web page: {0}", WebCall.Place(address));
            return false;
        }
        try
        {
            Show(uri.AbsoluteUri);
            return true;
        }
        catch (Exception failure)
        {
            LogBook.Warning("No browser: {0}", failure.Message);
            return false;
        }
    }

    // The address is one argument of one program; no shell reads it.
    static void Start(string address)
    {
        var start = OperatingSystem.IsWindows() ? new ProcessStartInfo(address) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]);
        Process.Start(start)?.Dispose();
    }
}
