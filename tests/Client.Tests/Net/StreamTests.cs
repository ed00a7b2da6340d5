using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using PracticeWorld;

namespace Client.Tests.Net;

public class StreamTests
{
    [Fact]
    public void Client_and_server_decode_each_others_frames()
    {
        GameNetEncode client = new(), server = new();
        for (int size = 0; size < 1500; size++)
        {
            var plain = new byte[size];
            new Random(size).NextBytes(plain);
            Assert.Equal(plain, server.ServerXorSub(client.BaseXorAdd([.. plain])));
            Assert.Equal(plain, client.BaseXorSub(server.ServerXorAdd([.. plain])));
        }
    }

    // The frames are the same, however the network splits the stream.
    [Theory, InlineData(1), InlineData(5), InlineData(7), InlineData(4000)]
    public void Frames_are_read_from_any_split_of_the_stream(int piece)
    {
        var payloads = Enumerable.Range(0, 40).Select(i => new byte[i * i * 9]).ToArray();
        var stream = payloads.SelectMany(payload => Framing.Pack(payload)).ToArray();
        var framing = new Framing();
        var lengths = new List<int>();
        foreach (var part in stream.Chunk(piece))
        {
            part.CopyTo(framing.GetBuffer());
            Assert.True(framing.OnBytesReceived(part.Length, payload => lengths.Add(payload.Length)));
        }
        Assert.Equal(payloads.Select(payload => payload.Length), lengths);
    }

    [Theory, InlineData(-1), InlineData(int.MaxValue), InlineData(Framing.MaxPayloadLength + 1)]
    public void An_impossible_length_ends_the_stream(int length)
    {
        var framing = new Framing();
        ((byte[])[0xFF, 0xCC, .. BitConverter.GetBytes(length)]).CopyTo(framing.GetBuffer());
        Assert.False(framing.OnBytesReceived(6, _ => { }));
    }

    /// <summary>Any bytes can be read as any server record, without an exception and without much more memory than their length.</summary>
    [Fact]
    public void Every_record_survives_random_bytes() => Fresh.Run(static () =>
    {
        LogBook.WritesToConsole = false;
        var random = new Random(5);
        var classes = typeof(GameNetPackBasic).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(GameNetPackBasic)) && type.GetConstructor([]) is not null).ToArray();
        foreach (var type in classes) RecordClass.Get(type).CreateRecord().ReadFromBytes([0, 0]);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 1;)
            foreach (var type in classes)
            {
                var bytes = new byte[random.Next(2, 600)];
                random.NextBytes(bytes);
                long before = GC.GetAllocatedBytesForCurrentThread();
                RecordClass.Get(type).CreateRecord().ReadFromBytes(bytes);
                Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 2_000_000, type.Name);
            }
    });

    [Fact]
    public void The_client_sends_a_logout_before_it_disconnects() => Fresh.Run(static () =>
    {
        using var player = new Player();
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        Player.Login.AccountLogin("Ann", PracticeServer.Address, 0, ((IPEndPoint)listener.LocalEndpoint).Port);
        using var server = listener.AcceptSocket();
        Assert.True(player.Sees(() => server.Available > 0));
        FrameLoop.NotifyQuit();

        var (encoder, framing, commands) = (new GameNetEncode(), new Framing(), new List<string>());
        while (server.Receive(framing.GetBuffer().Span) is > 0 and var count)
            framing.OnBytesReceived(count, payload => commands.Add(Convert.ToHexString(encoder.ServerXorSub(payload)[..2])));
        Assert.Equal(["0123", "0103"], commands);
    });

    /// <summary>A server sends random bytes, either bare or in valid encrypted frames. The next login must work each time.</summary>
    [Fact]
    public void The_client_survives_random_bytes_from_the_server() => Fresh.Run(static () =>
    {
        LogBook.WritesToConsole = false;
        using var player = new Player();
        var random = new Random(7);
        long before = GC.GetTotalMemory(true);
        for (int round = 0; round < 12; round++)
        {
            bool framed = round % 2 == 1;
            using var listener = new TcpListener(IPAddress.Loopback, 0);
            listener.Start();
            Player.Net.BeginConnectGameServer(PracticeServer.Address, ((IPEndPoint)listener.LocalEndpoint).Port, null);
            using var noisy = listener.AcceptSocket();
            Assert.True(player.Sees(() => Player.Net.mainSocketConnected));
            for (int i = 0; i < 3000; i++)
            {
                var bytes = new byte[random.Next(0, 200)];
                random.NextBytes(bytes);
                // The bytes begin with known commands, except the one that ends the connection regularly.
                if (framed && bytes.Length > 2) (bytes[0], bytes[1]) = ((byte)random.Next(0, 5), (byte)(random.Next(0, 0x40) | 1));
                try { noisy.Send(framed ? Framing.Pack(new GameNetEncode().ServerXorAdd(bytes)) : bytes); }
                catch (SocketException) { break; }
                if (i % 100 == 0) player.Play.Run();
            }
            if (framed) Assert.True(Player.Net.mainSocketConnected);
            else Assert.True(player.Sees(() => !Player.Net.mainSocketConnected));
            Player.Net.LoginOut();
        }
        // Other tests in this process use memory too.
        Assert.True(GC.GetTotalMemory(true) - before < 100_000_000);
        player.EnterWorld();
    });

    [Fact]
    public void The_server_survives_random_bytes_from_a_client() => Fresh.Run(static () =>
    {
        LogBook.WritesToConsole = false;
        using var player = new Player();
        var random = new Random(9);
        for (int round = 0; round < 10; round++)
        {
            using var noisy = new Socket(SocketType.Stream, ProtocolType.Tcp);
            noisy.Connect(IPAddress.Loopback, player.World.Port);
            var encoder = new GameNetEncode();
            for (int i = 0; i < 2000; i++)
            {
                var bytes = new byte[random.Next(0, 100)];
                random.NextBytes(bytes);
                if (bytes.Length > 2) (bytes[0], bytes[1]) = (1, (byte)random.Next(0, 0x24));
                try { noisy.Send(round == 0 ? bytes : Framing.Pack(encoder.BaseXorAdd(bytes))); }
                catch (SocketException) { break; }
            }
        }
        player.EnterWorld();
    });
}
