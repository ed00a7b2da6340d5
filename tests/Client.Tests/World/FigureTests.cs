namespace Client.Tests.World;

/// <summary>The bodies of figures: their equipment and mounts, how hits move them, and how targets are chosen.</summary>
public class FigureTests
{
    static GAMgr Actors => GAMgr.Instance;

    [Fact]
    public void Hits_push_back_or_pull_closer() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        hero.Pos = new(0, 0, 0);
        var wolf = (GA_NpcFightNorm)TestClient.Show(TestClient.Wolf)!;
        // After a month, pushes are still smooth.
        TestClient.SetGameTime(days: 30);
        float GetPushDistance(int how, float weight, HurtAttackType kind, float from = 2)
        {
            (wolf.Pos, wolf.NpcConfig!.weight) = (new(0, 0, from), weight);
            wolf.StartBeatBack(TestClient.Ann, how, Vector3.UnitZ, kind, 0);
            float highest = 0, longestStep = 0;
            for (int i = 0; i < 60 && wolf.BeBeating; i++)
            {
                float before = wolf.Pos.Z;
                TestClient.RunFor(0.02);
                (highest, longestStep) = (MathF.Max(highest, wolf.Pos.Y), MathF.Max(longestStep, MathF.Abs(wolf.Pos.Z - before)));
            }
            Assert.False(wolf.BeBeating);
            Assert.InRange(longestStep, 0, 1.0f);
            Assert.True(wolf.needSyncGroundHeight);
            Assert.InRange(highest, 0, 1);
            return MathF.Round(wolf.Pos.Z - from, 1);
        }

        Assert.Equal(2.5f, GetPushDistance(2, 1, HurtAttackType.Normal));
        // Heavy monsters fly half as far, and none farther than its data allow.
        Assert.InRange(GetPushDistance(2, 2, HurtAttackType.Normal), 1.2f, 1.5f);
        Assert.Equal(2.5f, GetPushDistance(2, 1, HurtAttackType.LuckyHit));
        // A pulled monster stops in front of the attacker.
        Assert.Equal(-4, GetPushDistance(4, 1, HurtAttackType.Normal, 5));
        wolf.StartBeatBack(999, 2, Vector3.UnitZ, HurtAttackType.Normal, 0);
        TestClient.RunFor(0.1);
        Assert.False(wolf.BeBeating);
    });

    // The last hit turns a monster towards its killer and throws it away from him.
    [Fact]
    public void A_killed_monster_flies_away_from_its_killer() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var wolf = (GA_NpcFightNorm)TestClient.Show(TestClient.Wolf)!;
        (hero.Pos, wolf.Pos, wolf.Forward) = (default, new(2, 0, 0), Vector3.UnitZ);
        (wolf.NpcConfig!.CanDeadFly, wolf.KillerPos, wolf.ActorInfo.serverDie) = (1, hero.Pos, true);
        wolf.Die(TestClient.Ann, 1, 1);
        TestClient.RunFor(0.3);
        Assert.InRange(Vector3.Distance(-Vector3.UnitX, wolf.Forward), 0, 0.01f);
        Assert.True(wolf.Pos.X > 2.2f, $"{wolf.Pos}");
    });

    [Fact]
    public void Monsters_controlled_by_the_client_attack_by_themselves() => Fresh.Run(static () =>
    {
        const int bite = 10016;
        var hero = TestClient.Begin();
        hero.Pos = default;
        var wolf = Actors.ReqClntFightNpc<GA_NpcClientFightNorm>(TestClient.GreyWolf, E_ActorGroup.Enemy);
        wolf.Pos = new(0, 0, 2);
        wolf.CastSkill(bite);
        Assert.Equal(-Vector3.UnitZ, wolf.Forward);
        Assert.Equal(TestClient.Ann, Assert.Single(wolf.SkillMgr.Get(bite)!.hurtClientList).ObjID);
        ulong before = hero.ActorInfo.RealHp;
        TestClient.RunFor(1.5);
        Assert.True(wolf.SkillMgr.Get(bite)!.SkillCompelete && hero.ActorInfo.RealHp <= before);
    });

    [Fact]
    public void In_a_dungeon_bosses_are_attacked_first() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        TestClient.Data.baseData.MapID = MapIds.SoulsDungeon;
        hero.Pos = default;
        hero.destForward = Vector3.UnitZ;
        var row = NPCConfig.Get(TestClient.GreyWolf)!;
        var near = TestClient.Show(TestClient.Wolf)!;
        row.IsBoss = 2;
        var boss = TestClient.Show(TestClient.Wolf + 1)!;
        (near.Pos, boss.Pos) = (new(0, 0, 2), new(0, 0, -5));
        GActor? Find(float far = 10, float angle = 360, int kind = -1) => Actors.FindAtkTarget(default, far, angle, kind);

        Assert.Equal((boss, near, near, null), (Find(), Find(4), Find(angle: 90), Find(kind: 5)));
        boss.ActorInfo.serverDie = true;
        Assert.Equal((near, near), (Find(), Actors.GetCloserNPC(boss.Pos, TestClient.GreyWolf)));
        // Another player is a target only if the hero's attack mode allows it, and never in a safe area.
        var ben = TestClient.ShowBen();
        ben.Pos = new(0, 0, 3);
        Assert.Equal(near, Find());
        TestClient.Data.baseData.AttackMode = (byte)E_AttackMode.All;
        Assert.Equal(ben, Find());
        hero.EnterArea((int)MapArea.E_Type.Safe);
        Assert.Null(Find());
    });

    // Ids are used again after a map change. An old id must not lead to another figure.
    [Fact]
    public void Figures_can_be_added_and_removed_during_an_update() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var wolf = TestClient.Show(TestClient.Wolf)!;
        Assert.Equal((0u, 2u), (hero.ClientInstID, wolf.ClientInstID));
        Actors.Release(wolf);
        Actors.UnInit();
        Assert.Equal((0u, hero), (Actors.GetCIDBySID(TestClient.Wolf), Actors.GetBySID(TestClient.Ann)));
        var other = TestClient.Show(TestClient.Wolf + 5)!;
        Assert.Equal((wolf, 2u, null), (other, other.ClientInstID, Actors.GetBySID(TestClient.Wolf)));

        var third = (GA_NpcFightNorm)TestClient.Show(TestClient.Wolf + 6)!;
        var made = Actors.ReqClntFightNpc<GA_NpcClientFightNorm>(TestClient.GreyWolf, E_ActorGroup.Enemy);
        Assert.Equal((900001u, E_ActorClassType.NpcClientFightNorm), (made.ServerInstID, made.ClassType));
        // Two figures remove each other during the same update. The first to be updated stays, and the others are still updated.
        var seen = new H0406_tagNPCAppear { NPCID = TestClient.GreyWolf, Speed = 250 };
        Rival Enter(uint sid) => Actors.RequestNPCFight<Rival>(sid, seen.NPCID, E_ActorGroup.Enemy, seen);
        var (rival, two) = (Enter(501), Enter(502));
        (rival.Other, two.Other) = (two, rival);
        Actors.DoUpdate();
        Assert.Equal((0, 1), (rival.Updates, two.Updates));
        Assert.Equal([hero, other, third, made, two], Actors.GetAll());
    });

    sealed class Rival : GA_NpcFightNorm
    {
        public Rival? Other;
        public int Updates;

        protected override void OnUpdate()
        {
            Updates++;
            Actors.Release(Other!);
        }
    }

    [Fact]
    public void Equipment_is_attached_to_the_right_bones() => Fresh.Run(static () =>
    {
        const uint blade = 11101, shield = 11102, coat = 11104, staff = 12101, wings = 1821;
        TestClient.Begin();
        var ben = TestClient.ShowBen();
        string Parent(TreeObject? piece) => piece?.At.Parent?.Owner.Name ?? "-";
        Assert.Equal((0u, 0u, 0u, "Bip001 Prop1"), (ben.ClothesItemID, ben.WeaponItemID, ben.SecondaryID, Parent(ben.MP_Weapon?.Owner)));
        void Wear(uint item) => TestClient.Receive(new H0413_tagPlayerChangeEquip { PlayerID = TestClient.Ben, EquipID = item });
        void TakeOff(uint item) => TestClient.Receive(new H0415_tagPlayerUnEquipItem { PlayerID = TestClient.Ben, EquipID = item });

        Wear(staff);
        Wear(wings);
        Assert.Equal((staff, wings, E_MovingState.Fly, GAStaticDefine.Act_AirIdle),
            (ben.WeaponItemID, ben.WingItemID, ben.MovingState, ben.NextAction));
        // With a new body he still has his weapons and his name.
        Wear(coat);
        Assert.Equal((coat, "Bip001 Prop1", ben.ClothedModel), (ben.ClothesItemID, Parent(ben.MP_Weapon?.Owner), ben.Body));
        TakeOff(staff);
        TakeOff(wings);
        Assert.Equal((0u, 0u, E_MovingState.Normal), (ben.WeaponItemID, ben.WingItemID, ben.MovingState));

        // Fashion hides the equipment of the same slot.
        ItemConfig.Get((int)blade)!.EquipPlace = 20;
        Wear(staff);
        Wear(blade);
        Assert.Equal(blade, ben.WeaponItemID);
        TakeOff(staff);
        Wear(staff);
        Assert.Equal(blade, ben.WeaponItemID);
        TakeOff(blade);
        Assert.Equal(staff, ben.WeaponItemID);
        Wear(shield);
        ben.ShowOrHideWeapon(false);
        Assert.True(ben.MP_Weapon!.LocalPosition.Length() > 1000);
        ben.IdleImmediate();
        Assert.Equal(default, ben.MP_Weapon.LocalPosition);
    });

    [Fact]
    public void Riders_sit_on_and_move_with_their_mounts() => Fresh.Run(static () =>
    {
        const uint horse = 3521, frog = 3522, coat = 11104;
        TestClient.Begin();
        var ben = TestClient.ShowBen();
        ben.ActorInfo.horseItemID = horse;
        void Ride(byte up) => TestClient.Receive(new H0428_tagPlayerRideHorse { PlayerID = TestClient.Ben, Ride = up });
        Ride(1);
        TestClient.RunFor(0.2);
        Assert.Equal((E_MovingState.Ride, 1u, "Bip001", true), (ben.MovingState, ben.HorseID, ben.Body!.At.Parent!.Owner.Name, ben.IsIdle()));
        // On a broad back he sits cross-legged.
        ben.SwitchHorse(frog);
        TestClient.RunFor(0.2);
        Assert.Equal(GAStaticDefine.HorseIdles[1].State, ben.Animator!.Current.Hash);
        // The rider stays seated when he changes his clothes.
        TestClient.Receive(new H0413_tagPlayerChangeEquip { PlayerID = TestClient.Ben, EquipID = coat });
        TestClient.Play.Run();
        Assert.Equal((coat, GAStaticDefine.HorseIdles[1].State), (ben.ClothesItemID, ben.Animator!.Current.Hash));
        ben.SwitchHorse(horse);
        ben.Run();
        TestClient.RunFor(0.2);
        Assert.Equal((GAStaticDefine.Act_HorseRun, true, false), (ben.NextAction, ben.IsRun(), ben.CanHurted()));
        // The body stays on the mount when it is hidden and shown again, when the equipment changes, and when the rider dies.
        ben.ShowOrHideModel(false);
        Assert.True(ben.Body.At.Position.X > 9000);
        ben.ShowOrHideModel(true);
        Assert.InRange(Vector3.Distance(ben.Body.At.Position, ben.Pos), 0, 3);
        ben.Die();
        Assert.Equal((E_MovingState.Normal, 0u, ben.Root, GAStaticDefine.Act_Dead),
            (ben.MovingState, ben.HorseID, ben.Body.At.Parent, ben.NextAction));
    });

    // Players who fight with the hero are shown first, then his team, then the nearest ones.
    [Fact]
    public void The_number_of_shown_players_follows_the_setting() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        hero.Pos = default;
        hero.ActorInfo.teamID = 5;
        var crowd = new List<GA_Player>();
        for (uint i = 0; i < 6; i++)
        {
            TestClient.Receive(new H0434_tagAreaPlayerAppearEx { PlayerID = 50 + i, PlayerName = "P" + i, IsAlive = 1, Job = 1, LV = 5, HP = 8,
                MaxHP = 8, Speed = 500, TeamID = i == 5 ? 5u : 0, EquipShowSwitch = 10040 });
            crowd.Add((GA_Player)Actors.GetBySID(50 + i)!);
            crowd[^1].Pos = new(i + 1, 0, 0);
        }
        Actors.otherPlayerAtkHeroDict[54] = Clocks.Real;
        string GetVisiblePlayers(int most)
        {
            SystemSetting.SetPlayerSyncCount(most);
            Actors.OnPlayerSyncCountChange();
            return string.Concat(crowd.Select(static one => one.ShowOrHide ? '1' : '0'));
        }

        Assert.Equal(("000000", "000010", "000011", "110011", "111111"),
            (GetVisiblePlayers(0), GetVisiblePlayers(1), GetVisiblePlayers(2), GetVisiblePlayers(4), GetVisiblePlayers(20)));
        // Players who are shown again also have their aura again.
        int aura = ItemPlusMasterConfig.TryGetMasterInfo(4, 10)!.effect;
        Assert.Equal(6, TreeRoots.FindComponents<SFXController>().Count(one => one.Owner.IsActiveInTree && one.config?.id == aura));

        // One of them runs through a gate, which hides him.
        GetVisiblePlayers(0);
        MapTransfer.Create(new() { OriginalPosX = 40, TransportDiameter = 2 });
        foreach (int x in (int[])[20, 10])
        {
            crowd[0].Pos = new(x, 0, 0);
            TestClient.RunFor(0.1);
            Assert.False(crowd[0].ShowOrHide);
        }
        // When he leaves the gate, another one who still stands in it stays hidden. His guard disappears and appears with him.
        var errors = new List<string>();
        LogBook.AddListener((message, _, kind) => { if (kind == LogKind.Exception) errors.Add(message); });
        GetVisiblePlayers(20);
        crowd[0].SwitchGuard(1801);
        crowd[0].Pos = crowd[1].Pos = new(20, 0, 0);
        TestClient.RunFor(0.1);
        crowd[0].Pos = new(10, 0, 0);
        TestClient.RunFor(0.1);
        Assert.Equal((true, false), (crowd[0].ShowOrHide, crowd[1].ShowOrHide));
        // The player in the gate also stays hidden when the shown players are chosen again, for example because another one appears.
        Actors.OnPlayerSyncCountChange();
        Assert.False(crowd[1].ShowOrHide);
        Assert.Empty(errors);
        int seen = 0;
        GA_Hero.OnStopBeAttacked += _ => seen++;
        TestClient.RunFor(2.3);
        Assert.Equal((1, 0), (seen, Actors.otherPlayerAtkHeroDict.Count));
    });
}
