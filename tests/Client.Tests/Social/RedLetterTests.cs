using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Money_ = PracticeWorld.Features.Wallet;

namespace Client.Tests.Social;

/// <summary>Red packets: which players can open which, how the money is shared, and how the client reads the records.</summary>
public class RedLetterTests
{
    static uint Purse(Hero hero) => Money_.Of(hero, Money.BoundDiamonds);

    static void Pass(Counter world, double seconds)
    {
        world.Clock.Move(seconds);
        world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0)));
    }

    static HA404_tagGCFamilyRedPacketInfo.tagRedPacketInfo? Last(Counter world) => world.Heard.OfType<HA404_tagGCFamilyRedPacketInfo>().LastOrDefault()?.RedPacketInfo.LastOrDefault();

    static HA405_tagGCFamilyRedPacketGrabInfo? Open(Counter world, Hero hero, uint letter)
    {
        world.Ask(new CAB12_tagCMGrabFamilyRedPacket { RedPaketID = letter }, hero);
        return world.Last<HA405_tagGCFamilyRedPacketGrabInfo>();
    }

    /// <summary>The hero reaches a level and sends a red packet to everyone. Returns its id.</summary>
    static uint Give(Counter world, Hero hero, int deed = 9501)
    {
        Pass(world, 3);
        world.Ask(new CA542_tagMCGetSuccessAward { SuccID = (uint)deed }, hero);
        Pass(world, 0);
        return Last(world)!.RedPacketID;
    }

    [Fact]
    public void ALetterIsForEverybodyOnceAndNeverHoldsMoreThanItDoes() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        uint letter = Give(world, ann);
        uint had = Purse(ben);
        uint got = Open(world, ben, letter)!.GrabInfo.Single(static one => one.Name == "Ben").MoneyNum, now = Purse(ben);
        Assert.Equal(had + got, now);
        Assert.NotEqual(0u, got);
        Open(world, ben, letter);
        Assert.Equal(now, Purse(ben));
        world.Ask(new CA542_tagMCGetSuccessAward { SuccID = 9501 }, ann);
        Assert.Null(world.Last<HA404_tagGCFamilyRedPacketInfo>());

        // Simulated players take the other shares.
        for (int i = 0; i < 12; i++) Pass(world, 15);
        var shares = Open(world, ann, letter)!.GrabInfo;
        Assert.Equal((10, 30L), (shares.Length, shares.Sum(static one => one.MoneyNum)));
        Assert.DoesNotContain(shares, static one => one.Name == "Ann" || one.MoneyNum == 0);
    });

    [Fact]
    public void FiveOfOthersADayAndOnesOwnBesides() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 95);
        var (ann, ben) = (world.Hero, world.Add("Ben", 95));
        uint[] letters = [.. new[] { 9501, 9502, 9503 }.Select(deed => Give(world, ann, deed)), .. new[] { 9501, 9502, 9503 }.Select(deed => Give(world, ben, deed))];
        var cai = world.Add("Cai", 95);
        for (int i = 0; i < 5; i++) Assert.NotNull(Open(world, cai, letters[i]));
        Assert.Null(Open(world, cai, letters[5]));
        Assert.Equal("OpenRedBag4", world.Last<H0212_tagNotifyCode>()!.Msg);
        Assert.NotNull(Open(world, cai, Give(world, cai)));
        // These packets can be sent only in the server's first week.
        Pass(world, 8 * 86400);
        world.Ask(new CA542_tagMCGetSuccessAward { SuccID = 9502 }, cai);
        Pass(world, 0);
        Assert.Null(Last(world));
    });

    // Founding a guild costs nothing while there are few: three new ones on a Tuesday must not mean three more packets.
    [Fact]
    public void TuesdayBringsOnePacketHoweverManyGuildsAHeroFounds() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 60);
        world.Clock.Start = new(2026, 1, 6, 12, 0, 0);
        var packets = new HashSet<uint>();
        for (ushort name = 1; name <= 3; name++)
        {
            world.Ask(new CA404_tagCGPyCreatFamily { FakeID = name, Name = "" });
            Pass(world, 3);
            world.Do(() =>
            {
                packets.UnionWith(world.Get<RedPackets>().Letters.Where(static packet => packet.Type == 4).Select(static packet => packet.Id));
                var guild = world.Get<Guilds>().Of(world.Hero)!;
                guild.Members.RemoveAll(static member => member.IsNeighbour);
            });
            world.Ask(new C0F0A_tagCLeaveFamily());
        }
        Assert.Single(packets);
    });

    [Fact]
    public void APlaceGivesItsLetterInTheEveningAndKeepsAShareForEachHero() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 30);
        var ann = world.Hero;
        world.Do(() => world.Get<Campaigns>().Set(Operation.FestivalRedpack, 3));
        Pass(world, 3600);
        Assert.DoesNotContain(world.Heard.OfType<HA404_tagGCFamilyRedPacketInfo>().SelectMany(static one => one.RedPacketInfo),
            static one => one.GetWay == RedPackConfig.FESTIVALSYSTEMREDPACK2);
        Pass(world, 8 * 3600);
        var letter = world.Heard.OfType<HA404_tagGCFamilyRedPacketInfo>().SelectMany(static one => one.RedPacketInfo)
            .Last(static one => one.GetWay == RedPackConfig.FESTIVALSYSTEMREDPACK2);
        Assert.Equal(new DateTime(2018, 1, 1, 20, 30, 0), TimeUtility.GetTime(letter.Time));
        for (int i = 0; i < 40; i++) Pass(world, 15);
        uint had = Purse(ann);
        Open(world, ann, letter.RedPacketID);
        Assert.True(Purse(ann) > had);
        Pass(world, 4 * 3600);
        Assert.Contains(letter.RedPacketID, world.Heard.OfType<HAC05_tagGCRedPacketDel>().SelectMany(static one => one.DelRedPacketID));
    });

    /// <summary>A festival task asks for three opened packets a day. One comes from the map, the others from simulated players.</summary>
    [Fact]
    public void AHeroWhoComesLateCanOpenThreeLetters() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 30);
        world.Do(() => world.Get<Campaigns>().Set(Operation.FestivalRedpack, 3));
        world.Hero.IsInWorld = false;
        Pass(world, 10 * 3600);
        var ben = world.Add("Ben");
        var opened = new HashSet<uint>();
        for (int i = 0; i < 40; i++)
        {
            Pass(world, 30);
            foreach (uint letter in world.Heard.OfType<HA404_tagGCFamilyRedPacketInfo>().SelectMany(static one => one.RedPacketInfo)
                .Select(static one => one.RedPacketID).Distinct().Except(opened).ToArray())
                if (Open(world, ben, letter)?.GrabInfo.Any(static one => one.Name == "Ben") == true) opened.Add(letter);
        }
        Assert.True(opened.Count >= 3, $"{opened.Count} letters in twenty minutes");
    });

    [Fact]
    public void AGuildsLetterWaitsForWhoeverHasEarnedIt() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        world.Do(() =>
        {
            var house = world.Get<Guilds>().Houses[0];
            foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().Join(hero, house, hero == ann ? GuildData.Leader : GuildData.Plain);
            house.Members.RemoveAll(static one => one.Duty == GuildData.Leader && one.IsNeighbour);
            world.Get<RedPackets>().ForGuild(house, RedPackets.Dined);
        });
        var held = Last(world)!;
        Assert.Equal((ann.ID, 0), (held.PlayerID, held.State));
        Assert.Null(Open(world, ben, held.RedPacketID));
        world.Ask(new CA608_tagCMSendFamilyRedPacket { RedPacketID = held.RedPacketID, PacketCnt = 3, Wish = "Hm" }, ben);
        Assert.Null(Last(world));
        world.Ask(new CA608_tagCMSendFamilyRedPacket { RedPacketID = held.RedPacketID, PacketCnt = 3, Wish = "Hm" }, ann);
        Assert.Equal((10, 1, "Hm"), (Last(world)!.PacketCnt, Last(world)!.State, Last(world)!.Wish));
        Assert.NotNull(Open(world, ben, held.RedPacketID));
    });

    /// <summary>A world in which Ann has 300 diamonds and this VIP rank.</summary>
    static Counter WithGuest(int rank)
    {
        var world = new Counter(level: 60);
        var ann = world.Hero;
        world.Do(() =>
        {
            world.Get<Guilds>().Join(ann, world.Get<Guilds>().Houses[0]);
            while (Vip.Rank(ann) < rank) world.Get<Vip>().GrantFullDay(ann);
            world.Get<Money_>().Pay(ann, Money.Diamonds, Money_.Of(ann, Money.Diamonds));
            world.Get<Money_>().Add(ann, Money.Diamonds, 300);
        });
        return world;
    }

    /// <summary>The diamonds that Ann pays when she tries to put each of these amounts into a packet for her guild.</summary>
    [Theory]
    [InlineData(6, "150 50 0 0", 150, 50, 1, 1000)]
    [InlineData(6, "0 200 0 0", 201, 200, 200, 1)]
    [InlineData(5, "0 0 0 0", 1, 1, 1, 1)]
    public void GuestsOfHonourGiveTheirOwnUpToASumADay(int rank, string paid, params int[] amounts) => Fresh.Run(() =>
    {
        using var world = WithGuest(rank);
        uint Gives(int amount)
        {
            uint before = Money_.Of(world.Hero, Money.Diamonds);
            world.Ask(new CA608_tagCMSendFamilyRedPacket { MoneyNum = (ushort)amount, PacketCnt = 1, Wish = "" });
            return before - Money_.Of(world.Hero, Money.Diamonds);
        }
        Assert.Equal(paid, string.Join(' ', amounts.Select(Gives)));
    });

    [Fact]
    public void TheLastShareIsAllThatIsLeft() => Fresh.Run(static () =>
    {
        using var world = WithGuest(RedPackConfig.MinVipLevel);
        world.Ask(new CA608_tagCMSendFamilyRedPacket { MoneyNum = 150, PacketCnt = 1, Wish = "" });
        Assert.Equal(150u, Open(world, world.Hero, Last(world)!.RedPacketID)!.GrabInfo.Single().MoneyNum);
    });

    [Fact]
    public void DiamondsOfAnUnopenedPacketComeBackAfterTwoMidnights() => Fresh.Run(static () =>
    {
        using var world = WithGuest(RedPackConfig.MinVipLevel);
        world.Ask(new CA608_tagCMSendFamilyRedPacket { MoneyNum = 150, PacketCnt = 3, Wish = "" });
        uint got = Open(world, world.Hero, Last(world)!.RedPacketID)!.GrabInfo.Single().MoneyNum;
        uint Returned() => (uint)world.Hero.Saved<Mail.Mailbox>().Letters.Sum(static letter => letter.Text.Contains("RedLetter_Rest") ? letter.Diamonds : 0);
        Assert.Equal(0u, Returned());
        Pass(world, 2 * 86400);
        Pass(world, 86400);
        Assert.Equal(150 - got, Returned());
    });

    [Fact]
    public void WhatCanBeOpenedLiesOnTop()
    {
        RedEnvelope Letter(int id, int state, uint time) => new(id) { state = state, time = time };
        RedEnvelope[] letters =
            [Letter(1, RedEnvelope.Taken, 9), Letter(2, RedEnvelope.Open, 1), Letter(3, RedEnvelope.NotGiven, 5), Letter(4, RedEnvelope.Open, 2)];
        Assert.Equal([4, 2, 3, 1], RedEnvelope.Sort(letters).Select(static one => one.id));
    }

    /// <summary>Packets and auction lots belong to the guild, not to its members at the time.</summary>
    [Fact]
    public void WhoeverComesToAGuildFindsWhatIsItsOwnAndLeavesTheRest() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 60);
        var ann = world.Hero;
        world.Do(() =>
        {
            var (guilds, letters) = (world.Get<Guilds>(), world.Get<RedPackets>());
            var (old, other) = (guilds.Houses[0], guilds.Houses[1]);
            letters.ForGuild(other, RedPackets.Dined);
            world.Get<Auctions>().OfferWon(other.Id, ann.ID, [], [new(3303)]);
            guilds.Join(ann, old, GuildData.Leader);
            old.Members.RemoveAll(static one => one.Duty == GuildData.Leader && one.IsNeighbour);
            letters.ForGuild(old, RedPackets.Dined);
        });
        uint held = Last(world)!.RedPacketID;
        world.Do(() =>
        {
            world.Heard.Clear();
            world.Get<Guilds>().Houses[0].Members.RemoveAll(one => one.Id == ann.ID);
            world.Get<Guilds>().Join(ann, world.Get<Guilds>().Houses[1]);
        });
        Assert.Equal(1, Last(world)!.State);
        Assert.Single(world.Last<HB505_tagGCFamilyAuctionItemInfo>()!.AuctionItemList);
        world.Ask(new CA608_tagCMSendFamilyRedPacket { RedPacketID = held, PacketCnt = 3, Wish = "Hm" }, ann);
        Assert.Null(Last(world));
    });

    [Fact]
    public void NoLetterOfAGuildStaysWithWhoeverHasLeft() => Fresh.Run(static () =>
    {
        Meadow.Begin();
        var (store, guild) = (RedEnvelopeModel.Instance, RedPacketModel.Instance);
        static HA404_tagGCFamilyRedPacketInfo.tagRedPacketInfo Letter(uint id, byte type) =>
            new() { RedPacketID = id, PlayerID = 7, Name = "Mei", GetWay = type, State = 1, PacketCnt = 2, MoneyNum = 9, Wish = "" };
        Meadow.Tell(new HA404_tagGCFamilyRedPacketInfo
        {
            IsAll = 1, RedPacketInfo = [Letter(1, 4), Letter(2, 4), Letter(3, RedPackConfig.FESTIVALTASKREDPACKTYPE)],
        });
        Assert.Equal((true, RedPointState.Simple), (guild.IsRedBagGetBool, guild.redPointStre1.state));
        // Two other players have shared the packet, so none is left for the hero.
        Meadow.Tell(new HA405_tagGCFamilyRedPacketGrabInfo { RedPacketID = 1, GrabInfo = [new() { Name = "Bo", MoneyNum = 4 }, new() { Name = "Cai", MoneyNum = 5 }] });
        Assert.True(store.TryGetEnvelope(1, out var gone) && gone.state == RedEnvelope.Empty);
        Meadow.Tell(new HAC05_tagGCRedPacketDel { DelRedPacketID = [2] });
        Assert.Equal((false, RedPointState.None), (guild.IsRedBagGetBool, guild.redPointStre1.state));
        Meadow.Tell(new HA404_tagGCFamilyRedPacketInfo { RedPacketInfo = [Letter(4, 4)] });
        store.RemoveGuildRedpacks();
        Assert.Equal([3], store.All.Select(static one => one.id));
        Assert.False(guild.IsRedBagGetBool);
    });
}
