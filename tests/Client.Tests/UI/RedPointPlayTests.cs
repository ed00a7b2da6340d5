using System.Xml.Linq;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.UI;

/// <summary>A red point must not depend on when the player logged in last.</summary>
public class RedPointPlayTests
{
    /// <summary>Simulated players turn these on and off: chats, requests, invitations and red packets, with the buttons that lead there.</summary>
    static readonly HashSet<int> dependsOnOthers = [25, 26, 28, 2501, 250101, 20902, 2090202];

    const int PracticePage = 89001;

    /// <summary>Windows that the buttons of the main interface open.</summary>
    static IEnumerable<string> MainWindows => AssetFolder.FindFiles("ui/main", ".xml")
        .SelectMany(static file => AssetFolder.ReadXml(file).Descendants().Attributes("opens")).Select(static name => name.Value).Distinct();

    /// <summary>All tabs of these windows.</summary>
    static IEnumerable<(string Window, int Tab)> MainTabs => MainWindows.SelectMany(static window =>
        WindowConfig.GetWindowFunctionInfos(window) is { Count: > 0 } tabs ? tabs.Select(tab => (window, tab.order)) : [(window, 0)]);

    /// <summary>
    /// Whatever happens to the hero, a reconnect shows the same red points as before. It clears all of them, and then they are calculated again
    /// from what the server sends.
    /// </summary>
    /// <param name="day">Of January. The 12th is the Monday after the server's first week, when some of its events are over.</param>
    [Theory, InlineData(39, 5), InlineData(129, 11)]
    public void Red_points_stay_the_same_after_a_reconnect(int level, int day) => Fresh.Run(() =>
    {
        var changed = new HashSet<int>();
        using var player = Player.AtHome((ushort)level, prepare: player =>
        {
            player.Play.FrameLength = 0.25;
            // Early enough for the realm's experience pool to be full before midnight.
            player.Play.Host.Clock.Start = new(2026, 1, day, 10, 0, 0);
            player.World.RunAndWait(() =>
            {
                var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
                player.World.ForEachFeature(feature => feature.OnHeroCreated(hero));
                // Enough to raise skills, which has a red point until the player has seen them.
                player.World.Get<PracticeWorld.Features.Packs>().TryAdd(hero, PracticePage, 600);
            });
            ModelCenter.Instance.Init();
            RedpointCenter.Instance.redpointValueChangeEvent += id => changed.Add(id);
        });
        Wait(15);
        var faults = new List<string>();
        Compare("after the login");

        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            for (int i = 0; i < 3; i++) player.World.Get<Experience>().AddExp(hero, (uint)ServerTables<PlayerLVConfig>.Get(hero.Level)!.EXP2);
        });
        Wait(3);
        Compare("after three level-ups");

        // Some red points go out for the rest of the day when the player has seen the window.
        MoveClock(hour: 23, minute: 55);
        foreach (var (window, tab) in MainTabs)
        {
            WindowCenter.Instance.Open(window, false, tab);
            Wait(0.5);
            foreach (var other in WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen).ToArray())
                if (other != nameof(MainInterfaceWin)) WindowCenter.Instance.CloseImmediately(other);
            WindowCenter.Instance.Open<MainInterfaceWin>();
        }
        Compare("after a look into all windows");

        MoveClock(hour: 23, minute: 59);
        Wait(40);
        Compare("after midnight");
        MoveClock(hour: 4, minute: 59);
        Wait(40);
        Compare("after five o'clock");
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Wait(double seconds) => player.Sees(static () => false, seconds);

        void MoveClock(int hour, int minute)
        {
            player.Play.Host.Clock.Start += Clocks.Now.Date.Add(new(hour, minute, 0)) - Clocks.Now;
            TimeUtility.SyncServerTime();
            // Some offers notice only every half minute that they have ended.
            Wait(31);
        }

        int[] GetLit() => [.. changed.Where(static id => RedpointCenter.Instance.GetRedpointState(id) != RedPointState.None
            && !dependsOnOthers.Contains(id) && !$"{id}".StartsWith("250101")).Order()];

        void Compare(string when)
        {
            var before = GetLit();
            NetworkFaults.Drop(player.World);
            Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
            player.Until(GameNetSystem.NetState.Connected, 40);
            Wait(4);
            var after = GetLit();
            if (!before.SequenceEqual(after))
                faults.Add($"{when}: the reconnect turns on {string.Join(' ', after.Except(before))}, off {string.Join(' ', before.Except(after))}");
        }
    });
}
