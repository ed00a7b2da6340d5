using System.Diagnostics;
using PracticeWorld;

namespace Client.Tests;

/// <summary>The practice server as a program: its threads, and a second one on the same files.</summary>
public class PracticeServerTests
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    /// <summary>Starts a server as a program of its own and waits until it is open.</summary>
    static Process StartWorld(string path)
    {
        var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!,
            ["exec", typeof(PracticeServerTests).Assembly.Location, "--world", path]) { RedirectStandardOutput = true })!;
        Assert.NotNull(program.StandardOutput.ReadLine());
        return program;
    }

    /// <summary>
    /// A logout sends this signal, and perhaps a second one while the program is saving. That of a closed terminal isn't tried, because it is
    /// ignored if the tests were started with nohup.
    /// </summary>
    [Fact]
    public void A_program_that_the_system_ends_saves_its_heroes()
    {
        if (OperatingSystem.IsWindows()) return;
        var path = Path.Combine(StoreRoots.Persistent, "ended", "world.json");
        using var program = StartWorld(path);
        for (int i = 0; i < 2; i++) using (var kill = Process.Start("sh", ["-c", $"kill -TERM {program.Id}"])) kill.WaitForExit();
        Assert.True(program.WaitForExit(patience));
        Assert.Equal((0, true), (program.ExitCode, File.Exists(path)));
    }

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
        using var second = StartWorld(path);
        try
        {
            Assert.Throws<SaveFileInUseException>(() => new PracticeServer(path));
        }
        finally { second.Kill(); }
        Assert.True(second.WaitForExit(patience));
        using var third = new PracticeServer(path);
        Assert.Equal("Lin", third.Accounts.Find("Ann")?.Hero?.Name);
    }

    /// <summary>The disk is full or read-only. The player can create his hero and play all the same, and learns that it isn't saved.</summary>
    [Fact]
    public void A_server_that_cannot_save_goes_on()
    {
        var path = Path.Combine(StoreRoots.Persistent, "unsaved", "world.json");
        using var world = new PracticeServer(path);
        // In its place the file can't be written.
        Directory.CreateDirectory(path);
        var sent = new RecordLog();
        world.RunAndWait(() =>
        {
            world.Accounts.GetOrCreate("Ann").Hero = new() { IsInWorld = true, OnSent = sent.Add };
            for (int i = 0; i < 2; i++) world.Save();
        });
        Assert.Single(sent, static record => record is H0212_tagNotifyCode { Msg: "World_NotSaved" });
        Assert.True(world.IsSaveFailing);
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
