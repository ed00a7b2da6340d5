using System.Net;
using System.Net.Sockets;

namespace Groundwork;

[HiddenFromLua]
public static class Connector
{
    /// <summary>
    /// Connects to a server, which can have several addresses. Those of IPv4 are tried first, because in some networks IPv6 leads nowhere, and an
    /// attempt there only fails after minutes.
    /// </summary>
    public static async Task<Socket> Connect(string host, int port, CancellationToken stop) =>
        await Connect(await Dns.GetHostAddressesAsync(host, stop).ConfigureAwait(false), port, stop).ConfigureAwait(false);

    internal static async Task<Socket> Connect(IPAddress[] addresses, int port, CancellationToken stop)
    {
        var remaining = new Queue<IPAddress>(addresses.OrderBy(static address => address.AddressFamily));
        while (true)
        {
            var address = remaining.Dequeue();
            var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            try
            {
                await socket.ConnectAsync(address, port, stop).ConfigureAwait(false);
                return socket;
            }
            catch
            {
                socket.Dispose();
                if (remaining.Count == 0 || stop.IsCancellationRequested) throw;
            }
        }
    }
}
