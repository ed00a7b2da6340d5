using Mode = E_AttackMode;

namespace Client.Tests.World;

/// <summary>Players other than the hero, and NPCs that look like players.</summary>
public class PlayerKindTests
{
    const uint HelperId = 60;

    [Fact]
    public void The_attack_mode_decides_who_can_be_attacked() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var ben = TestClient.ShowBen();
        string Against(uint team, int faction, uint family)
        {
            (hero.ActorInfo.teamID, hero.ActorInfo.faction, hero.ActorInfo.familyID) = (1, 2, 3);
            (ben.ActorInfo.teamID, ben.ActorInfo.faction, ben.ActorInfo.familyID) = (team, faction, family);
            return string.Concat(Enum.GetValues<Mode>().Select(mode =>
            {
                TestClient.Data.baseData.AttackMode = (byte)mode;
                return ben.CanAtked() ? 'x' : '-';
            }));
        }

        // The modes in order: peace, all, country, group, team, family, good, contest.
        Assert.Equal("-x-xxxxx", Against(0, 0, 0));
        Assert.Equal("-x-xx-x-", Against(1, 0, 0));
        Assert.Equal("-x-xx-xx", Against(9, 2, 0));
        Assert.Equal("-x-xx-xx", Against(9, 9, 3));
        TestClient.Data.maliciousAtkPlayer.Add(TestClient.Ben);
        Assert.Equal("xxxxxxxx", Against(1, 2, 3));
        ben.ActorInfo.serverDie = true;
        Assert.Equal("--------", Against(0, 0, 0));
    });

    [Fact]
    public void Clothes_use_the_material_of_their_table_row() => Fresh.Run(static () =>
    {
        const int mage = 2;
        TestClient.Begin();
        ModelResConfig.Get(JobSetupConfig.Get(mage)!.BaseEquip[0])!.Material_Fight_Normal = "Silk";
        MaterialLoader.Release(new Material("Solid") { Name = "Silk" });
        Assert.Equal("Silk", TestClient.ShowBen().ClothedModel!.FindBelow<ModelRenderer>(true)!.SharedMaterial!.Name);
    });

    // Commands of the server run one after another. A new position cancels those that have not started.
    [Fact]
    public void Commands_for_other_players_run_one_after_another() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var ben = TestClient.ShowBen();
        void Cast(ushort skill) =>
            TestClient.Receive(new H0614_tagUseSkillPos { ObjID = TestClient.Ben, ObjType = 1, SkillID = skill, PosX = 9, PosY = 9 });
        int Of(int skill) => GAStaticDefine.GetSkillState(SkillConfig.Get(skill)!.Skillactmark);
        int[] Played()
        {
            var seen = new List<int>();
            for (int i = 0; i < 6; i++)
            {
                TestClient.RunFor(TestClient.Play.FrameLength);
                if (ben.Animator!.Current.Hash is var now && now != seen.LastOrDefault()) seen.Add(now);
            }
            return [.. seen];
        }

        int before = Played()[^1];
        Cast(21000);
        Cast(21100);
        // The skill is active at once, although its animation waits.
        Assert.Equal(21100, ben.SkillMgr.CurCastSkill!.id);
        Assert.Equal([before, Of(21000), Of(21100)], Played());
        Cast(21000);
        Cast(21200);
        ben.ClearAllCMD();
        Assert.Equal([Of(21100)], Played());
    });

    /// <summary>Four allies would otherwise drown out the hero's own attacks and the music.</summary>
    [Fact]
    public void Skills_of_other_players_can_be_heard_but_not_their_normal_attacks() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var ben = TestClient.ShowBen();
        int CountSounds(ushort skill)
        {
            TestClient.Receive(new H0614_tagUseSkillPos { ObjID = TestClient.Ben, ObjType = 1, SkillID = skill, PosX = 9, PosY = 9 });
            TestClient.RunFor(0.6f);
            return ben.Root!.Owner.FindBelow<AudioSource3D>()?.audioSource.Sounds ?? 0;
        }

        Assert.Equal((0, 1), (CountSounds(21000), CountSounds(22000)));
    });

    // A helper without data about his player has no body yet. One without a job looks like a warrior.
    [Fact]
    public void Helpers_look_like_the_players_they_represent() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var row = NPCConfig.Get(TestClient.GreyWolf)!;
        row.NPCType = 20;
        var helper = (GA_NpcFightZZPlayer)TestClient.Show(HelperId)!;
        Assert.Null(helper.Body);
        TestClient.Receive(new HB206_tagMCHelpBattleCallResult { ObjID = HelperId, PlayerID = 37, Job = 2 });
        Assert.Equal((true, (byte)2, row.charName), (helper.Body is not null, helper.ActorInfo.Job, helper.ActorInfo.PlayerName));

        row.NPCType = 21;
        var robot = (GA_NpcFightSgzcZZ)TestClient.Show(HelperId + 1)!;
        Assert.Equal((true, (byte)1, GameObjType.gotNPC), (robot.Body is not null, robot.ActorInfo.Job, robot.ActorType));
    });

    // A duel has one result, whoever dies. Both begin the next round with full health.
    [Fact]
    public void A_duel_played_by_the_client_has_one_result() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var results = new List<bool>();
        GA_PVPClientPlayer.OnPVPResult += results.Add;
        var foe = GAMgr.Instance.ReqClntPlayer<GA_PVPClientPlayer>(new() { job = 1, name = "Ox", hp = 500, maxHp = 500 }, E_ActorGroup.Player);
        TestClient.RunFor(0.1);
        Assert.Empty(results);
        foe.ActorInfo.SyncServerHp = 0;
        foe.ActorInfo.ReduceHp(500);
        TestClient.RunFor(0.2);
        Assert.Equal([true], results);
        GA_PVPClientPlayer.Reset();
        Assert.Equal((500ul, false), (foe.ActorInfo.RealHp, foe.ActorInfo.serverDie));
        Assert.False(hero.ActorInfo.serverDie);
    });

    [Fact]
    public void A_shield_protects_the_hero_from_a_duel_opponent() => Fresh.Run(static () =>
    {
        const ushort ironBark = 12200;
        const int blow = 11000;
        var hero = TestClient.Begin();
        GeneralDefine.Init();
        (PlayerDatas.Instance.extersion.MINATK, PlayerDatas.Instance.extersion.MAXATK, PlayerDatas.Instance.extersion.HIT) = (1000, 1000, 1000);
        hero.ActorInfo.Hp = 100_000;
        var foe = GAMgr.Instance.ReqClntPlayer<GA_PVPClientPlayer>(new() { job = 1, name = "Ox", hp = 500, maxHp = 500 }, E_ActorGroup.Player);
        uint Hit()
        {
            // Otherwise one hit in a hundred misses.
            Chance.Seed(1);
            var skill = foe.SkillMgr.Get(blow)!;
            foe.Hurt(hero, skill, skill.skillInfo.config!);
            return (uint)skill.hurtClientList[^1].HurtHP;
        }
        uint before = Hit();
        TestClient.Receive(new H0605_tagObjAddBuff { ObjID = TestClient.Ann, ObjType = 1, SkillID = ironBark, BuffType = 1, LastTime = 5000 });
        Assert.Equal((900u, 720u), (before, Hit()));
    });

    // Otherwise the hero couldn't leave the marked area in time.
    [Fact]
    public void A_long_frame_does_not_shorten_the_warning_of_a_duel_opponent() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        WalkMap.Open(new(0, 0, 100, 100));
        var foe = GAMgr.Instance.ReqClntPlayer<GA_PVPClientPlayer>(new() { job = 2, name = "Ox", hp = 500, maxHp = 500 }, E_ActorGroup.Player);
        foe.Pos = hero.Pos = new(50, 0, 50);
        foe.StartRound(DuellistConfig.GetValues().First(static row => row.Trait == "Charges 1600"), 1, hero.Pos, []);
        DungeonModel.Instance.dungeonFightStage = DungeonFightStage.Normal;
        GA_PVPClientPlayer.AutoAI(true);
        bool IsCharging() => foe.NextAction == GAStaticDefine.Act_Show;
        for (int i = 0; i < 100 && !IsCharging(); i++) TestClient.RunFor(0.05);
        TestClient.Play.FrameLength = 1;
        for (int i = 0; i < 3; i++) { TestClient.RunFor(1); Assert.True(IsCharging()); }
    });
}
