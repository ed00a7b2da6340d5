using System.Diagnostics;

namespace Groundwork;

/// <summary>Opens web pages in the player's browser.</summary>
public static class Browser
{
    /// <summary>Opens an address that was already checked.</summary>
    public static Action<string> Show { get; set; } = Start;

    /// <summary>Opens only http and https addresses, and never files or programs, because addresses come from servers and other players.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            LogBook.Warning("Not opened, because it is no web page: {0}", WebCall.RemoveQuery(address));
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

    // Passed as a single argument, without a shell that could interpret it.
    static void Start(string address)
    {
        var start = OperatingSystem.IsWindows() ? new ProcessStartInfo(address) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]);
        Process.Start(start)?.Dispose();
    }
}
