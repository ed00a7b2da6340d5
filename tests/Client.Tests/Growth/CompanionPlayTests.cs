using PracticeWorld.Features;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

/// <summary>What a player does for those who go with him, and for his treasures.</summary>
public class CompanionPlayTests
{
    const uint Ann = 7;
    const int Old = 6001, OldTusk = 5, Apple = 3531, Cup = 201;

    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    static Player Begin(ushort level)
    {
        var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.Do(() =>
        {
            player.World.Accounts.Of("Ann").Hero = new() { ID = Ann, Name = "Ann", Job = 1, Level = level, Began = level, MapID = 10020, X = 196, Y = 70 };
            player.World.Accounts.Of("Ben").Hero = new() { ID = 8, Name = "Ben", Job = 2, Level = 30, Began = 30, MapID = 10020, X = 200, Y = 70 };
        });
        Enter(player);
        return player;
    }

    static void Enter(Player player)
    {
        player.TypeAccount();
        Assert.True(player.Sees(static () => Stepper.Find("Enter the world") is not null));
        player.Play.Run(5).Click("Enter the world");
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(static () => !StageLoad.Instance.isLoading && IsOpen("MainInterfaceWin"), 60));
        player.Sees(static () => false, 2);
    }

    static void Press(Player player, string button)
    {
        Assert.True(player.Sees(() => Stepper.Find(button) is not null, 8), $"no {button}");
        player.Sees(static () => false, 0.5);
        player.Play.Click(button);
    }

    static void Give(Player player, int item, int count)
    {
        player.World.Do(() => player.World.Get<Bags>().Give(player.World.Accounts.Of("Ann").Hero!, item, count));
        Assert.True(player.Sees(() => Of<PackModel>().GetItemCountByID(PackType.Item, item, true) >= count, 5));
    }

    /// <summary>Whatever celebrates goes by a press, after a moment.</summary>
    static void Celebrate(Player player, string window)
    {
        Assert.True(player.Sees(() => IsOpen(window), 10), $"no {window}");
        for (int i = 0; i < 10 && IsOpen(window); i++)
        {
            player.Sees(static () => false, 1);
            player.Play.Click(new Vector2(900, 500));
        }
        Assert.True(player.Sees(() => !IsOpen(window), 10));
    }

    [Fact]
    public void AMountIsCalledFedAndRidden() => Fresh.Run(static () =>
    {
        using var player = Begin(62);
        using var guest = new Guest(player, "Ben");
        Give(player, Apple, 3);
        Give(player, Old, 1);
        var mounts = Of<MountModel>();
        Assert.False(mounts.isMountSkinActive(OldTusk));

        HudDoor.Lead("PetWin");
        int eaten = mounts.HorseEatCount;
        Press(player, "m_TrainBtn_1");
        Assert.True(player.Sees(() => mounts.HorseEatCount != eaten, 5), "fed");

        Press(player, "ChangeLookLib");
        Assert.True(player.Sees(static () => IsOpen("MountSkinWin"), 5));
        // Whoever could come along now is chosen already.
        Press(player, "m_DeblockingBtton");
        Celebrate(player, "RidingAndPetActivationWin");
        Assert.True(mounts.isMountSkinActive(OldTusk));
        WindowCenter.Instance.CloseAll();
        WindowCenter.Instance.Open<MainInterfaceWin>();

        DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(true);
        Assert.True(player.Sees(Rides, 8), "rides");
        string seen = "";
        for (int i = 0; i < 10 && !seen.Contains("Ride"); i++)
        {
            player.Sees(static () => false, 1);
            seen = guest.Ask(player, $"see {Ann}");
        }
        Assert.True(seen.Contains("Ride"), $"{seen}, {PlayerDatas.Instance.baseData.MapID} {PlayerDatas.Instance.hero?.Pos}");
    });

    static bool Rides() => PlayerDatas.Instance.hero is { MovingState: var state } && $"{state}" == "Ride";

    // Somebody lives in the cup. Whoever beats them all has it to himself.
    [Fact]
    public void ATreasureLosesItsLodgers() => Fresh.Run(static () =>
    {
        using var player = Begin(62);
        var treasures = Of<TreasureModel>();
        Assert.True(treasures.TryGetTreasureDungeon(Cup, out var cup));
        Assert.Equal(0, cup.currentLevel);
        treasures.selectedTreasure = Cup;
        WindowCenter.Instance.Open<TreasureBaseWin>();
        Press(player, "m_Challenge");
        if (player.Sees(static () => IsOpen("DemonDungeonChallengeConfirmWin"), 2)) Press(player, "m_Go");
        for (int level = 1; level <= cup.maxLevel; level++)
        {
            Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.TreasureHall && !StageLoad.Instance.isLoading, 40), $"hall {level}");
            Assert.True(player.Sees(() =>
            {
                player.World.Do(() => player.World.Get<Beasts>().FellAround(player.World.Accounts.Of("Ann").Hero!));
                return cup.currentLevel == level;
            }, 40), $"lodger {level}");
            if (level < cup.maxLevel) Press(player, "m_GoOn");
        }
        Assert.True(treasures.HasReached(Cup, 1));
        Press(player, "m_Exit");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == 10020 && !StageLoad.Instance.isLoading, 40), "home");
        Celebrate(player, "TreasureNewGotWin");
        Assert.False(treasures.newGotShowing);
    });
}
