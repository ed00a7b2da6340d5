using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Social;

/// <summary>The server's rules for joining, leading and using a guild. There is no client.</summary>
public class GuildWorldTests
{
    const uint OpenGuildId = 501, SelectiveGuildId = 502;

    static GuildData? GuildOf(TestWorld world, Hero? hero = null) => world.Get<Guilds>().GetGuild(hero ?? world.Hero);

    [Fact]
    public void One_guild_accepts_everyone_and_another_checks_applicants() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 27);
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = OpenGuildId });
        Assert.Null(GuildOf(world));

        var ben = world.Add("Ben", 30);
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = SelectiveGuildId }, ben);
        Assert.Equal((null, SelectiveGuildId),
            (GuildOf(world, ben), world.Last<HA501_tagMCNotifyRequestJoinFamilyInfo>()!.RequestAddFamilyInfo.Single().RequestFamilyID));
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = OpenGuildId }, ben);
        var record = world.Last<H0F03_tagRoleFamilyInfo>()!;
        Assert.Equal((OpenGuildId, 0, 7), (record.FamilyID, (int)record.Member.Single(one => one.PlayerID == ben.ID).FamilyLV, record.Member.Length));
        Assert.Empty(world.Last<HA501_tagMCNotifyRequestJoinFamilyInfo>()!.RequestAddFamilyInfo);
        world.Ask(new C0F0A_tagCLeaveFamily(), ben);
        Assert.Equal((null, ""), (GuildOf(world, ben), world.Sent.OfType<H0430_tagPlayerInFamilyInfoRefresh>().Last().FamilyName));
        // The client clears its list of help requests when the guild changes, so the server must send those of other players again.
        var after = world.Sent.SkipWhile(static one => one is not H0418_tagObjInfoRefresh { RefreshType: (byte)PlayerDataType.Family, Value: 0 });
        Assert.NotEmpty(after.OfType<HB001_tagGCAssistInfoList>().First().AssistInfoList);
    });

    // When the client learns of the hero's guild membership, it reads the guild's id at once. So the id must be sent first, also while the hero
    // is changing maps.
    [Fact]
    public void A_hero_who_changes_maps_learns_of_his_new_guild() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        world.Do(() =>
        {
            world.Hero.IsInWorld = false;
            world.Get<Guilds>().AddHero(world.Hero, world.Get<Guilds>().All[0]);
        });
        var basics = world.Sent.ToList();
        int number = basics.FindIndex(one => one is H0418_tagObjInfoRefresh { RefreshType: (byte)PlayerDataType.Family, Value: OpenGuildId } record
            && record.ObjID == world.Hero.ID);
        Assert.InRange(number, 0, basics.FindIndex(static one => one is H0430_tagPlayerInFamilyInfoRefresh));
    });

    [Fact]
    public void Members_learn_that_another_one_is_online_again() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var (guilds, ben) = (world.Get<Guilds>(), world.Add("Ben"));
        foreach (var hero in new[] { world.Hero, ben }) world.Do(() => guilds.AddHero(hero, guilds.All[0]));
        world.Do(() => { world.Sent.Clear(); guilds.OnLogin(ben); });
        Assert.Single(world.Sent.OfType<H0F05_tagFamilyChange>());
    });

    [Fact]
    public void A_founder_leads_the_guild_and_can_hand_over() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        world.Ask(new CA404_tagCGPyCreatFamily { Name = "X" });
        Assert.Equal((null, "FamilyNameChangeUnlegal"), (GuildOf(world), world.Last<H0212_tagNotifyCode>()!.Msg));
        world.Ask(new CA404_tagCGPyCreatFamily { Name = "Larks" });
        var house = GuildOf(world)!;
        Assert.Equal(("Larks", GuildData.Leader), (house.Name, house.GetMember(world.Hero.ID)!.Duty));
        // This was also the name of the first guild that players could found with one click.
        Assert.DoesNotContain(1u, world.Last<HA40A_tagGCFakeFamilyInfo>()!.FakeIDList);

        var ben = world.Add("Ben");
        world.Ask(new CA404_tagCGPyCreatFamily { Name = "larks" }, ben);
        Assert.Equal("FamilyNameChangeUsed", world.Last<H0212_tagNotifyCode>()!.Msg);
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = house.Id }, ben);
        world.Ask(new C0F09_tagCDeleteFamilyMember { MemberID = world.Hero.ID }, ben);
        world.Ask(new C0F0A_tagCLeaveFamily());
        Assert.Equal(2, house.Members.Count);
        world.Ask(new C0F06_tagCFamilyChangeMember { PlayerID = ben.ID, FamilyLV = GuildData.Leader });
        Assert.Equal((GuildData.MemberDuty, GuildData.Leader), (house.GetMember(world.Hero.ID)!.Duty, house.GetMember(ben.ID)!.Duty));

        // A deputy can appoint another deputy, but nobody of a higher office.
        (house.Level, house.GetMember(world.Hero.ID)!.Duty) = (3, GuildData.DeputyDuty);
        var may = world.Add("May");
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = house.Id }, may);
        foreach (byte duty in (byte[])[GuildData.DeputyDuty, GuildData.Leader])
            world.Ask(new C0F06_tagCFamilyChangeMember { PlayerID = may.ID, FamilyLV = duty });
        Assert.Equal((GuildData.DeputyDuty, GuildData.Leader), (house.GetMember(may.ID)!.Duty, house.GetMember(ben.ID)!.Duty));
        world.Ask(new C0F09_tagCDeleteFamilyMember { MemberID = world.Hero.ID }, ben);
        Assert.Null(GuildOf(world));
    });

    /// <summary>
    /// Creating a guild can be free, so a red packet for every new guild would give unlimited money. The founder keeps his only one until he gives
    /// it.
    /// </summary>
    [Fact]
    public void Only_a_founders_first_guild_brings_a_red_packet() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        uint[] GetPacketsOfNewGuild(bool gives)
        {
            world.Ask(new CA404_tagCGPyCreatFamily { FakeID = 1 });
            uint[] packets = [.. world.Sent.OfType<HA404_tagGCFamilyRedPacketInfo>().SelectMany(static told => told.RedPacketInfo)
                .Where(static packet => packet.State == 0).Select(static packet => packet.RedPacketID).Distinct()];
            if (gives) world.Ask(new CA608_tagCMSendFamilyRedPacket { RedPacketID = packets.Single(), Wish = "" });
            world.Do(() => GuildOf(world)!.Members.RemoveAll(static member => member.IsSimulated));
            world.Ask(new C0F0A_tagCLeaveFamily());
            Assert.Null(GuildOf(world));
            return packets;
        }
        uint packet = Assert.Single(GetPacketsOfNewGuild(gives: false));
        Assert.Equal([packet], GetPacketsOfNewGuild(gives: true));
        Assert.Empty(GetPacketsOfNewGuild(gives: false));
    });

    [Fact]
    public void Joining_at_once_leads_to_a_friends_guild() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var ben = world.Add("Ben");
        world.Ask(new CA404_tagCGPyCreatFamily { Name = "Larks" }, ben);
        world.Do(() => world.Hero.Saved<Friends.Contacts>().Groups.GetOrAdd(GroupType.Friend)[ben.ID] = 1);
        world.Ask(new CA411_tagCGOneKeyJoinFamily());
        Assert.Equal("Larks", GuildOf(world)!.Name);
        var may = world.Add("May");
        world.Ask(new CA411_tagCGOneKeyJoinFamily(), may);
        Assert.Equal(OpenGuildId, world.Get<Guilds>().GetGuild(may)!.Id);
    });

    [Fact]
    public void The_fourth_guild_notice_of_a_week_costs_diamonds() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        world.Ask(new CA404_tagCGPyCreatFamily { Name = "Larks" });
        uint had = PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.Diamonds);
        foreach (var notice in (string[])["one", "two", "two", "three", "four"]) world.Ask(new C0F04_tagCFamilyChangeBroadcast { Msg = notice });
        Assert.Equal(("four", had - 20), (GuildOf(world)!.Notice, PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.Diamonds)));

        // A player who is online when the new week begins is informed that all counters are reset.
        world.Do(() => GuildOf(world)!.BossCalls = 1);
        world.Clock.Move(7 * 24 * 3600);
        world.Do(() => world.Get<Guilds>().OnNewDay(world.Hero));
        Assert.Equal((0u, 0), (world.Last<H0F03_tagRoleFamilyInfo>()!.Extra3, (int)world.Last<HA402_tagGCFamilyBossFBInfo>()!.OpenCnt));
    });

    [Fact]
    public void Guild_rewards_are_claimed_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        uint Tokens() => PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.GuildTokens);
        uint Credit() => PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.GuildCredit);
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = OpenGuildId });
        for (int i = 0; i < 2; i++) world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 4 });
        Assert.Equal((20u, 1), (Tokens(), (int)world.Last<HA506_tagMCFamilyDayAward>()!.GetState));

        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 1 });
        Assert.Equal(20u, Tokens());
        world.Do(() => { for (int i = 0; i < 9; i++) world.World.ReportActivity(world.Hero, HeroActivity.WonDungeon); });
        Assert.Equal(2, world.Last<HA316_tagMCFamilyActivityInfo>()!.InfoList.Single(static one => one.ActionID == 4).FinishCnt);
        for (int i = 0; i < 2; i++) world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 1 });
        Assert.Equal((40u, 20u, 1u), (Tokens(), Credit(), world.Last<HA316_tagMCFamilyActivityInfo>()!.AwardRecord));

        world.Ask(new CA607_tagCMFamilyTechLVUP { TechID = 1 });
        world.Ask(new CA607_tagCMFamilyTechLVUP { TechID = 1 });
        Assert.Equal((8u, 1), (Credit(), (int)world.Sent.OfType<HA504_tagMCPlayerTechInfo>()
            .DefaultIfEmpty(new() { TechInfoList = [new() { TechLV = 1 }] }).Last().TechInfoList[0].TechLV));

        // The next reward is not claimed. The tokens come by mail, also to a player who stays away for some days, and count as a contribution.
        const int token = 2115;
        world.Do(() => { for (int i = 0; i < 2; i++) world.World.ReportActivity(world.Hero, HeroActivity.KilledBoss); });
        world.Clock.Move(3 * 24 * 3600);
        for (int i = 0; i < 2; i++) world.Do(() => world.Get<Guilds>().OnLogin(world.Hero));
        Assert.Equal((30, 38u), (world.Hero.Saved<Mail.Mailbox>().Mails.SelectMany(static mail => mail.Items)
            .Where(static one => one.Item == token).Sum(static one => one.Count), Credit()));
    });

    /// <summary>The last two skills add a number to each hit, and subtract one from each hit that the hero takes.</summary>
    [Fact]
    public void Guild_skills_count_in_a_fight() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 80);
        var health = world.Get<HeroHealth>();
        (uint Dealt, uint Taken) Fight()
        {
            var hits = (0u, 0u);
            world.Do(() =>
            {
                Chance.Seed(1);
                hits = (health.RollDamage(world.Hero, 0, out _), health.ReduceDamage(world.Hero, 100_000, 100_000, out _));
            });
            return hits;
        }
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = OpenGuildId });
        world.Do(() => world.Get<PracticeWorld.Features.Wallet>().Add(world.Hero, Money.GuildCredit, 1000));
        var before = Fight();
        foreach (uint skill in (uint[])[6, 7]) for (int i = 0; i < 10; i++) world.Ask(new CA607_tagCMFamilyTechLVUP { TechID = skill });
        // The hero's treasures lower the rest of the damage by a share, so 36 of 38 are subtracted.
        Assert.Equal((before.Dealt + 75, before.Taken - 36), Fight());
    });

    [Fact]
    public void Only_equipment_can_be_exchanged_for_guild_tokens() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = OpenGuildId });
        world.Do(() => { world.Get<Store>().TryAdd(world.Hero, 8003, 2); world.Get<Store>().TryAdd(world.Hero, 3001, 5); });
        var places = Store.GetPack(world.Hero, PackType.Item).ToDictionary(static one => one.Value.Item, static one => (ushort)one.Key);
        world.Ask(new CA606_tagCMFamilyActivityExchange { IndexList = [places[8003], places[8003], places[3001], 250],
            ItemIDList = [8003, 8003, 3001, 8003] });
        Assert.Equal((12u, 0, 5),
            (world.Last<HA502_tagMCFamilyActivityExchangeResult>()!.Point, Store.Count(world.Hero, 8003), Store.Count(world.Hero, 3001)));
    });

    [Fact]
    public void The_guild_shop_requires_a_guild_and_its_level() => Fresh.Run(static () =>
    {
        const ushort ore = 8073, starIron = 8083;
        const int oreItem = 3021, ironItem = 3238;
        using var world = new TestWorld(level: 60);
        world.Do(() => world.Get<Store>().TryAdd(world.Hero, 2115, 500));
        world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = ore, BuyCount = 1 });
        Assert.Equal(0, Store.Count(world.Hero, oreItem));
        world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = OpenGuildId });
        foreach (ushort good in (ushort[])[ore, starIron]) world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = good, BuyCount = 1 });
        Assert.Equal((20, 0), (Store.Count(world.Hero, oreItem), Store.Count(world.Hero, ironItem)));
        world.Do(() => GuildOf(world)!.Level = 3);
        world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = starIron, BuyCount = 1 });
        Assert.Equal((1, 410u), (Store.Count(world.Hero, ironItem), PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.GuildTokens)));
    });

    // Ann leaves the feast before she has gained experience, and can sit down again when she comes back.
    [Fact]
    public void A_hero_who_leaves_the_guild_feast_can_sit_down_again() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        var house = world.Get<Guilds>().All[0];
        world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, house); });
        world.Wait(8.52 * 3600);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.GuildFeast });
        void MoveToInstance(Hero hero, int hall) => world.Do(() =>
        {
            hero.InstanceId = hall;
            world.World.ForEachFeature(feature => feature.OnMapEntered(hero));
        });
        bool SitsDown()
        {
            world.Ask(new CA508_tagCMDoFBAction { ActionInfo = ben.ID });
            return world.Last<H0411_tagPlayerSit>() is not null;
        }
        int table = 2_000_000 + (int)house.Id;
        foreach (var hero in (Hero[])[ann, ben]) MoveToInstance(hero, table);
        Assert.True(SitsDown());
        const byte standing = 0, sitting = 1;
        byte GetShownState() => world.Sent.OfType<H0434_tagAreaPlayerAppearEx>().Last(record => record.PlayerID == ann.ID).PlayerState;
        foreach (var hero in (Hero[])[ben, ann]) MoveToInstance(hero, 0);
        Assert.Equal(standing, GetShownState());
        foreach (var hero in (Hero[])[ben, ann]) MoveToInstance(hero, table);
        Assert.True(SitsDown());
        // A guest who arrives later sees her sitting.
        MoveToInstance(ben, table);
        Assert.Equal(sitting, GetShownState());

        // She writes the answer to a question when the next one has already been asked.
        string WaitForQuestion(double seconds)
        {
            world.Wait(seconds);
            // The first update begins the feast, and the next one asks.
            for (int i = 0; i < 2; i++) world.Do(() => world.Get<GuildFeast>().OnUpdate(0));
            var question = world.Sent.OfType<H0212_tagNotifyCode>().Last(static notice => notice.Msg.StartsWith("Guild_Question")).Msg;
            return GuildFeast.Answers[int.Parse(question["Guild_Question".Length..]) - 1];
        }
        string answer = WaitForQuestion(200);
        while (WaitForQuestion(46) == answer) { }
        world.Ask(new C0203_tagCTalkBang { Content = answer });
        Assert.Contains(world.Sent.OfType<H0212_tagNotifyCode>(), static notice => notice.Msg == "Guild_LateAnswer");

        // The feast ends while she is still sitting. She gets the experience that her client shows meanwhile.
        const byte getUp = 1;
        world.Wait(15 * 60);
        world.Ask(new CA508_tagCMDoFBAction { ActionType = getUp });
        Assert.True(world.Last<HB405_tagMCAddExp>() is { Exp: > 0 });
        // The guests may stay for some seconds. They still get a plate, but nobody can sit down any more.
        world.Do(() => world.World.ReportActivity(ann, HeroActivity.Gathered, targetId: GuildFeast.PotNpc));
        Assert.Equal(1, Store.Count(ann, 3120));
        Assert.False(SitsDown());
        Assert.Equal("Guild_NoSupper", world.Last<H0212_tagNotifyCode>()!.Msg);
    });
}
