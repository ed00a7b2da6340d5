using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Money_ = PracticeWorld.Features.Wallet;

namespace Client.Tests.Social;

/// <summary>Red packets: which players can open which, how the money is shared, and how the client reads the records.</summary>
public class RedPacketTests
{
    static uint BoundDiamonds(Hero hero) => Money_.GetAmount(hero, Money.BoundDiamonds);

    static void PassTime(TestWorld world, double seconds)
    {
        world.Clock.Move(seconds);
        world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0)));
    }

    static HA404_tagGCFamilyRedPacketInfo.tagRedPacketInfo? LastPacket(TestWorld world) =>
        world.Sent.OfType<HA404_tagGCFamilyRedPacketInfo>().LastOrDefault()?.RedPacketInfo.LastOrDefault();

    static HA405_tagGCFamilyRedPacketGrabInfo? Open(TestWorld world, Hero hero, uint letter)
    {
        world.Ask(new CAB12_tagCMGrabFamilyRedPacket { RedPaketID = letter }, hero);
        return world.Last<HA405_tagGCFamilyRedPacketGrabInfo>();
    }

    /// <summary>The hero reaches a level and sends a red packet to everyone. Returns its id.</summary>
    static uint SendPacket(TestWorld world, Hero hero, int deed = 9501)
    {
        PassTime(world, 3);
        world.Ask(new CA542_tagMCGetSuccessAward { SuccID = (uint)deed }, hero);
        PassTime(world, 0);
        return LastPacket(world)!.RedPacketID;
    }

    [Fact]
    public void A_red_packet_is_opened_once_per_player_until_it_is_empty() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        uint letter = SendPacket(world, ann);
        uint had = BoundDiamonds(ben);
        uint got = Open(world, ben, letter)!.GrabInfo.Single(static one => one.Name == "Ben").MoneyNum, now = BoundDiamonds(ben);
        Assert.Equal(had + got, now);
        Assert.NotEqual(0u, got);
        Open(world, ben, letter);
        Assert.Equal(now, BoundDiamonds(ben));
        world.Ask(new CA542_tagMCGetSuccessAward { SuccID = 9501 }, ann);
        Assert.Null(world.Last<HA404_tagGCFamilyRedPacketInfo>());

        // Simulated players take the other shares, but for some minutes they leave one for Ann.
        for (int i = 0; i < 12; i++) PassTime(world, 15);
        Assert.Equal(1, world.Get<RedPackets>().Packets.Single(one => one.Id == letter).Left);
        for (int i = 0; i < 3; i++) PassTime(world, 200);
        var shares = Open(world, ann, letter)!.GrabInfo;
        Assert.Equal((10, 30L), (shares.Length, shares.Sum(static one => one.MoneyNum)));
        Assert.DoesNotContain(shares, static one => one.Name == "Ann" || one.MoneyNum == 0);
    });

    [Fact]
    public void Five_packets_of_others_can_be_opened_a_day() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 95);
        var (ann, ben) = (world.Hero, world.Add("Ben", 95));
        uint[] letters = [.. new[] { 9501, 9502, 9503 }.Select(deed => SendPacket(world, ann, deed)),
            .. new[] { 9501, 9502, 9503 }.Select(deed => SendPacket(world, ben, deed))];
        var cai = world.Add("Cai", 95);
        for (int i = 0; i < 5; i++) Assert.NotNull(Open(world, cai, letters[i]));
        Assert.Null(Open(world, cai, letters[5]));
        Assert.Equal("OpenRedBag4", world.Last<H0212_tagNotifyCode>()!.Msg);
        Assert.NotNull(Open(world, cai, SendPacket(world, cai)));
        // These packets can be sent only in the server's first week.
        PassTime(world, 8 * 86400);
        world.Ask(new CA542_tagMCGetSuccessAward { SuccID = 9502 }, cai);
        PassTime(world, 0);
        Assert.Null(LastPacket(world));
    });

    // Founding a guild costs nothing while there are few: three new ones on a Tuesday must not mean three more packets.
    [Fact]
    public void Tuesday_brings_one_packet_however_many_guilds_a_hero_founds() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        world.Clock.Start = new(2026, 1, 6, 12, 0, 0);
        var packets = new HashSet<uint>();
        for (ushort name = 1; name <= 3; name++)
        {
            world.Ask(new CA404_tagCGPyCreatFamily { FakeID = name, Name = "" });
            PassTime(world, 3);
            world.Do(() =>
            {
                packets.UnionWith(world.Get<RedPackets>().Packets.Where(static packet => packet.Type == 4).Select(static packet => packet.Id));
                var guild = world.Get<Guilds>().GetGuild(world.Hero)!;
                guild.Members.RemoveAll(static member => member.IsSimulated);
            });
            world.Ask(new C0F0A_tagCLeaveFamily());
        }
        Assert.Single(packets);
    });

    [Fact]
    public void A_map_gives_its_packet_in_the_evening_with_a_share_for_each_hero() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 30);
        var ann = world.Hero;
        world.Do(() => world.Get<Campaigns>().Set(Operation.FestivalRedpack, 3));
        PassTime(world, 3600);
        Assert.DoesNotContain(world.Sent.OfType<HA404_tagGCFamilyRedPacketInfo>().SelectMany(static one => one.RedPacketInfo),
            static one => one.GetWay == RedPackConfig.FESTIVALSYSTEMREDPACK2);
        PassTime(world, 8 * 3600);
        var letter = world.Sent.OfType<HA404_tagGCFamilyRedPacketInfo>().SelectMany(static one => one.RedPacketInfo)
            .Last(static one => one.GetWay == RedPackConfig.FESTIVALSYSTEMREDPACK2);
        Assert.Equal(new DateTime(2018, 1, 1, 20, 30, 0), TimeUtility.GetTime(letter.Time));
        for (int i = 0; i < 40; i++) PassTime(world, 15);
        uint had = BoundDiamonds(ann);
        Open(world, ann, letter.RedPacketID);
        Assert.True(BoundDiamonds(ann) > had);
        PassTime(world, 4 * 3600);
        Assert.Contains(letter.RedPacketID, world.Sent.OfType<HAC05_tagGCRedPacketDel>().SelectMany(static one => one.DelRedPacketID));
    });

    /// <summary>A festival task asks for three opened packets a day. One comes from the map, the others from simulated players.</summary>
    [Fact]
    public void A_hero_who_logs_in_late_can_still_open_three_packets() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 30);
        world.Do(() => world.Get<Campaigns>().Set(Operation.FestivalRedpack, 3));
        world.Hero.IsInWorld = false;
        PassTime(world, 10 * 3600);
        var ben = world.Add("Ben");
        var opened = new HashSet<uint>();
        for (int i = 0; i < 40; i++)
        {
            PassTime(world, 30);
            foreach (uint letter in world.Sent.OfType<HA404_tagGCFamilyRedPacketInfo>().SelectMany(static one => one.RedPacketInfo)
                .Select(static one => one.RedPacketID).Distinct().Except(opened).ToArray())
                if (Open(world, ben, letter)?.GrabInfo.Any(static one => one.Name == "Ben") == true) opened.Add(letter);
        }
        Assert.True(opened.Count >= 3, $"{opened.Count} letters in twenty minutes");
    });

    [Fact]
    public void A_guild_packet_waits_for_the_member_who_earned_it() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        world.Do(() =>
        {
            var house = world.Get<Guilds>().All[0];
            foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, house, hero == ann ? GuildData.Leader : GuildData.MemberDuty);
            house.Members.RemoveAll(static one => one.Duty == GuildData.Leader && one.IsSimulated);
            world.Get<RedPackets>().CreateForGuild(house, RedPackets.GuildBossDefeated);
        });
        var held = LastPacket(world)!;
        Assert.Equal((ann.ID, 0), (held.PlayerID, held.State));
        Assert.Null(Open(world, ben, held.RedPacketID));
        world.Ask(new CA608_tagCMSendFamilyRedPacket { RedPacketID = held.RedPacketID, PacketCnt = 3, Wish = "Hm" }, ben);
        Assert.Null(LastPacket(world));
        world.Ask(new CA608_tagCMSendFamilyRedPacket { RedPacketID = held.RedPacketID, PacketCnt = 3, Wish = "Hm" }, ann);
        Assert.Equal((10, 1, "Hm"), (LastPacket(world)!.PacketCnt, LastPacket(world)!.State, LastPacket(world)!.Wish));
        Assert.NotNull(Open(world, ben, held.RedPacketID));
    });

    /// <summary>A world in which Ann has 300 diamonds and this VIP rank.</summary>
    static TestWorld WithVip(int rank)
    {
        var world = new TestWorld(level: 60);
        var ann = world.Hero;
        world.Do(() =>
        {
            world.Get<Guilds>().AddHero(ann, world.Get<Guilds>().All[0]);
            while (Vip.Rank(ann) < rank) world.Get<Vip>().GrantFullDay(ann);
            world.Get<Money_>().Pay(ann, Money.Diamonds, Money_.GetAmount(ann, Money.Diamonds));
            world.Get<Money_>().Add(ann, Money.Diamonds, 300);
        });
        return world;
    }

    /// <summary>The diamonds that Ann pays when she tries to put each of these amounts into a packet for her guild.</summary>
    [Theory]
    [InlineData(6, "150 50 0 0", 150, 50, 1, 1000)]
    [InlineData(6, "0 200 0 0", 201, 200, 200, 1)]
    [InlineData(5, "0 0 0 0", 1, 1, 1, 1)]
    public void VIP_players_can_send_packets_up_to_a_daily_amount(int rank, string paid, params int[] amounts) => Fresh.Run(() =>
    {
        using var world = WithVip(rank);
        uint Gives(int amount)
        {
            uint before = Money_.GetAmount(world.Hero, Money.Diamonds);
            world.Ask(new CA608_tagCMSendFamilyRedPacket { MoneyNum = (ushort)amount, PacketCnt = 1, Wish = "" });
            return before - Money_.GetAmount(world.Hero, Money.Diamonds);
        }
        Assert.Equal(paid, string.Join(' ', amounts.Select(Gives)));
    });

    [Fact]
    public void The_last_share_is_all_that_is_left() => Fresh.Run(static () =>
    {
        using var world = WithVip(RedPackConfig.MinVipLevel);
        world.Ask(new CA608_tagCMSendFamilyRedPacket { MoneyNum = 150, PacketCnt = 1, Wish = "" });
        Assert.Equal(150u, Open(world, world.Hero, LastPacket(world)!.RedPacketID)!.GrabInfo.Single().MoneyNum);
    });

    [Fact]
    public void Unopened_diamonds_return_after_two_midnights() => Fresh.Run(static () =>
    {
        using var world = WithVip(RedPackConfig.MinVipLevel);
        world.Ask(new CA608_tagCMSendFamilyRedPacket { MoneyNum = 150, PacketCnt = 3, Wish = "" });
        uint got = Open(world, world.Hero, LastPacket(world)!.RedPacketID)!.GrabInfo.Single().MoneyNum;
        uint Returned() => (uint)world.Hero.Saved<Mail.Mailbox>().Mails.Sum(static letter => letter.Text.Contains("RedLetter_Rest")
            ? letter.Diamonds : 0);
        Assert.Equal(0u, Returned());
        PassTime(world, 2 * 86400);
        PassTime(world, 86400);
        Assert.Equal(150 - got, Returned());
    });

    [Fact]
    public void Packets_that_can_be_opened_are_listed_first()
    {
        RedEnvelope Letter(int id, int state, uint time) => new(id) { state = state, time = time };
        RedEnvelope[] letters =
            [Letter(1, RedEnvelope.Taken, 9), Letter(2, RedEnvelope.Open, 1), Letter(3, RedEnvelope.NotGiven, 5), Letter(4, RedEnvelope.Open, 2)];
        Assert.Equal([4, 2, 3, 1], RedEnvelope.Sort(letters).Select(static one => one.id));
    }

    /// <summary>A guild leader can have several at a time.</summary>
    [Fact]
    public void A_packet_that_is_not_given_yet_shows_its_occasion() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Receive(new HA404_tagGCFamilyRedPacketInfo { RedPacketInfo = [new() { RedPacketID = 5, PlayerID = TestClient.Ann, GetWay = 2 }] });
        var cell = UIUtility.CreateWidget(nameof(RedPackBehaviour))!.Get<RedPackBehaviour>()!;
        cell.Init(5);
        Assert.Equal(RedPackConfig.GetName(2), cell.Owner.FindDeep("m_RedEnvelopeWish")!.Get<Label>()!.Text);
    });

    /// <summary>Packets and auction lots belong to the guild, not to its members at the time.</summary>
    [Fact]
    public void A_new_guild_member_sees_the_packets_and_lots_of_his_guild() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var ann = world.Hero;
        world.Do(() =>
        {
            var (guilds, letters) = (world.Get<Guilds>(), world.Get<RedPackets>());
            var (old, other) = (guilds.All[0], guilds.All[1]);
            letters.CreateForGuild(other, RedPackets.GuildBossDefeated);
            world.Get<Auctions>().OfferLoot(other.Id, ann.ID, [], [new(3303)]);
            guilds.AddHero(ann, old, GuildData.Leader);
            old.Members.RemoveAll(static one => one.Duty == GuildData.Leader && one.IsSimulated);
            letters.CreateForGuild(old, RedPackets.GuildBossDefeated);
        });
        uint held = LastPacket(world)!.RedPacketID;
        world.Do(() =>
        {
            world.Sent.Clear();
            world.Get<Guilds>().All[0].Members.RemoveAll(one => one.Id == ann.ID);
            world.Get<Guilds>().AddHero(ann, world.Get<Guilds>().All[1]);
        });
        Assert.Equal(1, LastPacket(world)!.State);
        Assert.Single(world.Last<HB505_tagGCFamilyAuctionItemInfo>()!.AuctionItemList);
        world.Ask(new CA608_tagCMSendFamilyRedPacket { RedPacketID = held, PacketCnt = 3, Wish = "Hm" }, ann);
        Assert.Null(LastPacket(world));
    });

    [Fact]
    public void A_player_who_leaves_a_guild_loses_its_packets() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        var (store, guild) = (RedEnvelopeModel.Instance, RedPacketModel.Instance);
        static HA404_tagGCFamilyRedPacketInfo.tagRedPacketInfo Letter(uint id, byte type) =>
            new() { RedPacketID = id, PlayerID = 7, Name = "Mei", GetWay = type, State = 1, PacketCnt = 2, MoneyNum = 9, Wish = "" };
        TestClient.Receive(new HA404_tagGCFamilyRedPacketInfo
        {
            IsAll = 1, RedPacketInfo = [Letter(1, 4), Letter(2, 4), Letter(3, RedPackConfig.FESTIVALTASKREDPACKTYPE)],
        });
        Assert.Equal((true, RedPointState.Simple), (guild.IsRedBagGetBool, guild.redPointStre1.state));
        // Two other players have shared the packet, so none is left for the hero.
        TestClient.Receive(new HA405_tagGCFamilyRedPacketGrabInfo { RedPacketID = 1,
            GrabInfo = [new() { Name = "Bo", MoneyNum = 4 }, new() { Name = "Cai", MoneyNum = 5 }] });
        Assert.True(store.TryGetEnvelope(1, out var gone) && gone.state == RedEnvelope.Empty);
        TestClient.Receive(new HAC05_tagGCRedPacketDel { DelRedPacketID = [2] });
        Assert.Equal((false, RedPointState.None), (guild.IsRedBagGetBool, guild.redPointStre1.state));
        TestClient.Receive(new HA404_tagGCFamilyRedPacketInfo { RedPacketInfo = [Letter(4, 4)] });
        store.RemoveGuildRedpacks();
        Assert.Equal([3], store.All.Select(static one => one.id));
        Assert.False(guild.IsRedBagGetBool);
    });
}
