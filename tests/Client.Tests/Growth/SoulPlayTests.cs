using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

public class SoulPlayTests
{
    const int Stove = 9313, UmbrellaSoul = 9333;

    /// <summary>The player equips a soul, upgrades it, and combines it with another one. The levels are kept.</summary>
    [Fact]
    public void A_soul_is_equipped_upgraded_and_combined() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(100);
        var souls = GatheringSoulModel.Instance;
        void Give(int thing, int count = 1) =>
            player.World.RunAndWait(() => player.World.Get<Bags>().TryAdd(player.World.Heroes.First(), thing, count));
        void Press(string what)
        {
            Assert.True(player.Sees(() => UITestDriver.Find(what) is not null, 5), $"there is no {what}");
            player.Play.Wait(0.5).Click(what);
        }
        int Level() => souls.TryGetItem(0, out var soul) ? soul.level : 0;

        Give(Stove);
        Give(2128, 500);
        Assert.True(player.Sees(() => souls.redpoint.state != RedPointState.None, 5));
        RoleModel.Instance.OpenRolePanel();
        Press("Souls");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<GatherSoulWin>(), 5));
        Press("HelpMark");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<HowToPlayWin>(), 5), "the question mark is dumb");
        WindowCenter.Instance.CloseImmediately(nameof(HowToPlayWin));

        var room = WindowCenter.Instance.Get(nameof(GatherSoulWin))!.Owner.FindAllBelow<GatherSoulHoleBehaviour>(false)
            .First(static one => one.Hole == 0);
        player.Play.Wait(0.5).Click(UITestDriver.GetClickPoint(room.Owner, "the first room"));
        Press("Soul of a Stove");
        Assert.True(player.Sees(() => Level() == 1, 5));

        ItemTipUtility.ShowGatherSoul(PackType.InterimPack, 0);
        Assert.True(player.Sees(static () => UITestDriver.Find("Upgrade") is not null, 5));
        player.Play.Wait(0.5);
        // Pressing the picture must not open the tip of the item type, which would replace the selected soul.
        Assert.Throws<InvalidOperationException>(() => player.Play.Click("m_Item"));
        Press("Upgrade");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<GatherSoulLevelUpWin>(), 5));
        for (int level = 2; level <= 5; level++)
        {
            Press("m_LevelUp");
            Assert.True(player.Sees(() => Level() == level, 5), $"it stays on {Level()}");
        }
        WindowCenter.Instance.CloseImmediately(nameof(GatherSoulLevelUpWin));

        Give(UmbrellaSoul);
        Give(2129, 60);
        Assert.True(player.Sees(() => souls.TryGetHighestLevelItem(UmbrellaSoul, out _), 5));
        ItemTipUtility.ShowGatherSoul(PackType.InterimPack, 0);
        Press("Combine");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<GatherSoulComposeWin>(), 5));
        Press("m_Compose");
        Assert.True(player.Sees(() => souls.TryGetItem(0, out var made) && made is { id: 9400, level: 3 }, 5));
    });

    /// <summary>The connection breaks when the player resolves a soul, so it stays. Later he resolves another one.</summary>
    [Fact]
    public void No_lights_fly_from_a_soul_that_was_not_resolved() => Fresh.Run(static () =>
    {
        const int lights = 3076;
        using var player = Quests.StoryTests.Begin(100);
        var souls = GatheringSoulModel.Instance;
        player.World.RunAndWait(() => player.World.Get<Bags>().TryAdd(player.World.Heroes.First(), Stove, 2));
        player.Play.Wait(3);
        WindowCenter.Instance.Open<GatherSoulWin>();
        player.Play.Wait(1);
        PracticeWorld.NetworkFaults.Drop(player.World);
        souls.SendResolvePack(GatheringSoulModel.GetPackSoul(0)!);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected));
        player.Until(GameNetSystem.NetState.Connected, 20);
        player.Play.Wait(1);
        souls.ResolveSouls([GatheringSoulModel.GetPackSoul(1)!], isAuto: false);
        Assert.True(player.Sees(static () => GatheringSoulModel.GetPackSoul(1) is null));
        var window = WindowCenter.Instance.Get<GatherSoulWin>()!.Owner;
        Assert.False(player.Sees(() => window.FindAllBelow<UIEffect>(false).Exists(static one => one.effect == lights), 1));
    });
}
