using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.HeroData;

public class DeathTests
{
    static PlayerDeadModel DeathModel => PlayerDeadModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;
    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);

    static void Press(string window, string button) => WindowCenter.Instance.Get(window)!.Owner.FindDeep(button)!.Get<PressButton>()!.Clicked.Raise();

    [Fact]
    public void A_dead_hero_revives() => Fresh.Run(static () =>
    {
        using var player = new Player();
        _ = (VexalGame.Instance, DeathModel);
        player.EnterWorld();
        Assert.True(player.Play.WaitUntil(() => Data.extersion.MaxHP > 0 && Data.baseData.HP == Data.extersion.MaxHP && Data.IsTickVaild()));
        var life = player.World.Get<HeroHealth>();
        void Hurt(uint damage, bool byPlayer) =>
            player.World.RunAndWait(() => life.Damage(player.World.Heroes.Single(), damage, byPlayer ? new() { ID = 5, Name = "Bo" } : null));

        Hurt(Data.baseData.HP - 10, false);
        Assert.True(player.Play.WaitUntil(() => IsOpen("NearDeathWin")));

        // A hero killed by a player is exhausted for a minute, in which a revival costs money. Once a day it is free.
        foreach (uint left in (uint[])[100, 80])
        {
            Hurt(uint.MaxValue, true);
            Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && DeathModel is { playerIsDie: true, deadCD: > 50 }));
            Assert.Equal("Bo", DeathModel.killerName);
            Press("RebornWin", "m_SafeReborn");
            Assert.True(player.Play.WaitUntil(() => IsOpen("RebornTiredWin")));
            DeathModel.CheckInpacleReborn();
            Assert.True(player.Play.WaitUntil(() => !DeathModel.playerIsDie && !IsOpen("RebornWin") && !IsOpen("RebornTiredWin")));
            Assert.True(player.Play.WaitUntil(() => Data.baseData.HP > 10 && Data.baseData.diamond == left), $"{Data.baseData.diamond}");
        }

        Hurt(uint.MaxValue, false);
        Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && DeathModel.playerIsDie));

        // Jumping to another window hides the question, which returns afterwards.
        WindowJumpMgr.Instance.WindowJumpToEx("HowToPlayWin", 1, 0, 0, true);
        Assert.True(player.Play.WaitUntil(() => IsOpen("HowToPlayWin") && !IsOpen("RebornWin")));
        WindowCenter.Instance.Close("HowToPlayWin");
        Assert.True(player.Play.WaitUntil(() => IsOpen("RebornWin") && !WindowJumpMgr.Instance.IsJumpState));
        // A question of another feature stays open.
        ConfirmCancel.IconConfirmCancel("", "", PlayerDeadModel.RevivalCharmItemId, 0, 0, "", "", null);
        Assert.True(player.Play.WaitUntil(() => IsOpen("IconConfirmWin")));
        Press("RebornWin", "m_SafeReborn");
        Assert.True(player.Play.WaitUntil(() => !DeathModel.playerIsDie && Data.baseData.HP > 0));
        Assert.True(IsOpen("IconConfirmWin"));
    });

    // For example by the experience for a boss that died together with him.
    [Fact]
    public void A_dead_hero_who_gains_a_level_has_no_health()
    {
        using var world = new TestWorld(30);
        var health = world.Get<HeroHealth>();
        world.Do(() =>
        {
            health.Damage(world.Hero, uint.MaxValue);
            health.OnLevelUp(world.Hero);
        });
        Assert.Equal(0u, health.GetHealth(world.Hero));
    }

    // The connection breaks while the hero is dead in a duel on the cross-server. The client first logs in to his own server again, where the death
    // window would offer a revival for diamonds.
    [Theory, InlineData(false), InlineData(true)]
    public void A_hero_who_returns_to_his_duel_is_not_asked_how_to_revive(bool returns) => Fresh.Run(() =>
    {
        World.TestClient.Begin();
        Data.baseData.MapID = MapIds.Village;
        if (returns) GameNetSystem.Instance.UpdateCrossServerData("", 0, GameNetSystem.CrossServerState.Yes);
        DeathModel.PlayerDie(Data.PlayerId);
        Assert.Equal(!returns, IsOpen("RebornWin") || WindowCenter.Instance.IsWaitingToOpen("RebornWin"));
    });

    [Fact]
    public void A_player_who_comes_back_learns_that_his_hero_was_defeated() => Fresh.Run(static () =>
    {
        static bool IsTold() => WindowCenter.Instance.Get(nameof(MessageWin)) is { IsShown: true } hints
            && hints.Owner.FindAllBelow<RichText>().Exists(static text => text.Text.Contains("You were defeated by"));
        using var player = World.HeroControlTests.Begin(128, 68, 30);
        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(player.World.Heroes.Single(), uint.MaxValue,
            byNpc: WorldBossConfig.GetValues().First().NPCID));
        Assert.True(player.Sees(static () => IsOpen("RebornWin"), 5));
        Assert.True(player.Sees(static () => !DeathModel.playerIsDie && !IsOpen("RebornWin"), 30));
        // By himself the hero would go on with his quest, which may lead to the same boss.
        Assert.False(player.Sees(static () => IsTold() || MapTransferUtility.Instance.IsOnTrip, 15));
        player.Play.Key(Key.R);
        Assert.True(player.Sees(IsTold, 2));
        Assert.True(player.Sees(static () => MapTransferUtility.Instance.IsOnTrip, 15));
    });

    // In a dungeon he revives at the entrance, and his order to fight stays. Even without an order he would fight after a minute.
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]  // his time there is limited, so he must go on
    public void A_hero_runs_back_to_the_boss_who_has_killed_him_only_if_the_player_is_there(bool isThere, bool mustFight) => Fresh.Run(() =>
    {
        const int boss = 14152;
        using var player = World.HeroControlTests.Begin(128, 68, 90);
        var hero = player.World.Heroes.Single();
        player.World.RunAndWait(() => player.World.Get<BossHome>().Enter(hero, boss));
        Assert.True(player.Sees(static () => Data is { baseData.MapID: MapIds.BossHome, hero.Body: not null } && IsOpen("MainInterfaceWin")
            && !StageLoad.Instance.isLoading, 40));
        Data.hero!.Behaviour.StartHandupAI(boss);
        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(hero, uint.MaxValue, byNpc: boss));
        Assert.True(player.Sees(static () => IsOpen("ReliveWin"), 5));
        if (isThere) player.Play.Key(Key.R);
        Assert.True(player.Sees(static () => !DeathModel.playerIsDie, 15));
        GA_Hero.forceAutoFight = mustFight;
        Assert.Equal(isThere || mustFight, player.Sees(static () => HeroControl.IsAutoFighting(Data.hero), 75));
        if (isThere || mustFight) return;
        Assert.Equal(1, HeroControl.Instance.PauseLeft);
        // After a logout the Auto button is still there, but no hero.
        (var waiting, Data.hero) = (Data.hero, null);
        Assert.Equal(0, HeroControl.Instance.PauseLeft);
        Data.hero = waiting;
        player.Play.Key(Key.R);
        Assert.True(player.Sees(static () => HeroControl.IsAutoFighting(Data.hero), 2));
    });

    // The connection is broken when the waiting time ends, and longer than the client repeats its request.
    [Fact]
    public void The_victim_of_a_boss_revives_after_a_lost_connection() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(30);
        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(player.World.Heroes.Single(), uint.MaxValue,
            byNpc: WorldBossConfig.GetValues().First().NPCID));
        Assert.True(player.Sees(static () => IsOpen("RebornWin") && DeathModel is { playerIsDie: true, localBossState: true }, 5));
        player.Play.Wait(DeathModel.autoRebornTime - 1);
        player.World.Faults.RefusesConnections = true;
        PracticeWorld.NetworkFaults.Drop(player.World);
        player.Play.Wait(8);
        player.World.Faults.RefusesConnections = false;
        Assert.True(player.Sees(static () => !DeathModel.playerIsDie && !IsOpen("RebornWin"), 30));
    });

    // An honest client asks for the free revival after a minute, a changed one at once. Both lead away from the place where the player attacked him.
    [Theory, InlineData(true), InlineData(false)]
    public void The_victim_of_a_player_revives_at_the_safe_place(bool waits) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(30);
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.Single();
            hero.X = 180;
            player.World.Get<HeroHealth>().Damage(hero, uint.MaxValue, byPlayer: new() { ID = 5, Name = "Bo" });
        });
        Assert.True(player.Sees(static () => IsOpen("RebornWin") && DeathModel is { playerIsDie: true, deadCD: > 50 }, 5));
        if (waits)
        {
            Assert.True(player.Sees(static () => DeathModel.deadCD == 0, 70));
            Press("RebornWin", "m_SafeReborn");
        }
        else DeathModel.SendRebornQuest(PlayerDeadModel.ReviveAtSafePlace);
        Assert.True(player.Sees(static () => !DeathModel.playerIsDie, 5));
        var safe = PracticeWorld.Place.SpawnPoint(MapIds.Village);
        Assert.Equal((safe.CellX, safe.CellY), (Data.baseData.PosX, Data.baseData.PosY));
    });
}
