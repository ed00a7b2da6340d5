using Vexal.UI;

namespace Client.Tests.Plays;

public class OwnRoomTests
{
    const int Village = 10010;

    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static DungeonModel Dungeons => ModelCenter.Instance.GetModel<DungeonModel>();
    static bool Stands(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading;

    static Player AtHome()
    {
        var player = new Player();
        player.World.Do(() => player.World.Accounts.Of("Ann").Hero = new() { ID = 7, Name = "Lin", Job = 1, Level = 34, Began = 34, MapID = Village, X = 140, Y = 150 });
        ClientDungeonStageUtility.Init();
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
        return player;
    }

    /// <summary>What anybody does there who wants to come to its end.</summary>
    static void Act()
    {
        if (Stepper.Find("markRay") is not null || GA_Hero.s_MapSwitching) return;
        if (GAMgr.Instance.GetAll().OfType<GA_NpcClientCollect>().FirstOrDefault(static one => !one.ActorInfo.serverDie) is { } thing
            && !GAMgr.Instance.GetAll().OfType<GA_NpcClientFightNorm>().Any(static one => !one.ActorInfo.serverDie)) { if (Hero.IsIdle()) thing.OnClick(); return; }
        if (GAMgr.Instance.GetAll().OfType<GA_NpcClientFunc>().FirstOrDefault(static one => !one.ActorInfo.serverDie) is { } person) { if (Hero.IsIdle()) person.OnClick(); return; }
        if (!Hero.aiHandler.IsAuto()) Hero.Behaviour.StartHandupAI();
    }

    static bool Plays(Player player, Func<bool> until, double seconds)
    {
        for (double left = seconds; left > 0; left -= 0.5)
        {
            if (player.Sees(until, 0.5)) return true;
            if (Stepper.Find("markRay") is not null) player.Play.Click("markRay"); else Act();
        }
        return false;
    }

    [Fact] public void TheGourdSellerHandsHisGourdOver() => Fresh.Run(static () => Visit(4000, 4000));
    [Fact] public void TheSealedCourtOpens() => Fresh.Run(static () => Visit(31191, 31191));
    [Fact] public void TheJarFightsAgainstTime() => Fresh.Run(static () => Visit(52020, 52010));
    [Fact] public void TheBoarFalls() => Fresh.Run(static () => Visit(31240, 31240));
    [Fact] public void TheKingOfTheMistFalls() => Fresh.Run(static () => Visit(2000, 2000));
    [Fact] public void TheCageOpens() => Fresh.Run(static () => Visit(31250, 31250));

    static void Visit(int map, int dungeon)
    {
        using var player = AtHome();
        LogBook.Listen((line, at, kind) => { File.AppendAllText("/tmp/st.log", $"{map} {kind} {line}\n{at}\n"); });
        ClientDungeonStageUtility.GotoNormalClientDungeon(map, dungeon, 0);
        Assert.True(player.Sees(() => Stands(map), 40), "in");
        bool won = Plays(player, () => Dungeons.dungeonResult.dataMapID == dungeon, 120);
        Assert.True(won, $"{StageLoad.Instance.currentStage?.GetType()} {Hero.Pos} {Hero.State} {Hero.aiHandler.currentType} {string.Join(" ", GAMgr.Instance.GetAll().Select(a => a.GetType().Name + ":" + a.ActorInfo.RealHp + (a.ActorInfo.serverDie ? "+" : "") + a.Pos))} {string.Join(",", WindowCenter.Instance.GetAll().Where(WindowCenter.Instance.IsOpen))}");
        Assert.Equal(1, Dungeons.dungeonResult.isPass);
        if (Stands(map)) Dungeons.ExitCurrentDungeon();
        Assert.True(player.Sees(() => Stands(Village), 40), "out");
        Assert.False(ClientDungeonStageUtility.isClientDungeon);
    }
}
