using Vexal.UI;

namespace Client.Tests.World;

/// <summary>NPCs, gathering objects, bosses and pets, created by the records of the server.</summary>
public class NpcTests
{
    const int VisibleNpc = 10002, HiddenNpc = 12008, HerbId = 83001, Boss = 13017;
    const uint FirstId = 200;

    // The boar leaves while its model is loading, and its actor becomes a wolf.
    [Fact]
    public void An_NPC_never_gets_the_body_of_another_one() => Fresh.Run(static () =>
    {
        const int boar = 10111;
        TestClient.Begin();
        var actor = TestClient.Show(FirstId, boar)!;
        GAMgr.Instance.Release(actor);
        Assert.Same(actor, TestClient.Show(FirstId + 1));
        TestClient.Play.Wait(1);
        GAMgr.Instance.Release(actor);
        Assert.Contains(nameof(boar), TestClient.Show(FirstId + 2, boar)!.Body!.Name);
    });

    // The boar comes back before its model is loaded.
    [Fact]
    public void An_NPC_appears_only_once() => Fresh.Run(static () =>
    {
        const int boar = 10111, aura = 4003;
        TestClient.Begin();
        NPCConfig.Get(boar)!.NPCEffect = aura;
        GAMgr.Instance.Release(TestClient.Show(FirstId, boar)!);
        var actor = TestClient.Show(FirstId, boar)!;
        TestClient.Play.Wait(0.2);
        Assert.Single(actor.Root!.Owner.FindAllBelow<SFXController>(), static effect => effect.config!.id == aura);
    });

    // Whether an NPC is visible is decided by the hero's quests first, then by the table, whichever is known first.
    [Fact]
    public void Quests_show_and_hide_NPCs() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var tasks = TaskModel.Instance;
        (int Npc, int? Says, bool There)[] cases =
        [
            (VisibleNpc, null, true), (VisibleNpc, 0, false), (VisibleNpc, 1, true), (VisibleNpc, 2, true),
            (HiddenNpc, null, false), (HiddenNpc, 0, false), (HiddenNpc, 1, true), (HiddenNpc, 2, false),
        ];
        foreach (var (npc, says, there) in cases)
        {
            tasks.NPCShowDic.Clear();
            if (says is { } word) tasks.Task0820(new() { MissionID = 1004, DictKey = $"Show_{npc}", DictValue = (uint)word });
            var actor = TestClient.Show(FirstId, npc)!;
            Assert.Equal((npc, says, there), (npc, says, IsVisible(actor)));
            GAMgr.Instance.Release(actor);
            GAMgr.Instance.ServerDie(FirstId);
        }
        var ember = TestClient.Show(FirstId, HiddenNpc)!;
        foreach (uint word in (uint[])[1, 0, 1])
        {
            tasks.Task0820(new() { MissionID = 1004, DictKey = $"Show_{HiddenNpc}", DictValue = word });
            Assert.Equal(word == 1, IsVisible(ember));
        }
    });

    static bool IsVisible(GActor actor) => MathF.Abs(actor.Pos.X) < 1000;

    [Fact]
    public void A_click_starts_a_dialogue_only_within_reach() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var wen = (GA_NpcFunc)TestClient.Show(FirstId, VisibleNpc)!;
        int talks = 0;
        NPCInteractProcessor.s_NpcInteractEvent += (kind, npc, id) => talks += (kind, npc, id) == (E_NpcType.Func, VisibleNpc, FirstId) ? 1 : 100;
        float reach = GeneralDefine.CloseNpcDist + wen.NpcConfig!.ModelRadius + 0.4f;
        hero.Pos = wen.Pos + new Vector3(reach + 0.1f, 0, 0);
        wen.OnClick();
        Assert.Equal((0, wen), (talks, hero.SelectTarget));
        hero.Pos = wen.Pos + new Vector3(reach - 0.1f, 0, 0);
        wen.OnClick();
        Assert.Equal(1, talks);
        Assert.True(Vector3.Dot(wen.Forward, Vector3.UnitX) > 0.99f && Vector3.Dot(hero.Forward, -Vector3.UnitX) > 0.99f);
    });

    // The button to gather appears near the herb. Moving or attacking interrupts the gathering. A click on the herb selects it again.
    // Afterwards it is in the bag, and a new one grows.
    [Fact]
    public void A_herb_is_gathered_and_grows_again() => Fresh.Run(static () =>
    {
        const int item = 3020;
        using var player = Quests.StoryTests.Begin(20);
        var (hero, packs) = (PlayerDatas.Instance.hero!, PackModel.Instance);
        Assert.True(player.Sees(() => Herbs().Length > 0 && WindowCenter.Instance.IsOpen<MainInterfaceWin>()));
        var herb = Herbs().MinBy(one => Vector3.Distance(one.Pos, hero.Pos))!;
        int all = Herbs().Length;
        uint offered = 0;
        PrepareHandler.Instance.OnShowCollectIcon += (id, _) => offered = id;
        hero.MoveToPosition(herb.Pos, 1, true);
        Assert.True(player.Sees(() => offered == herb.ServerInstID && hero.State == E_ActorState.Idle, 40));
        player.Play.Key(Key.F);
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<NormalCollectWin>() && hero.IsCollect(), 3));
        player.Play.Hold(Key.W, 0.6);
        Assert.True(player.Sees(() => !WindowCenter.Instance.IsOpen<NormalCollectWin>(), 3));
        player.Sees(() => false, 2);
        Assert.Equal((0, all), (packs.GetItemCountByID(PackType.Item, item), Herbs().Length));

        var onScreen = CameraController.Instance!.CameraObject!.ToScreen(herb.Pos + Vector3.UnitY * 0.2f);
        player.Play.Click(new Vector2(onScreen.X, onScreen.Y)).Wait(1).Key(Key.F);
        Assert.True(player.Sees(() => packs.GetItemCountByID(PackType.Item, item) == 1, 10));
        Assert.True(player.Sees(() => Herbs().Length == all - 1, 3));
        Assert.True(player.Sees(() => Herbs().Length == all, 60));

        static GA_NpcCollect[] Herbs() => [.. GAMgr.Instance.GetAll().OfType<GA_NpcCollect>().Where(static one => one.NpcConfig?.NPCID == HerbId)];
    });

    [Fact]
    public void A_boss_notifies_the_panels_only_while_it_is_selected() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var log = new List<string>();
        GA_NpcFightBoss.s_OnSelect += (_, npc, on) => log.Add($"{npc} {on}");
        GA_NpcFightBoss.s_HpRefresh += (_, _, left, whole) => log.Add($"{left}/{whole}");
        var boss = (GA_NpcFightBoss)TestClient.Show(FirstId, Boss, 900)!;
        boss.ActorInfo.ResetHp(800, -1, -1, -1);
        boss.OnClick();
        boss.ActorInfo.ResetHp(700, -1, -1, -1);
        hero.SelectTarget = null;
        boss.ActorInfo.ResetHp(600, -1, -1, -1);
        Assert.Equal([$"{Boss} True", "700/900", $"{Boss} False"], log);
        Assert.Equal((ushort)1, ((GA_NpcFightBoss)TestClient.Show(FirstId + 1, Boss, 900, 65537)!).ActorInfo.HpEx);
    });

    // After the quest that gives the pup, it follows the hero and attacks his attackers.
    [Fact]
    public void The_pet_follows_and_defends_the_hero() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            var ann = player.World.Accounts.GetOrCreate("Ann").Hero =
                new() { ID = 7, Name = "Ann", Job = 1, Level = 8, MapID = 10010, X = 150, Y = 90 };
            PracticeWorld.Features.Quests.GetQuests(ann).Done.UnionWith(Enumerable.Range(1001, 7));
        });
        // The program does the same at its start. The pet model must exist before its pack arrives.
        ModelCenter.Instance.Init();
        player.LogIn();
        Assert.True(player.Sees(() => !StageLoad.Instance.isLoading && PlayerDatas.Instance.IsTickVaild(), 30));
        var (hero, pets) = (PlayerDatas.Instance.hero!, PetModel.Instance);
        var pup = Assert.IsType<GA_Pet>(GAMgr.Instance.GetBySID(71));
        Assert.Equal((83101, 83101), (pets.PetNow, pup.NpcConfig!.NPCID));
        hero.MoveToPosition(new(64, 0, 36), 0, true);
        Assert.True(player.Sees(() => hero.State == E_ActorState.Idle, 20));
        Assert.True(player.Sees(() => Vector3.Distance(pup.Pos, hero.Pos) < 4, 5));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Monsters>().AttackNearby(player.World.Heroes.First(), 30));
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_NpcFightNorm>()
            .Any(static wolf => wolf.ActorInfo.SyncServerHp < wolf.ActorInfo.RealMaxHp), 30), $"{pup.Pos} {hero.Pos}");
    });
}
