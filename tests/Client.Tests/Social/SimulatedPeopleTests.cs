using Newtonsoft.Json.Linq;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Social;

public class SimulatedPeopleTests
{
    /// <summary>Facts about a player, and the names of the fields that contain them in different records.</summary>
    static readonly Dictionary<string, string[]> factFields = new()
    {
        ["id"] = ["PlayerID", "ID", "AskID", "LeaderID", "CallPlayerID"], ["job"] = ["Job", "PlayeJob", "Type2"], ["level"] = ["LV", "PlayerLV"],
        ["hero rank"] = ["RealmLV", "LeaderOfficialRank", "OfficialRank", "Value1"], ["power"] = ["FightPower", "PlayeFightPower"],
    };
    static readonly string[] nameFields = ["Name", "PlayerName", "Name1", "SrcName", "LeaderName", "CallPlayerName"];
    /// <summary>Rankings by a fact that other records have, too.</summary>
    static readonly Dictionary<RankType, string> factRankings = new()
    {
        [RankType.Level] = "level", [RankType.FightPower] = "power", [RankType.OpenServerFightPower] = "power",
    };

    readonly List<(string Name, string Fact, string Value, string Record)> facts = [];

    /// <summary>Collects the facts about all players whom a record names.</summary>
    void Read(object record)
    {
        string title = record.GetType().Name;
        var fields = record.GetType().GetFields();
        string Get(string[] names) => $"{Array.Find(fields, field => names.Contains(field.Name))?.GetValue(record)}".TrimEnd('\0');
        void Add(string name, string fact, string value) { if (value != "") facts.Add((name, fact, value, title)); }
        if (Get(nameFields) is not "" and var name)
        {
            // On a map a player has another id.
            foreach (var (fact, names) in factFields) if (fact != "id" || record is not H0434_tagAreaPlayerAppearEx) Add(name, fact, Get(names));
            // A chat message has the level in its digits, an old one that of its time.
            if (record is not HB311_tagGCTalkCache.tagInfo && Get(["Extras"]) is { Length: > 7 } digits)
                Add(name, "level", $"{int.Parse(digits[^4..])}");
        }
        if (record is HA705_tagSCQueryPlayerCacheResult profile && JObject.Parse(profile.PropData) is var data)
            foreach (var (fact, names) in factFields) Add($"{data["Name"]}", fact, $"{data[names[0]]}");
        if (record is H1001_tagBillboard ranking && factRankings.TryGetValue((RankType)ranking.Type, out var ranked))
            foreach (var row in ranking.Billboard) Add(row.Name1, ranked, $"{row.CmpValue}");
        foreach (var list in fields.Select(field => field.GetValue(record)).OfType<object[]>())
            foreach (object one in list) if (one is not string) Read(one);
    }

    [Fact]
    public void Somebody_has_the_same_id_job_level_rank_and_power_in_all_lists() => Fresh.Run(() =>
    {
        using var world = new TestWorld(160);
        void Listen() => world.Hero.OnSent = record => { world.Sent.Add(record); Read(record); };
        Listen();
        world.Do(() => world.Get<Guilds>().AddHero(world.Hero, world.Get<Guilds>().All[0], GuildData.Leader));
        AskForLists(world);
        MeetEverybody(world);
        // Neither the hero's next levels nor a new login change the others.
        world.Hero.Level = 190;
        facts.RemoveAll(one => one.Name == world.Hero.Name);
        world.Restart();
        Listen();
        AskForLists(world);
        VisitDungeons(world);
        Faults.AssertNone(from one in facts.Distinct() group $"{one.Value} ({one.Record})" by (one.Name, one.Fact) into said
            where said.DistinctBy(static value => value.Split(' ')[0]).Count() > 1
            select $"{said.Key.Name}, {said.Key.Fact}: {string.Join(", ", said)}");
    });

    void AskForLists(TestWorld world)
    {
        foreach (var ranking in Enum.GetValues<RankType>()) world.Ask(new C1001_tagCWatchBillboard { Type = (byte)ranking });
        foreach (GameNetPackBasic list in (GameNetPackBasic[])
        [
            new C0F07_tagCGetFamilyInfo(), new CA401_tagCGViewFamilyPage { ShowCount = 10 }, new CA9A3_tagCGQueryRecommendFriends(),
            new CA412_tagCGPySearchFamily { IsSearching = 100, MaxCount = 16 }, new CC001_tagCGViewCrossPKBillboard { ZoneID = 1, SeasonID = 1 },
            new CB905_tagCGQueryRecommendNearbyPlayer(), new CB906_tagCGQueryTagMapTeam { TagMapID = MapIds.FairyLand },
        ]) world.Ask(list);
        // Friends, help requests, red packets and old chat messages come with the login.
        world.Do(() => world.World.ForEachFeature(feature => feature.OnLogin(world.Hero)));
        foreach (uint id in GetIds()) world.Ask(new CA212_tagCMViewPlayerInfo { PlayerID = id });
    }

    uint[] GetIds() => [.. facts.Where(static one => one.Fact == "id").Select(static one => uint.Parse(one.Value)).Distinct()];

    /// <summary>The hero makes friends with everybody, talks to him and invites him to his team.</summary>
    void MeetEverybody(TestWorld world)
    {
        foreach (uint id in GetIds())
        {
            world.Ask(new CB301_tagCGAddFriend { TagID = id });
            world.Ask(new CB306_tagCGViewPlayerShortInfo { PlayerID = id });
            world.Ask(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = id, Content = "Hello" });
            world.Ask(new C0201_tagCTalkGong { Content = "Hello" });
            world.Ask(new C0203_tagCTalkBang { Content = "Hello" });
            world.Ask(new CB901_tagCGCreateTeam());
            world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = id });
            world.Wait(5);
            world.Ask(new C0907_tagCLeaveTeam());
        }
    }

    /// <summary>Others fight the mount boss together with the hero, or offer to help him.</summary>
    static void VisitDungeons(TestWorld world)
    {
        // The mount boss comes half an hour after noon.
        world.Wait(1900);
        foreach (var (map, instance) in ((int, int)[])[(MapIds.MountBoss, MapIds.MountBoss * 10), (MapIds.FairyLand, 1)])
        {
            world.Hero.InstanceId = 0;
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = (ushort)map });
            world.Do(() =>
            {
                (world.Hero.MapID, world.Hero.InstanceId, world.Hero.IsInWorld) = ((ushort)map, instance, true);
                world.World.ForEachFeature(feature => feature.OnMapEntered(world.Hero));
            });
        }
    }

    [Fact]
    public void Questions_get_answers_and_no_two_are_the_same()
    {
        using var world = new TestWorld();
        world.Do(() => world.Get<Guilds>().AddHero(world.Hero, world.Get<Guilds>().All[0], GuildData.MemberDuty));
        HashSet<string> answers = [];
        for (int i = 0; i < 5; i++)
        {
            world.Ask(new C0209_tagCTalkMiFix { TalkType = 1, PlayerID = Travellers.All[0].ID, Content = $"What about number {i}" });
            world.Wait(5);
            Assert.True(answers.Add(world.Sent.OfType<H0206_tagTalkMi>().Single(static one => one.PlayerID == Travellers.All[0].ID).Content));
        }
        world.Ask(new C0201_tagCTalkGong { Content = "Does anybody know the ferryman?" });
        world.Wait(5);
        Assert.Contains(world.Sent.OfType<H0201_tagTalkGong>(), one => one.PlayerID != world.Hero.ID);
        world.Ask(new C0203_tagCTalkBang { Content = "Is the soup ready?" });
        world.Wait(5);
        Assert.Contains(world.Sent.OfType<H0203_tagTalkBang>(), one => one.PlayerID != world.Hero.ID);
    }
}
