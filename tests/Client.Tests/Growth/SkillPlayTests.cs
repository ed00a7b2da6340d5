using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Growth;

/// <summary>A player upgrades and uses skills.</summary>
public class SkillRaisingTests
{
    const int FirstSkill = 12000, SkillPageGood = 8901, BossId = 10102;

    static TreasureSkillModel SkillModel => TreasureSkillModel.Instance;
    static int LevelOf(int skill) => SkillModel.TryGetSkill(skill, out var own) ? own.level : 0;
    static bool IsOpen(string window) => WindowCenter.Instance.IsOpen(window);
    static bool ShowsRedpoint(int id) => RedpointCenter.Instance.GetRedpointState(id) != RedPointState.None;

    /// <summary>A sword fighter whose first skill is not upgraded yet, by default beside a boss.</summary>
    static Player Begin(ushort level = 14, ushort map = 10010, ushort x = 160, ushort y = 36)
    {
        var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            PracticeWorld.Hero hero = new() { ID = 7, Name = "Ann", Job = 1, Level = level, MapID = map, X = x, Y = y };
            player.World.Accounts.GetOrCreate("Ann").Hero = hero;
            Skills.GetLevels(hero)[FirstSkill] = 1;
        });
        Enter(player);
        return player;
    }

    static void Enter(Player player)
    {
        player.LogIn();
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(static () => !StageLoad.Instance.isLoading && IsOpen("MainInterfaceWin")));
    }

    // The form's status replaces the one of the skill if both have the same id.
    [Fact]
    public void No_expert_form_weakens_the_status_of_its_skill()
    {
        foreach (var row in ServerTables<TreasureSkillConfig>.All)
            foreach (var skill in ServerTables<SkillConfig>.All.Where(one => one.SkillTypeID == row.limitSkillId))
                if (SkillStatus.Get(skill) is { } own && SkillStatus.Get(ServerTables<SkillConfig>.Get(row.id)) is { } added && added.Id == own.Id)
                    Assert.True(added.Milliseconds > own.Milliseconds && added.DamageShare >= own.DamageShare, $"{row.id} on {skill.SkillID}");
    }

    static void Press(Player player, string button)
    {
        Assert.True(player.Sees(() => UITestDriver.Find(button) is not null, 5), $"no {button}");
        // A press where a button of another window has just vanished hits nothing.
        player.Play.Wait(0.8).Click(button);
    }

    /// <summary>Health that the boss loses when the hero uses his first skill. Only the skill's level makes a difference.</summary>
    static uint MeasureHit(Player player)
    {
        uint damage = 0;
        int skill = SkillHelper.Instance.GetSkillID(FirstSkill);
        uint boss = GAMgr.Instance.GetAll().OfType<GActorNpcFight>().First(static one => one.NpcConfig?.NPCID == BossId).ServerInstID;
        player.World.RunAndWait(() =>
        {
            var (hero, beast) = (player.World.Heroes.First(), player.World.Get<Monsters>().Find(boss)!);
            player.World.Get<HeroHealth>().Revive(hero);
            (hero.X, hero.Y) = (beast.Position.CellX, beast.Position.CellY);
            beast.Health = (uint)beast.Config.DHP;
            Chance.Seed(1);
            player.World.Handle(hero, new CB405_tagCMSuperAtk { SkillID = (ushort)skill, TagPosX = hero.X, TagPosY = hero.Y, HurtList = [new() { ObjID = boss }] });
            damage = (uint)beast.Config.DHP - beast.Health;
        });
        Assert.True(damage > 0, "the hero did not hit");
        return damage;
    }

    [Fact]
    public void A_guide_shows_how_to_upgrade_a_skill() => Fresh.Run(static () =>
    {
        const int guide = 61;
        using var player = Begin(13);
        var guides = NewBieCenter.Instance;
        // The program does the same at its start. Otherwise a guide that has to wait never comes.
        guides.Init();
        guides.CompleteAllGuides();
        guides.ResetGuide(guide);
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.First(), (uint)PlayerLVConfig.Get(13)!.EXP2));
        Assert.True(player.Sees(() => guides.currentGuide == guide, 30), "no guide came");
        foreach (var button in new[] { "SkillBtn", "m_LevelUp", "m_LevelUp" })
        {
            int step = guides.guideStep;
            Assert.True(player.Sees(static () => UITestDriver.Find("m_ClickHintRoot") is not null, 10));
            Press(player, button);
            Assert.True(player.Sees(() => guides.guideStep != step, 5), $"{button} led nowhere");
        }
        Assert.True(player.Sees(static () => LevelOf(FirstSkill) == 2, 5));
        Assert.False(guides.inGuiding);
        player.Play.Wait(6);
        Assert.True(IsOpen("TreasureSkillLevelUpWin"), "the window has closed while the player looks at it");
    });

    /// <summary>Otherwise the skill would look as if it still rested, until its next use.</summary>
    [Fact]
    public void A_cooldown_that_ends_early_leaves_no_shade() => Fresh.Run(static () =>
    {
        using var player = Begin(map: 10020, x: 180, y: 44);
        static bool IsShaded() => TreeRoots.FindComponents<Picture>().Exists(static one => one.Name == "m_CoolDownMask");
        static void SetCooldown(float seconds) =>
            MainWinSkillController.Instance.UpdateSkillExclusiveCountDown(SkillHelper.Instance.GetSkillID(FirstSkill), seconds, 8);
        SetCooldown(8);
        Assert.True(player.Sees(IsShaded, 1));
        SetCooldown(0);
        Assert.True(player.Sees(static () => !IsShaded(), 1));
    });

    /// <summary>
    /// With the water form a skill slows its targets. With the other form three marks raise the damage of a jump attack, which uses them up.
    /// </summary>
    [Fact]
    public void Skill_forms_change_what_a_skill_does() => Fresh.Run(static () =>
    {
        const int whirl = 12100, waterspout = 89115, leap = 12300, garden = 89130, slowed = 10901, kiln = 10402;
        using var player = Begin(60, 10040, 108, 137);
        // Otherwise the hero would use other skills at the same time.
        HeroControl.Instance.IsAutoOn = false;
        Player.Net.SendInfo(new CB206_tagCMAddPoint { PointAttrIDList = [202, 203], PointValueList = [5, 5] });
        foreach (int form in new[] { waterspout, garden })
            for (byte what = 0; what < 2; what++)
                Player.Net.SendInfo(new CA516_tagCMSelectSkillElement { SkillTypeID = (uint)form, DoType = what });
        Assert.True(player.Sees(static () => SkillModel.TryGetExpertSkill(whirl, out _) && SkillModel.TryGetExpertSkill(leap, out _), 5));
        int whirlEffect = JobSetupConfig.GetExpertSkillChangeEffect(SkillHelper.Instance.GetSkillID(whirl));
        Assert.Equal("waterspout", EffectConfig.Get(whirlEffect)?.fxName);
        var beast = GAMgr.Instance.GetAll().OfType<GActorNpcFight>().First(static one => one.NpcConfig?.NPCID == kiln);
        int Marks() => PlayerDatas.Instance.baseData.yinjiCount;
        void Use(int kind)
        {
            player.Sees(static () => false, 0.6);
            ushort skill = (ushort)SkillHelper.Instance.GetSkillID(kind);
            Player.Net.SendInfo(new CB405_tagCMSuperAtk { SkillID = skill, HurtList = [new() { ObjID = beast.ServerInstID }] });
        }
        // The server refuses a skill while the boss holds the hero. The next skill is tried then.
        bool slows = false;
        foreach (int kind in new[] { whirl, FirstSkill, 12400, 12500, 12700, 12800, whirl, FirstSkill })
        {
            if (Marks() == 3) break;
            int marks = Marks();
            Use(kind);
            player.Sees(() => Marks() > marks, 1.5);
            slows |= StatusMgr.Instance.IsExist(beast.ServerInstID, slowed);
        }
        Assert.Equal((true, 3, true), (slows, Marks(), YinJiModel.Instance.IsSkillYinjiEnough(leap)));
        Use(leap);
        // One hit in a hundred misses.
        Assert.True(player.Sees(static () => WindowCenter.Instance.uiRoot.Owner.FindAllBelow<PopUpNum>()
            .Any(static number => number.m_Pattern is PopUpNum.Pattern.PlayerYinji or PopUpNum.Pattern.PlayerMiss), 5));
        Assert.True(player.Sees(() => Marks() == 0, 5));
    });

    [Fact]
    public void An_upgraded_skill_deals_more_damage() => Fresh.Run(static () =>
    {
        using var player = Begin();
        // Otherwise he uses the skill by himself, and it isn't ready.
        HeroControl.Instance.IsAutoOn = false;
        Assert.Equal(1, LevelOf(FirstSkill));
        uint before = MeasureHit(player);
        ulong copper = UIHelper.GetMoneyCnt(3);
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            var beast = PracticeWorld.ServerTables<NPCConfig>.Get(BossId)!;
            for (int i = 0; i < 15; i++) player.World.Get<Loot>().DropLoot(hero, beast, PracticeWorld.Place.Of(hero));
        });
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(3) > copper));
        // The hero picks up the other drops first.
        player.Sees(static () => false, 6);
        ulong earned = UIHelper.GetMoneyCnt(3);
        Player.Net.SendInfo(new C0803_tagCBuyItemList { BuyItemIndex = SkillPageGood, BuyCount = 5 });
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(3) == earned - 5 * 40 && ShowsRedpoint(103) && ShowsRedpoint(10301)),
            "nothing says that he can raise a skill");

        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), 89001, 30));
        WindowCenter.Instance.Open("SkillWin", false, 1);
        Assert.True(player.Sees(static () => IsOpen("SkillAccordWin"), 5));
        // A page closes at once, but its parent window only at the end of the frame. Opened again in between, the window must not stay empty.
        WindowCenter.Instance.Close("SkillAccordWin");
        WindowCenter.Instance.Close("SkillWin");
        WindowCenter.Instance.Open("SkillWin", false, 1);
        Press(player, "m_LevelUp");
        Assert.True(player.Sees(static () => IsOpen("TreasureSkillLevelUpWin"), 5));
        int pages = PackModel.Instance.GetItemCountByID(PackType.Item, 89001, true);
        for (int level = 2; level <= 3; level++)
        {
            int costs = SkillConfig.Get(FirstSkill + level - 1)!.ExAttr5;
            Press(player, "m_LevelUp");
            Assert.True(player.Sees(() => LevelOf(FirstSkill) == level, 5), $"never reached level {level}");
            player.Sees(static () => false, 1);
            Assert.Equal(pages - costs, PackModel.Instance.GetItemCountByID(PackType.Item, 89001, true));
            pages -= costs;
        }
        // The skill deals 140% of the attack at its first level and 180% at its third.
        Assert.Equal(before * 1.8 / 1.4, MeasureHit(player), tolerance: 3);
        Assert.Equal(FirstSkill + 2, PlayerDatas.Instance.skill.GetQuickSkillByPos(0)?.id);

        Player.Net.Disconnect();
        player.Sees(static () => false, 1);
        player.World.RunAndWait(() => Assert.Equal(3, Skills.GetLevels(player.World.Accounts.GetOrCreate("Ann").Hero!)[FirstSkill]));
    });
}

/// <summary>The player drags a skill from the list onto the skill bar.</summary>
public class SkillBarTests
{
    [Fact]
    public void A_skill_is_dragged_onto_the_skill_bar() => Fresh.Run(static () =>
    {
        const int thunder = 3, frost = 0;
        TessikCallLua.LaunchStart();
        using var stage = new WindowStage();
        var player = stage.Player;
        var bar = PlayerDatas.Instance.skill;
        stage.Show("SkillAccordWin");
        player.Sees(static () => false, 0.5);
        var (before, after) = (bar.GetQuickSkillByPos(frost)!.id, bar.GetQuickSkillByPos(thunder)!.id);
        var (from, to) = (UITestDriver.GetClickPoint("Called Thunder"), CentreOf("m_QuickSkills", frost));
        player.Play.Press(from).Run(4).Move((from + to) / 2).Move(to).Run(2).Release(to).Run(2);
        Assert.Equal((after, before), (bar.GetQuickSkillByPos(frost)!.id, bar.GetQuickSkillByPos(thunder)!.id));
        // Dropping a skill beside the bar changes nothing, and the list can be scrolled again.
        var aside = from + new Vector2(0, 40);
        player.Play.Press(from).Run(4).Move(aside).Run(2).Release(aside).Run(2);
        Assert.Equal(after, bar.GetQuickSkillByPos(frost)!.id);
        Assert.False(SkillModel.Instance.skillDraging);
        WindowCenter.Instance.Close("SkillWin");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("MainInterfaceWin"), 5));

        // Auto-play can use the skills in another order, and the player can return to the order of the bar.
        var skills = SkillModel.Instance;
        var asBar = skills.GetSkillMatchs()!;
        int told = 0;
        skills.onSkillMatchPageUpdate += () => told++;
        WindowCenter.Instance.Open("SkillMatchWin");
        player.Sees(static () => false, 1);
        player.Play.Click("Up2");
        Assert.Equal((asBar[1], asBar[0], 10, true),
            (skills.GetSkillMatchs()![0], skills.GetSkillMatchs()![1], skills.GetSkillMatchs()!.Count, told > 0));
        // The player set the order when the hero had learned only one skill. The later ones are used, too.
        for (int place = 1; place < 10; place++) QuickSetting.Instance.SetQuickSetting(QuickSetting.QuickSettingType.SkillMatch, "", place);
        Assert.Equal((asBar[1], 10), (skills.GetSkillMatchs()![0], skills.GetSkillMatchs()!.Count));
        // A running auto-fight also learns of a new skill for which the bar has no room.
        told = 0;
        int unlisted = skills.GetSkillMatchs()!.Except(asBar).First();
        PackageRegedit.Distribute(new H0310_tagRoleSkillChange { NewSkillID = bar.GetSkillBySkillTypeID(unlisted)!.id });
        Assert.True(told > 0);
        player.Play.Click("AsBar");
        Assert.Equal(asBar, skills.GetSkillMatchs());
        player.Play.Click("Done");
        Assert.True(player.Sees(static () => !WindowCenter.Instance.IsOpen("SkillMatchWin"), 5));

        // The tip of a skill page opens the skill window.
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Heroes.First(), Skills.RaisingItem));
        Assert.True(player.Sees(static () => PackModel.GetItemByID(PackType.Item, Skills.RaisingItem, true) is not null, 5));
        ItemTipUtility.Show(PackModel.GetItemByID(PackType.Item, Skills.RaisingItem, true)!.guid);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("ItemTipWin"), 5));
        player.Sees(static () => false, 0.5);
        player.Play.Click("Use");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("SkillAccordWin"), 5));
    });

    static PackModel PackModel => PackModel.Instance;

    static Vector2 CentreOf(string name, int index)
    {
        var box = TreeRoots.FindComponents<UIRect>().Where(one => one.Name == name).ElementAt(index);
        var middle = box.At.ToWorld(new(box.Inner.Center, 0));
        return ScreenSpace.FromPlane(new(middle.X, middle.Y));
    }
}

/// <summary>Passive skills, talents, skill forms and crests, against the practice world.</summary>
public class SkillGrowthTests
{
    const int FirstPassive = 14000, SecondPassive = 13000, ThirdPassive = 13100, Hand = 17000, JumpSkill = 12300, WoodForm = 89130,
        CrestSkill = 18000;

    static T Model<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static uint Power => PlayerDatas.Instance.baseData.FightPoint;

    static int EffectValue(Player player, int effect)
    {
        int sum = 0;
        player.World.RunAndWait(() => sum = Skills.GetPassiveEffect(player.World.Heroes.First(), effect));
        return sum;
    }

    [Fact]
    public void Passive_skills_work_in_their_holes() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("ann@44");
        var skills = Model<SkillModel>();
        // A hero who has equipped no passive skill gets his first two automatically.
        Assert.True(player.Sees(() => skills.GetEquipPassSkillCnt() == 2, 5));
        Assert.Equal((3, FirstPassive, SecondPassive), (skills.PassOpenHoleCount(), In(0), In(1)));
        Assert.Equal(500, EffectValue(player, Skills.ShieldEffect));
        int In(int hole) => skills.TryGetEquipPassSkills(skills.presentSltPage, hole, out int skill) ? skill : 0;

        // A passive skill can only be moved into an empty hole.
        skills.SendEquipPassSkills(FirstPassive, 1);
        skills.SendEquipPassSkills(FirstPassive, 2);
        Assert.True(player.Sees(() => (In(0), In(1), In(2)) == (0, SecondPassive, FirstPassive), 5));
        skills.SendEquipPassSkills(ThirdPassive, 0);
        Assert.True(player.Sees(() => In(0) == ThirdPassive, 5));
        Assert.Equal(3000, EffectValue(player, Skills.FourthAttackEffect));

        // The second page is empty, and becomes active when the player selects it.
        skills.presentSltPage = 1;
        skills.SendEquipPage();
        Assert.True(player.Sees(() => skills.presentEquipPage == 1, 5));
        Assert.Equal(0, EffectValue(player, Skills.FourthAttackEffect));
    });

    [Fact]
    public void The_skill_bar_shows_a_cooldown_that_a_passive_skill_shortens() => Fresh.Run(static () =>
    {
        const int ringOfFire = 22100, lightSleeper = 23000;
        using var player = Player.AtHome(40, job: 2);
        Model<SkillModel>().SendEquipPassSkill(0, 0, lightSleeper);
        Assert.True(player.Sees(static () => Model<SkillModel>().TryGetEquipPassSkills(0, 0, out int skill) && skill == lightSleeper, 5));
        var ring = PlayerDatas.Instance.hero!.SkillMgr.Get(SkillHelper.Instance.GetSkillID(ringOfFire))!;
        Player.Net.SendInfo(new CB405_tagCMSuperAtk { SkillID = (ushort)ring.id });
        Assert.True(player.Sees(() => ring.cd > 0, 5));
        player.Play.Run(); // The shorter cooldown can arrive a frame later.
        float full = ring.skillInfo.config!.CoolDownTime / 1000f;
        Assert.InRange(ring.cd, full * 0.9f, full * 0.92f);
    });

    [Fact]
    public void Talents_give_power_until_they_are_reset() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("ann@42");
        var talents = Model<TalentModel>();
        Assert.True(player.Sees(() => talents.talentPoint == 10, 5));
        void Learn(int talent, int level)
        {
            Assert.True(talents.SatisfyLevelUp(talent, out _));
            Player.Net.SendInfo(new C0304_tagCAddSkillPoint { SkillID = (ushort)talent });
            Assert.True(player.Sees(() => talents.TryGetTalent(talent, out var skill) && skill.level == level, 5), $"{talent} never reached {level}");
        }
        uint power = Power;
        for (int level = 1; level <= 3; level++) Learn(Hand, level);
        Assert.True(player.Sees(() => Power > power, 5));
        for (int level = 1; level <= 3; level++) Learn(Hand + 10, level);
        // The talent requires eight points in its branch, and there are six. The server reports the spent point after the talent.
        Assert.True(player.Sees(() => talents.talentPoint == 4, 5));
        Assert.False(talents.SatisfyLevelUp(Hand + 30, out int lacks));
        Assert.Equal((3, 6), (lacks, talents.GetAllTalentPoint()));
        Player.Net.SendInfo(new C0304_tagCAddSkillPoint { SkillID = Hand + 30 });
        WindowCenter.Instance.Open("SkillWin", false, 3);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("TalentWin"), 5));
        talents.selectSkill = Hand + 30;
        static bool Reads(string points) => TreeRoots.FindComponents<Label>().Any(line => line.Text.Contains(points));
        Assert.True(player.Sees(static () => Reads("6/8"), 5));

        power = Power;
        Player.Net.SendInfo(new CA550_tagCMResetMasterSkill());
        Assert.True(player.Sees(() => talents.talentPoint == 10 && talents.GetAllTalentPoint() == 0 && Power < power, 5));
        Assert.True(Reads("0/8"), "the window still speaks of points that are back");
        Assert.Equal(40u, PlayerDatas.Instance.baseData.diamond);
    });

    [Fact]
    public void Reiki_roots_unlock_skill_forms() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("ann@46");
        var forms = Model<TreasureSkillModel>();
        // The hero resets his root points and puts most of them into wood.
        Player.Net.SendInfo(new CB207_tagCMResetAttrPoint());
        Model<ReikiRootModel>().SendAddPoint([202], [16]);
        Assert.True(player.Sees(() => forms.SatisfyActiveExpert(WoodForm), 5));
        void Ask(byte what) => Player.Net.SendInfo(new CA516_tagCMSelectSkillElement { SkillTypeID = WoodForm, DoType = what });
        for (int i = 0; i < 3; i++) Ask(0);
        Ask(1);
        // The root allows two levels of the form. The third request is refused.
        Assert.True(player.Sees(() => forms.TryGetExpertSkill(JumpSkill, out int used) && used == WoodForm, 5));
        Assert.True(forms.TryGetExpertActiveLevel(WoodForm, out int woken) && woken == 2);
        Assert.False(forms.SatisfyActiveExpert(WoodForm, out int lacks));
        Assert.Equal(TreasureSkillModel.RootTooLow, lacks);

        PlayerDatas.Instance.baseData.yinjiCount = 2;
        Assert.False(Model<YinJiModel>().IsSkillYinjiEnough(JumpSkill + 2));
        PlayerDatas.Instance.baseData.yinjiCount = 3;
        Assert.True(Model<YinJiModel>().IsSkillYinjiEnough(JumpSkill + 2));
    });

    // The window of the roots tells the player about a form that has become available, but not again with every further point.
    [Fact]
    public void A_new_form_is_announced_once() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(46);
        Player.Net.SendInfo(new CB207_tagCMResetAttrPoint());
        WindowCenter.Instance.Open<ReikiRootWin>();
        bool IsAnnouncedAfter(uint points)
        {
            Model<ReikiRootModel>().SendAddPoint([202], [points]);
            bool isAnnounced = player.Sees(static () => WindowCenter.Instance.IsOpen<ReikiGotoSkillLevelUpWin>(), 3);
            WindowCenter.Instance.Close<ReikiGotoSkillLevelUpWin>();
            player.Play.Wait(0.5);
            return isAnnounced;
        }
        Assert.Equal((false, true, false), (IsAnnouncedAfter(1), IsAnnouncedAfter(4), IsAnnouncedAfter(1)));
    });

    [Fact]
    public void A_refused_form_shows_the_ways_to_root_points() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("ann@46");
        // The hero has no points, neither in a root nor free.
        Player.Net.SendInfo(new CB207_tagCMResetAttrPoint());
        player.Sees(static () => false, 2);
        PlayerDatas.Instance.baseData.FreePoint = 0;
        ExpertSkillActiveRemindWin.skillId = WoodForm;
        WindowCenter.Instance.Open<ExpertSkillActiveRemindWin>();
        player.Sees(static () => false, 1);
        player.Play.Click("m_GetPath");
        Assert.True(player.Sees(static () => RealmRecommandEquipGetWayWin.equipGetWays.Count > 0, 5));
    });

    [Fact]
    public void Equipment_unlocks_a_crest_skill() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld("ann@70");
        var crests = Model<SablecrestSkillModel>();
        Assert.True(player.Sees(() => crests.mySkills.Count == 3 && crests.GetSkillState(CrestSkill) == SablecrestSkillState.Unlockable, 5),
            "his gear wakes none");
        uint power = Power;
        Player.Net.SendInfo(new C0304_tagCAddSkillPoint { SkillID = CrestSkill });
        Assert.True(player.Sees(() => crests.GetSkillState(CrestSkill) == SablecrestSkillState.Unlocked && Power > power, 5));
    });
}
