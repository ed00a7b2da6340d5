using System.Diagnostics;
using PracticeWorld;

namespace Client.Tests;

/// <summary>The practice server as a program: its threads, and a second one on the same files.</summary>
public class PracticeServerTests
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    /// <summary>The second game is refused as long as the first one runs. It starts after the first one has ended or was killed.</summary>
    [Fact]
    public void Only_one_game_opens_the_same_heroes()
    {
        var path = Path.Combine(StoreRoots.Persistent, "shared", "world.json");
        using (var first = new PracticeServer(path))
        {
            first.RunAndWait(() => first.Accounts.GetOrCreate("Ann").Hero = new() { Name = "Lin" });
            Assert.Throws<SaveFileInUseException>(() => new PracticeServer(path, onOwnThread: true));
        }
        using var second = Process.Start(new ProcessStartInfo(Environment.ProcessPath!,
            ["exec", typeof(PracticeServerTests).Assembly.Location, "--world", path]) { RedirectStandardOutput = true })!;
        try
        {
            // Its first line is written when the world is open.
            Assert.NotNull(second.StandardOutput.ReadLine());
            Assert.Throws<SaveFileInUseException>(() => new PracticeServer(path));
        }
        finally { second.Kill(); }
        Assert.True(second.WaitForExit(patience));
        using var third = new PracticeServer(path);
        Assert.Equal("Lin", third.Accounts.Find("Ann")?.Hero?.Name);
    }

    /// <summary>The server closes while it works. It still does all that it has accepted, and refuses the rest.</summary>
    [Fact]
    public void A_closing_server_keeps_no_caller_waiting()
    {
        var world = new PracticeServer(Path.Combine(StoreRoots.Persistent, "closing", "world.json"));
        using var gate = new ManualResetEventSlim();
        int done = 0;
        world.Post(gate.Wait);
        // These run on the thread that closes the server.
        for (int i = 0; i < 3; i++) world.Post(() => world.RunAndWait(() => done++));
        var closing = Task.Run(world.Dispose);
        Assert.True(SpinWait.SpinUntil(() => world.IsStopped, patience));
        gate.Set();
        Assert.True(closing.Wait(patience));
        Assert.Equal(3, done);
        Assert.False(world.Post(static () => { }));
        Assert.Throws<ObjectDisposedException>(() => world.RunAndWait(static () => { }));
    }

    [Fact]
    public void An_action_can_wait_for_another_one()
    {
        var world = new PracticeServer(Path.Combine(StoreRoots.Persistent, "nested", "world.json"));
        bool done = false;
        Assert.True(Task.Run(() => world.RunAndWait(() => world.RunAndWait(() => done = true))).Wait(patience));
        Assert.True(done);
        world.Dispose();
        // Nothing would save what it does. That is also true for the thread that has closed the server.
        Assert.Throws<ObjectDisposedException>(() => world.RunAndWait(static () => { }));
    }
}
