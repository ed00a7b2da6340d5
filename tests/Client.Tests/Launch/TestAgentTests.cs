using System.Net.Sockets;

namespace Client.Tests.Starting;

public class TestAgentTests
{
    [Fact]
    public void Another_program_can_control_the_game() => Fresh.Run(static () =>
    {
        using var world = new PracticeWorld.PracticeServer(Path.Combine(StoreRoots.Persistent, "world.json"));
        world.Web.UseForClient();
        var play = new UITestDriver();
        VersionConfig.Get().appId = "test";
        var launch = new TreeObject("Launch").Add<Launch>();
        Assert.True(play.WaitUntil(() => !launch.Enabled));
        Assert.True(play.WaitUntil(() => UITestDriver.Find("m_Account") is not null));
        using var line = new TcpClient("127.0.0.1", VexalGame.Instance.Owner.Get<TestAgent>()!.Port);
        using var reader = new StreamReader(line.GetStream());
        using var writer = new StreamWriter(line.GetStream()) { AutoFlush = true };

        // The window is still fading in, and the agent reports that.
        Assert.True(play.WaitUntil(() => Tell("type m_Account=Ann") == "done"));
        Assert.Contains("Ann", Tell("read"));
        Assert.Contains("Nowhere", Tell("click Nowhere"));

        string? Tell(string order)
        {
            writer.WriteLine(order);
            var answer = reader.ReadLineAsync();
            Assert.True(play.WaitUntil(() => answer.IsCompleted));
            return answer.Result;
        }
    });
}
