using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

sealed class SablecrestBossVictoryWinShow : DungeonEndShow
{
    public override void Open(string window) =>
        End("""{"dataMapID":31380,"lineID":2,"isPass":1,"rank":1,"itemInfo":[{"ItemID":2303,"Count":1},{"ItemID":3235,"Count":2},{"ItemID":11922,"Count":1}]}""");
}

public class FiveDoorsTests
{
    const int Inwards = 14301, Reason = 14302;

    static SablecrestBossModel Doors => SablecrestBossModel.Instance;

    /// <summary>Each door names first what it asks for first.</summary>
    [Theory]
    [InlineData(Inwards, 10, 1, 2)]
    [InlineData(Inwards, 10, 9, 1)]
    [InlineData(Inwards, 78, 7, 0)]
    [InlineData(Reason, 10, 1, 1)]
    [InlineData(Reason, 98, 1, 2)]
    [InlineData(14001, 200, 20, 0)]
    public void ADoorSaysWhatItWants(int door, int level, int realm, int lacks) => Fresh.Run(() =>
    {
        World.Meadow.Begin();
        ModelCenter.Instance.Init();
        (PlayerDatas.Instance.baseData.LV, PlayerDatas.Instance.baseData.realmLevel) = ((ushort)level, (byte)realm);
        Assert.Equal((lacks == 0 && door == Inwards, lacks), (Doors.IsBossUnLocked(door, out int told), told));
    });

    /// <summary>He hears of the newest door without asking, and no more of those before it; what he has chosen or left himself stays.</summary>
    [Fact]
    public void TheNewestDoorIsFollowedByItself() => Fresh.Run(static () =>
    {
        World.Meadow.Begin();
        ModelCenter.Instance.Init();
        var beasts = FindPreciousModel.Instance;
        int[] Followed() => [.. Doors.GetSablecrestBosses().Where(beasts.IsBossSubscribed)];
        void Grow(int level, int realm)
        {
            (PlayerDatas.Instance.baseData.LV, PlayerDatas.Instance.baseData.realmLevel) = ((ushort)level, (byte)realm);
            Doors.AutoSubscribeLastUnLockBoss(Doors.GetLatestUnLockBoss());
        }
        FuncOpen.Instance.UpdateFuncState(new() { FuncStateList = [new() { FuncID = SablecrestBossModel.FUNCTIONID, State = 1 }] });
        Grow(50, 5);
        Assert.Empty(Followed());
        Grow(80, 7);
        Assert.Equal([Inwards], Followed());
        Grow(120, 9);
        Assert.Equal([Reason + 1], Followed());
        beasts.RequestDeSubscribeBoss(Reason + 1);
        beasts.RequestSubscribeBoss(Reason, false);
        Grow(121, 9);
        Assert.Equal([Reason], Followed());
    });

    /// <summary>An entry is for one meeting: who steps out, or loses the line, comes back to it. Two a day, and a door that is open has nobody behind it.</summary>
    [Fact]
    public void OneEntryIsOneMeeting() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 130);
        var hero = world.Hero;
        // Nobody plays her, so nobody carries her through the door.
        string? Enter(int line)
        {
            string? refused = null;
            world.Do(() =>
            {
                world.Heard.Clear();
                hero.InstanceId = 0;
                world.World.Handle(hero, new C0321_tagCEnterFbGameEvent { MapID = MapIds.SablecrestBoss, LineID = (ushort)line });
                refused = world.Last<H0212_tagNotifyCode>()?.Msg;
                if (refused is null) (hero.MapID, hero.X, hero.Y, hero.InstanceId) = (MapIds.SablecrestBoss, 120, 80, SablecrestBosses.FirstHall + line);
            });
            return refused;
        }

        for (int i = 0; i < 3; i++) Assert.Null(Enter(1));
        Assert.Equal(1, Entered(world));
        world.Do(() => { world.Heard.Clear(); world.Get<Monsters>().KillAround(hero); });
        Assert.Equal(0, world.Last<HA902_tagGCGameWorldBossInfo>()!.BossInfoList[0].IsAlive);
        Assert.Equal("TryEnterSablecrestBossError_5", Enter(1));
        Assert.Null(Enter(2));
        Assert.Equal("TryEnterSablecrestBossError_4", Enter(3));
        Assert.Null(Enter(2));
        world.Clock.Move(601);
        Assert.True(SpinWait.SpinUntil(() => { bool back = false; world.Do(() => back = world.Last<HA902_tagGCGameWorldBossInfo>()?.BossInfoList[0].IsAlive == 1); return back; }, 5000));
    });

    static int Entered(Counter world)
    {
        int entered = 0;
        world.Do(() => entered = PracticeWorld.Features.Dungeons.EnteredToday(world.Hero, MapIds.SablecrestBoss));
        return entered;
    }
}
