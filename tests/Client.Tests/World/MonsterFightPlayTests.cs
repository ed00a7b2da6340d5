namespace Client.Tests.World;

public class MonsterFightPlayTests
{
    // The hero walks to the wolves, kills one and picks up its drops.
    [Fact]
    public void The_server_accepts_a_fight_and_refuses_cheats() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Ann", Job = 1, Level = 4, MapID = 10010, X = 128, Y = 68 });
        player.LogIn();
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(() => !StageLoad.Instance.isLoading));

        var hero = PlayerDatas.Instance.hero!;
        var beasts = GAMgr.Instance.GetAll().OfType<GA_NpcFightNorm>().ToArray();
        GA_NpcFightNorm Nearest() => beasts.MinBy(one => Vector3.Distance(one.Pos, hero.Pos))!;
        void Strike(GActor target, int skill)
        {
            Player.Net.SendInfo(new CB405_tagCMSuperAtk { SkillID = (ushort)skill,
                HurtList = [new() { ObjID = target.ServerInstID, HurtHP = 9999 }] });
            player.Sees(() => false, 1);
        }

        // Refused: a target out of reach, a skill that the hero doesn't have, and a jump across the map.
        var far = beasts.MaxBy(one => Vector3.Distance(one.Pos, hero.Pos))!;
        Strike(far, 11000);
        Strike(Nearest(), 10017);
        Assert.DoesNotContain(beasts, one => one.ActorInfo.RealHp < one.ActorInfo.RealMaxHp);
        var home = hero.Pos;
        hero.Pos = far.Pos;
        Assert.True(player.Sees(() => Vector3.Distance(hero.Pos, home) < 3));

        var wolf = Nearest();
        uint life = wolf.ClientInstID;
        player.Play.Run(2);
        wolf.OnClick();
        wolf.OnClick();
        Assert.True(player.Sees(() => wolf.ActorInfo.RealHp < wolf.ActorInfo.RealMaxHp, 60));
        Assert.True(player.Sees(() => wolf.ActorInfo.serverDie, 60));
        Assert.True(player.Sees(() => GAMgr.Instance.GetByCID(life) is null));
        Assert.True(PlayerDatas.Instance.baseData.TotalExp > 0);
    });
}
