using PracticeWorld;
using PracticeWorld.Features;
using PracticeWorld.Story;
using Vexal.UI;

namespace Client.Tests.World;

/// <summary>After an interruption the hero continues what he was doing, unless an order of the player or a rule has ended it.</summary>
public class InterruptionTests
{
    const int Quest = 1066, FightStep = 1, GatherStep = 2, TalkStep = 3;
    const int LizardId = 13041, FoxId = 13042, OldYanId = 13103, BossId = 14004, Guide = 29, Scene = 31240;
    static readonly Vector2 destination = new(80, 71);
    // The wayside is far from peaceful areas, because an attack ends when the hero follows his target into one.
    static readonly Place wayside = new(MapIds.SaltRoad, 268, 96), lizards = new(MapIds.SaltRoad, 200, 148), salt = new(MapIds.SaltRoad, 150, 150);

    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static HeroControl Control => HeroControl.Instance;
    static MapTransferUtility Travel => MapTransferUtility.Instance;
    static bool IsOnMap(int map) => PlayerDatas.Instance.baseData.MapID == map && WindowCenter.Instance.IsOpen<MainInterfaceWin>()
        && !StageLoad.Instance.isLoading && Hero?.Body is not null;

    static bool IsOnTrip(HeroControlSource leader, int npc) => Control.ControlSource == leader && Travel.NpcID == npc;
    static bool IsOnWayToPlace =>
        Control.ControlSource == HeroControlSource.PlayerOrder && Travel.PlaceOfTrip is { } place && new Vector2(place.X, place.Z) == destination;
    static bool IsHunting => Control.ControlSource == HeroControlSource.AutoFight && Hero.aiHandler.HuntedNpcID == LizardId;
    static bool IsFree => Control.ControlSource == (Control.AreQuestsPaused ? HeroControlSource.Nobody : HeroControlSource.Quest);

    /// <summary>Activities of the hero: the step of his quest, where he begins, how, and whether he is doing it.</summary>
    static readonly Dictionary<string, (int Step, Place Start, Action<Game> Begin, Func<Game, bool> IsOn)> activities = new()
    {
        ["stands and has a quest"] = (TalkStep, wayside, static _ => Control.ResumeQuests(), static _ => IsOnTrip(HeroControlSource.Quest, OldYanId)),
        ["goes to a person for his quest"] = (TalkStep, wayside, FollowQuest, static _ => IsOnTrip(HeroControlSource.Quest, OldYanId)),
        ["goes to monsters for his quest"] = (FightStep, wayside, FollowQuest, static _ => IsOnTrip(HeroControlSource.Quest, LizardId) || IsHunting),
        ["gathers for his quest"] = (GatherStep, salt, static game =>
        {
            FollowQuest(game);
            Assert.True(game.Player.Sees(static () => PrepareHandler.Instance.isPreparing), "The hero doesn't gather");
        }, static _ => PrepareHandler.Instance.isPreparing),
        ["goes to a place by order"] = (TalkStep, wayside, GoToPlace, static _ => IsOnWayToPlace),
        ["goes to a person by order"] =
            (TalkStep, wayside, static _ => Travel.MoveToNPC(OldYanId, 0, false), static _ => IsOnTrip(HeroControlSource.PlayerOrder, OldYanId)),
        ["goes to monsters by order"] = (TalkStep, wayside, static _ => Travel.MoveToNPC(LizardId, 0, false),
            static _ => IsOnTrip(HeroControlSource.PlayerOrder, LizardId) || IsHunting),
        ["fights automatically"] = (TalkStep, lizards, static _ =>
        {
            Control.ResumeQuests();
            Hero.Behaviour.StartHandupAI(LizardId);
        }, static _ => IsHunting),
        ["attacks one monster"] = (TalkStep, wayside, static game =>
        {
            Control.ResumeQuests();
            game.Chosen = game.AddMonster(FoxId);
            game.WaitFor(() =>
            {
                Hero.Attack(game.Chosen);
                return Hero.aiHandler.currentType == E_HeroAIType.KillUntilDie;
            });
        }, static game => Hero.SelectTarget == game.Chosen && Control.ControlSource is HeroControlSource.PlayerOrder or HeroControlSource.Defence),
        ["walks up to a monster"] = (TalkStep, wayside, static game =>
        {
            game.Chosen = game.AddMonster(FoxId, distance: 24);
            for (int i = 0; i < 2; i++) Hero.Attack(game.Chosen);
        }, static _ => Hero.aiHandler.currentType == E_HeroAIType.KillUntilDie),
        ["is sent to another map on a slow line"] = (TalkStep, wayside, static game =>
        {
            game.Player.World.Faults.Delay = 0.5;
            Travel.MoveToMapPos(MapIds.RedTerraces, 230, 198, 255);
        }, static _ => Control.Order.Map == MapIds.RedTerraces),
        ["attacks a boss"] = (TalkStep, wayside, static game =>
        {
            game.Chosen = game.AddMonster(BossId);
            Hero.EnterArea((int)MapArea.E_Type.Boss);
            PlayerDatas.Instance.extersion.bossState = 1;
            Hero.Attack(game.Chosen);
            Hero.Attack(game.Chosen);
        }, static game => Hero.SelectTarget == game.Chosen),
        ["defends himself on his way by order"] = (TalkStep, wayside, static game =>
        {
            GoToPlace(game);
            game.Defend();
        }, static _ => IsOnWayToPlace),
        ["defends himself on his way for his quest"] = (TalkStep, wayside, static game =>
        {
            FollowQuest(game);
            game.Defend();
        }, static _ => IsOnTrip(HeroControlSource.Quest, OldYanId)),
    };

    static void FollowQuest(Game game) => TaskModel.Instance.ContinueQuest(Quest);
    static void GoToPlace(Game game) => Travel.MoveToLocalMapPosition(destination);

    static void StartGuide()
    {
        // Without its condition the guide doesn't lead the hero to his quest afterwards.
        GuideConfig.Get(Guide)!.Condition = 0;
        NewBieCenter.Instance.StartNewBieGuide(Guide);
    }

    static readonly (string Name, Action<Game> Play)[] interruptions =
    [
        ("a monster attacks", static game => game.AddAttacker(LizardId)),
        ("a daze", static game => game.Daze()),
        ("a dodge", static game => game.Player.Play.Key(Key.R)),
        ("a skill", static game => game.Player.Play.Key(Key.N1)),
        ("a step aside", static game => game.Player.Play.Hold(Key.S, 0.5)),
        ("a boss's entrance", static game =>
        {
            BossShowModel.Instance.Start(MapIds.SaltRoad, BossId);
            // The player presses a key, and clicks on the ground and on a person whom he can't see now.
            game.Player.Play.Wait(0.3).Key(Key.Space).Click(new Vector2(800, 400));
            ((ITakesClick)GAMgr.Instance.GetCloserNPC(Hero.Pos, OldYanId)!.Root!.Owner.Get<Evt_PlayerClick>()!).OnClick(new());
            game.WaitFor(static () => !BossShowModel.BossShowing);
        }),
        ("a guide", static game =>
        {
            StartGuide();
            // Longer than a hero may stand still on a trip.
            game.Player.Play.Wait(12);
            Assert.Equal(Guide, NewBieCenter.Instance.currentGuide);
            NewBieCenter.Instance.FinishNewBieGuide(Guide);
        }),
        // The time for the answer is already over, which means no.
        ("a team's question", static game => WindowCenter.Instance.Open<TeamPrepareWin>()),
        ("a window", static game =>
        {
            WindowCenter.Instance.Open<KnapSackWin>();
            game.Player.Play.Wait(1);
            WindowCenter.Instance.Close<KnapSackWin>();
        }),
        ("a reconnect", static game =>
        {
            NetworkFaults.Drop(game.Player.World);
            game.WaitFor(static () => Player.Net.netState != GameNetSystem.NetState.Connected);
            game.WaitFor(static () => Player.Net.netState == GameNetSystem.NetState.Connected && IsOnMap(MapIds.SaltRoad));
        }),
        ("another map", static game => game.Travel(new(MapIds.WhiteEar, 304, 60))),
        ("another map during a guide", static game =>
        {
            StartGuide();
            game.Travel(new(MapIds.WhiteEar, 304, 60));
        }),
        ("a revival on the spot", static game => game.DieAndRevive(PlayerDeadModel.ReviveForDiamonds)),
        ("a revival at the safe place", static game => game.DieAndRevive(PlayerDeadModel.ReviveAtSafePlace)),
        ("a scene of his own", static game =>
        {
            ClientDungeonStageUtility.GotoNormalClientDungeon(Scene, Scene, 0);
            game.WaitFor(static () => IsOnMap(Scene));
            game.Player.Play.Wait(1);
            Hero.Behaviour.StartHandupAI();
            game.WaitFor(static () => IsOnMap(MapIds.SaltRoad));
        }),
    ];

    /// <param name="marks">
    /// For each interruption "+" if the hero continues, or "-" if that is over. He then follows his quest, or stands if the player has sent him
    /// elsewhere.
    /// </param>
    [Theory]
    [InlineData("stands and has a quest", "+++++++++++++-+")]
    [InlineData("goes to a person for his quest", "++++-++++++++-+")]
    [InlineData("goes to monsters for his quest", "++++-++++++++-+")]
    [InlineData("gathers for his quest", "+++++++++++++-+")]
    [InlineData("goes to a place by order", "+++--+++++-----")]
    [InlineData("goes to a person by order", "+++--+++++++---")]
    [InlineData("goes to monsters by order", "+++--+++++++---")]
    [InlineData("fights automatically", "++++++++++--+--")]
    [InlineData("attacks one monster", "++++-++++------")]
    [InlineData("defends himself on his way by order", "+++--+++++-----")]
    [InlineData("defends himself on his way for his quest", "+++++++++++++-+")]
    public void The_hero_continues(string what, string marks) => Fresh.Run(() =>
    {
        var (step, start, begin, isOn) = activities[what];
        using var player = Begin(step);
        HangUpSetModel.Instance.SetBoolSetStr(HangUpSetModel.HangUpAutoBoolType.isAutoReborn, true);
        var game = new Game(player);
        List<string> wrong = [];
        foreach (var ((name, play), mark) in interruptions.Zip(marks))
        {
            game.Reset(step, start);
            begin(game);
            player.Play.Wait(1);
            play(game);
            player.Play.Wait(2);
            game.RemoveAttackers();
            if (!player.Sees(() => mark == '+' ? isOn(game) : IsFree || game.IsAttackedByChosen, 25))
                wrong.Add($"{name}: {Control.ControlSource}, NPC {Travel.NpcID}");
        }
        Assert.Empty(wrong);
    });

    // Weak monsters interrupt him again and again.
    [Fact]
    public void A_hero_who_is_hit_while_gathering_fights_back_at_once() => Fresh.Run(static () =>
    {
        using var player = Begin(GatherStep);
        var game = new Game(player);
        game.Reset(GatherStep, salt);
        activities["gathers for his quest"].Begin(game);
        game.AddAttacker(LizardId);
        Assert.True(player.Sees(static () => Control.ControlSource == HeroControlSource.Defence, 3));
        Assert.True(player.Sees(static () => PrepareHandler.Instance.isPreparing, 10), "he doesn't go on");
    });

    // The server ends the gathering only when the hero is some steps away.
    [Fact]
    public void A_hero_who_gathers_leaves_at_once_when_his_player_wants_it() => Fresh.Run(static () =>
    {
        using var player = Begin(GatherStep);
        var game = new Game(player);
        List<string> wrong = [];
        foreach (var (what, order) in new (string, Action)[]
        {
            ("goes to a place", () => GoToPlace(game)),
            ("goes to a person", static () => Travel.MoveToNPC(OldYanId, 0, false)),
            ("attacks", () => { for (int i = 0; i < 2; i++) Hero.Attack(game.Chosen!); }),
        })
        {
            game.Reset(GatherStep, salt);
            ((IOtherSelectable)GAMgr.Instance.GetCloserCollectNpc(Hero.Pos)!).OnClick();
            game.WaitFor(static () => Hero.IsIdle());
            game.Chosen = game.AddMonster(FoxId, distance: 24);
            player.Play.Key(Key.F);
            game.WaitFor(static () => PrepareHandler.Instance.isPreparing);
            Hero.Behaviour.StartHandupAI(LizardId);
            player.Play.Wait(0.3);
            var start = Hero.Pos;
            order();
            if (!player.Sees(() => Vector3.Distance(start, Hero.Pos) > 2, 1)) wrong.Add(what);
        }
        Assert.Empty(wrong);
    });

    /// <summary>With Auto off, the player clicks on an object and presses the key. Returns when the hero has begun to gather.</summary>
    static Game GatherByHand(Player player, bool isRiding)
    {
        Control.IsAutoOn = false;
        var game = new Game(player);
        game.Reset(GatherStep, salt);
        if (isRiding) DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(true);
        ((IOtherSelectable)GAMgr.Instance.GetCloserCollectNpc(Hero.Pos)!).OnClick();
        player.Play.Wait(2).Key(Key.F);
        game.WaitFor(static () => PrepareHandler.Instance.isPreparing);
        return game;
    }

    // The server can't report the end of the gathering. The hero went on with it, and the button for it stayed away.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hero_whose_connection_breaks_can_gather_again(bool isRiding) => Fresh.Run(() =>
    {
        using var player = Begin(GatherStep);
        var game = GatherByHand(player, isRiding);
        // An impatient second press must not shorten it.
        player.Play.Key(Key.F).Wait(1.3);
        Assert.Equal(Hindrance.Gathering, Control.Hindrance);
        player.World.Faults.RefusesConnections = true;
        NetworkFaults.Drop(player.World);
        player.Play.Wait(5);
        Assert.Equal((false, true), (PrepareHandler.Instance.isPreparing, Hero.IsIdle()));
        player.World.Faults.RefusesConnections = false;
        game.WaitFor(static () => Player.Net.netState == GameNetSystem.NetState.Connected && IsOnMap(MapIds.SaltRoad));
        bool hasGathered = false;
        PrepareHandler.Instance.OnPrepareEndSuccess += () => hasGathered = true;
        player.Play.Key(Key.F);
        Assert.True(player.Sees(() => hasGathered, 4));
        Assert.Equal((isRiding, isRiding), (Hero.MovingState == E_MovingState.Ride, IsRidingForOthers(player)));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_reconnect_the_hero_gathers_only_what_he_has_not_finished(bool isFinished) => Fresh.Run(() =>
    {
        using var player = Begin(GatherStep);
        var game = GatherByHand(player, isRiding: false);
        if (isFinished) game.WaitFor(static () => !PrepareHandler.Instance.isPreparing);
        interruptions.Single(static one => one.Name == "a reconnect").Play(game);
        Assert.Equal(!isFinished, player.Sees(static () => PrepareHandler.Instance.isPreparing, 4));
    });

    // The hero waited six seconds for an answer that objects never send. The Auto button shows only the usual pause.
    [Fact]
    public void After_the_hero_has_gone_to_an_object_and_gathered_it_he_pauses_as_usual() => Fresh.Run(static () =>
    {
        using var player = Begin(GatherStep);
        var game = new Game(player);
        game.Reset(GatherStep, salt);
        activities["gathers for his quest"].Begin(game);
        for (int i = 0; i < 2; i++)
        {
            game.WaitFor(static () => PrepareHandler.Instance.isPreparing);
            game.WaitFor(static () => !PrepareHandler.Instance.isPreparing && Control.Hindrance != Hindrance.Gathering);
            Assert.Equal(Hindrance.ShortPause, Control.Hindrance);
        }
    });

    // The server confirms the dismount late. The hero had already given up by then.
    [Fact]
    public void A_rider_gathers_on_a_slow_connection() => Fresh.Run(static () =>
    {
        using var player = Begin(TalkStep);
        Control.IsAutoOn = false;
        DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(true);
        Assert.True(player.Sees(static () => Hero.MovingState == E_MovingState.Ride));
        player.World.Faults.Delay = 1;
        var wanted = GAMgr.Instance.ReqClntNoFightNpc<GA_NpcClientCollect>(13111, E_ActorGroup.Collect);
        wanted.Pos = Hero.Pos + Vector3.UnitZ;
        bool hasGathered = false;
        ClientCollectUtility.OnCollectFinished += _ => hasGathered = true;
        ClientCollectUtility.HandleCallback((int)E_NpcType.Collect, 13111, wanted.ServerInstID);
        Assert.True(player.Sees(() => hasGathered, 4));
        player.Play.Wait(2);
        Assert.Equal((false, false), (Hero.MovingState == E_MovingState.Ride, IsRidingForOthers(player)));
    });

    static bool IsRidingForOthers(Player player) => player.World.Get<Mounts>().IsRiding(player.World.Heroes.Single());

    // The button appears from farther away than the hero can reach.
    [Fact]
    public void A_hero_who_fights_automatically_goes_to_the_object_that_his_player_wants() => Fresh.Run(static () =>
    {
        const int salt = 13111;
        using var player = Begin(TalkStep);
        var game = new Game(player);
        game.Reset(TalkStep, wayside);
        game.AddMonster(FoxId, distance: 12);
        Hero.Behaviour.StartHandupAI(FoxId);
        player.Play.Wait(0.3);
        var wanted = GAMgr.Instance.ReqClntNoFightNpc<GA_NpcClientCollect>(salt, E_ActorGroup.Collect);
        wanted.Pos = Hero.Pos + Vector3.UnitZ * 2.1f;
        ClientCollectUtility.HandleCallback((int)E_NpcType.Collect, salt, wanted.ServerInstID);
        Assert.True(player.Sees(static () => PrepareHandler.Instance.isPreparing, 4));
    });

    static Player Begin(int step)
    {
        var player = HeroControlTests.Begin(wayside.CellX, wayside.CellY, 95, hero =>
        {
            hero.MapID = wayside.Map;
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(QuestCatalog.Main.Where(static one => one < Quest));
            quests.Running[Quest] = new() { Step = step };
            ServerTables<NPCConfig>.Get(FoxId)!.DHP = int.MaxValue;
        });
        ClientDungeonStageUtility.Init();
        return player;
    }

    /// <summary>Orders of the player, and whether the hero follows them.</summary>
    static readonly Dictionary<string, (Action<Game> Give, Func<Game, bool> IsFollowed)> orders = new()
    {
        ["attack"] = (activities["attacks one monster"].Begin, activities["attacks one monster"].IsOn),
        ["person"] = (static _ => ((IOtherSelectable)GAMgr.Instance.GetCloserNPC(Hero.Pos, OldYanId)!).OnClick(),
            static _ => !HeroControl.IsAutoFighting(Hero)),
        ["object"] = (static _ => ((IOtherSelectable)GAMgr.Instance.GetCloserCollectNpc(Hero.Pos)!).OnClick(),
            static _ => !HeroControl.IsAutoFighting(Hero)),
        ["object on his way"] = (static game =>
        {
            static GActor Nearest() => GAMgr.Instance.GetCloserCollectNpc(Hero.Pos)!;
            game.WaitFor(static () => MathUtility.DistanceSqrtXZ(Nearest().Pos, Hero.Pos) < 4);
            ((IOtherSelectable)Nearest()).OnClick();
        }, static _ => Control.ControlSource == HeroControlSource.Nobody),
        ["flight"] = (static _ => Travel.MissionFlyTo(MapIds.SaltRoad, OldYanId, MapTransferType.MissionTransport),
            static _ => MathUtility.DistanceSqrtXZ(GAMgr.Instance.GetCloserNPC(Hero.Pos, OldYanId)!.Pos, Hero.Pos) < 9),
        ["quest on the way to another map"] = (static game =>
        {
            FollowQuest(game);
            game.WaitFor(static () => IsOnMap(MapIds.RedTerraces));
            game.Player.World.Faults.Delay = 0;
        }, static _ => !Control.AreQuestsPaused && Travel.PlaceOfTrip is null),
        ["link to a place"] = (
            static _ => HrefAnalysis.ExcuteHrefEvent($"<a>here|movepos=1 x={destination.X * 2} y={destination.Y * 2}</a>", 0, true),
            static _ => IsOnWayToPlace && Hero.aiHandler.currentType == E_HeroAIType.None),
        ["link to a player on another map"] = (static game =>
        {
            HrefAnalysis.ExcuteHrefEvent($"<a>to Ben|findplayer=1 mapid={MapIds.RedTerraces} x=230 y=198</a>", 0, true);
            game.WaitFor(static () => IsOnMap(MapIds.RedTerraces));
        }, static _ => IsOnMap(MapIds.RedTerraces) && Travel.PlaceOfTrip is not null),
        ["quest"] = (static game => LeaveBoss(game, FollowQuest), static _ => Control.ControlSource == HeroControlSource.Quest),
        ["story, from an item's tip"] = (static game => LeaveBoss(game, static _ => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.MainTask)),
            static _ => Control.ControlSource == HeroControlSource.Quest),
    };

    /// <summary>The hero would lose his share of the boss's reward, so the player is asked first.</summary>
    static void LeaveBoss(Game game, Action<Game> order)
    {
        order(game);
        game.WaitFor(static () => UITestDriver.CanClick("popConfirmBtn"));
        game.Player.Play.Click("popConfirmBtn");
    }

    // The hero can still be about to set out for the earlier order.
    [Fact]
    public void The_last_order_of_the_player_counts() => Fresh.Run(static () =>
    {
        using var player = Begin(GatherStep);
        var game = new Game(player);
        List<string> wrong = [];
        foreach (var (what, delay, order) in new[]
        {
            ("goes to a person for his quest", 0.1, "attack"),
            ("fights automatically", 1, "person"),
            ("fights automatically", 1, "object"),
            ("goes to a place by order", 0.1, "object on his way"),
            ("attacks one monster", 1, "link to a place"),
            ("goes to a person by order", 1, "link to a player on another map"),
            ("walks up to a monster", 0.3, "flight"),
            ("is sent to another map on a slow line", 0.1, "quest on the way to another map"),
            ("attacks a boss", 1, "quest"),
            ("attacks a boss", 1, "story, from an item's tip"),
        })
        {
            var (step, start, begin, _) = activities[what];
            game.Reset(step, start);
            begin(game);
            player.Play.Wait(delay);
            orders[order].Give(game);
            player.Play.Wait(4);
            if (!orders[order].IsFollowed(game)) wrong.Add($"{what}, then {order}: {Control.ControlSource}, NPC {Travel.NpcID}");
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    });

    sealed class Game(Player player)
    {
        public Player Player => player;
        /// <summary>The monster that the player has chosen.</summary>
        public GActorNpcFight? Chosen;
        /// <summary>True if the hero only defends himself against that monster, because it is still attacking him.</summary>
        public bool IsAttackedByChosen => Chosen is not null && Control.ControlSource == HeroControlSource.Defence;
        readonly List<uint> attackers = [];

        PracticeWorld.Hero HeroOnServer => player.World.Accounts.GetOrCreate("Ann").Hero!;
        Monsters Monsters => player.World.Get<Monsters>();

        public void WaitFor(Func<bool> so) => Assert.True(player.Sees(so, 120));

        /// <summary>Ends everything and brings the hero to a place, healthy.</summary>
        public void Reset(int step, Place start)
        {
            Control.PauseQuests();
            MapTransferUtility.Instance.GiveUp();
            Hero.StopAll();
            player.World.RunAndWait(() =>
            {
                if (Chosen is not null) Monsters.RemoveMonster(Chosen.ServerInstID);
                PracticeWorld.Features.Quests.GetQuests(HeroOnServer).Running[Quest] = new() { Step = step };
                player.World.Get<HeroHealth>().Heal(HeroOnServer, int.MaxValue);
                foreach (var money in new[] { Money.Diamonds, Money.BoundDiamonds }) player.World.Get<Wallet>().Add(HeroOnServer, money, 100);
            });
            Travel(start);
            Hero.LockTarget = Hero.SelectTarget = Chosen = null;
            player.Play.Wait(1);
        }

        public void Travel(Place to)
        {
            player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Login>().Travel(HeroOnServer, to));
            WaitFor(() => IsOnMap(to.Map));
        }

        /// <param name="distance">In server cells.</param>
        public GActorNpcFight AddMonster(int kind, bool attacks = false, int distance = 0)
        {
            uint id = 0;
            player.World.RunAndWait(() =>
            {
                var place = Place.Of(HeroOnServer);
                var monster = Monsters.SpawnFor(ServerTables<NPCConfig>.Get(kind)!, place with { X = place.X - distance }, null);
                id = monster.ID;
                if (attacks) Monsters.StartFight(monster, HeroOnServer, Clocks.ExactReal);
            });
            WaitFor(() => GAMgr.Instance.GetBySID(id) is not null);
            return (GActorNpcFight)GAMgr.Instance.GetBySID(id)!;
        }

        public void AddAttacker(int kind) => attackers.Add(AddMonster(kind, attacks: true).ServerInstID);

        public void RemoveAttackers()
        {
            player.World.RunAndWait(() => attackers.ForEach(Monsters.RemoveMonster));
            attackers.Clear();
        }

        public void Defend()
        {
            player.Play.Wait(1);
            // The hero walks on, and a monster that can't follow him gives up.
            do AddAttacker(FoxId); while (!player.Sees(static () => Control.FindAttacker(Hero) is not null, 5));
            Control.Defend(Hero);
        }

        public void Daze()
        {
            player.World.RunAndWait(() => player.World.Get<Statuses>()
                .Add(HeroOnServer.ID, GameObjType.gotPlayer, HeroOnServer.MapID, Statuses.StunnedBuff, 2));
            player.Play.Wait(0.2);
            var start = Hero.Pos;
            player.Play.Wait(1.5);
            // A hit can still push him a little.
            Assert.True(Vector3.Distance(start, Hero.Pos) < 1, $"The dazed hero walks from {start} to {Hero.Pos}");
        }

        public void DieAndRevive(byte how)
        {
            player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(HeroOnServer, int.MaxValue));
            WaitFor(static () => Hero.ActorInfo.serverDie);
            PlayerDeadModel.Instance.SendRebornQuest(how);
            WaitFor(static () => !Hero.ActorInfo.serverDie);
        }
    }
}
