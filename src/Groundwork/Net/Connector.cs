using System.Net;
using System.Net.Sockets;

namespace Groundwork;

[HiddenFromLua]
public static class Connector
{
    /// <summary>Time after which the next address is tried, too. RFC 8305 recommends it.</summary>
    const int NextAddressMilliseconds = 250;

    /// <summary>
    /// Connects to a server, which can have several addresses. Those of IPv4 are tried first, because in some networks IPv6 leads nowhere. An address
    /// that doesn't answer at all only fails after minutes, so the next one is tried meanwhile. The first connection counts.
    /// </summary>
    public static async Task<Socket> Connect(string host, int port, CancellationToken stop) =>
        await Connect(await Dns.GetHostAddressesAsync(host, stop).ConfigureAwait(false), port, stop).ConfigureAwait(false);

    internal static async Task<Socket> Connect(IPAddress[] addresses, int port, CancellationToken stop)
    {
        var remaining = new Queue<IPAddress>(addresses.OrderBy(static address => address.AddressFamily));
        var attempts = new List<Task<Socket>>();
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stop);
        try
        {
            while (true)
            {
                if (remaining.Count > 0 || attempts.Count == 0) attempts.Add(Connect(remaining.Dequeue(), port, end.Token));
                var pause = Task.Delay(remaining.Count > 0 ? NextAddressMilliseconds : Timeout.Infinite, CancellationToken.None);
                if (await Task.WhenAny([.. attempts, pause]).ConfigureAwait(false) is not Task<Socket> attempt) continue;
                attempts.Remove(attempt);
                if (attempt.IsCompletedSuccessfully || attempts.Count + remaining.Count == 0) return await attempt.ConfigureAwait(false);
            }
        }
        finally
        {
            end.Cancel();
            // Another one may have succeeded at the same moment.
            foreach (var attempt in attempts)
                _ = attempt.ContinueWith(static late => late.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        }
    }

    static async Task<Socket> Connect(IPAddress address, int port, CancellationToken stop)
    {
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(address, port, stop).ConfigureAwait(false);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
