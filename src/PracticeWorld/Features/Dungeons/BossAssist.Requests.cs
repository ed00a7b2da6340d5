using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

// Requests for help against a boss. The hero's guild and friends see them on the assist board. Simulated members and friends don't answer there, but
// join the fight, see BossAssistNpcs.
sealed partial class BossAssist
{
    const double RequestSeconds = 600;
    const int MaxRequests = 60, RatioUnit = 10000;

    /// <summary>Finished requests are kept for helpers who can still claim a thank-you gift.</summary>
    sealed class HelpRequests { [JsonPropertyName("Calls")] public List<HelpRequest> Requests = []; }
    /// <summary>Assist points that the hero has earned today.</summary>
    sealed class DailyPoints { [JsonPropertyName("Honour")] public int Points; }

    /// <summary>Guids of players' requests begin with this. Those of simulated players don't.</summary>
    const string PlayerRequestPrefix = "call";

    /// <summary>Open requests by guid: the boss's object id, and when the request expires.</summary>
    readonly Dictionary<string, (uint BossObjectId, double Until)> openRequests = [];

    List<HelpRequest> Requests => World.Saved<HelpRequests>().Requests;
    bool IsOver(HelpRequest helpRequest) => helpRequest.Guid.StartsWith(PlayerRequestPrefix) && !openRequests.ContainsKey(helpRequest.Guid);

    /// <summary>Id of the player whom the hero is helping against this boss, or null.</summary>
    internal uint? GetHelpedPlayer(Hero hero, Monsters.Monster monster) =>
        Find(hero.Saved<HelperData>().AcceptedRequest) is { } helpRequest && openRequests.TryGetValue(helpRequest.Guid, out var openRequest)
        && openRequest.BossObjectId == monster.ID
            ? helpRequest.Player : null;

    /// <summary>Id of the player who asked the hero for help against a boss with this NPC id, or null.</summary>
    internal uint? GetRequester(Hero hero, int bossNpcId) =>
        Find(hero.Saved<HelperData>().AcceptedRequest) is { } helpRequest && helpRequest.BossNpcId == bossNpcId
        && openRequests.ContainsKey(helpRequest.Guid) ? helpRequest.Player : null;
    /// <summary>True if the hero has accepted a request for help against a boss with this NPC id.</summary>
    internal bool IsHelpingAgainst(Hero hero, int bossNpcId) => GetRequester(hero, bossNpcId) is not null;

    /// <summary>True if the hero is in a dungeon of his own, which can have a copy of the boss.</summary>
    bool IsInOtherInstance(Hero hero, HelpRequest helpRequest) =>
        hero.InstanceId != 0 && openRequests.TryGetValue(helpRequest.Guid, out var openRequest)
        && World.Get<Monsters>().Find(openRequest.BossObjectId) is { } boss && boss.Home.InstanceId != hero.InstanceId;

    bool CanSeeRequestOf(Hero hero, uint caller) => hero.ID == caller || Friends.IsInList(hero, GroupType.Friend, caller)
        || World.Get<Guilds>().GetGuild(caller) is { } guild && guild.GetMember(hero.ID) is not null;

    void SendOpenRequests(Hero hero)
    {
        HelpRequest[] requests = [.. Requests.Where(one => openRequests.ContainsKey(one.Guid) && CanSeeRequestOf(hero, one.Player))];
        if (requests.Length > 0) hero.Send(new HB001_tagGCAssistInfoList { AssistInfoList = Array.ConvertAll(requests, one => ToRecord(one, hero)) });
    }

    void Answer(Hero hero, CB010_tagCMRequestAssistBoss request)
    {
        const float sight = 44;
        if (hero.Saved<HelperData>().AcceptedRequest != "" || World.Get<Monsters>().Find(request.ObjID) is not { IsBoss: true } monster
            || monster.Home.InstanceId != hero.InstanceId
            || hero.InstanceId == 0 && monster.Position.DistanceTo(Place.Of(hero)) > sight) return;
        if (World.Get<Guilds>().GetGuild(hero) is null) { Guilds.SendNotice(hero, "DailyQuestwinUnionLimit"); return; }
        if (!Requests.Exists(one => one.Player == hero.ID && openRequests.TryGetValue(one.Guid, out var openRequest)
            && openRequest.BossObjectId == monster.ID))
            CreateRequest(hero, monster);
        int helperCount = World.Get<BossAssistNpcs>().CallHelpers(hero, monster);
        Notices.Send(hero, helperCount > 0 ? "HelpCall_TheyCome" : "HelpCall_Hangs");
    }

    void CreateRequest(Hero hero, Monsters.Monster monster)
    {
        var helpRequest = new HelpRequest($"{PlayerRequestPrefix}-{hero.ID}-{monster.ID}-{Clocks.Now:HHmmss}", hero.ID, hero.Name, hero.Job,
            hero.Level, hero.MapID, monster.Config.NPCID, Dungeons.GetLine(hero));
        Requests.Add(helpRequest);
        if (Requests.Count > MaxRequests) Requests.RemoveAt(0);
        openRequests[helpRequest.Guid] = (monster.ID, Clocks.ExactReal + RequestSeconds);
        foreach (var one in World.OnlineHeroes.Where(one => CanSeeRequestOf(one, hero.ID)))
        {
            one.Send(new HB001_tagGCAssistInfoList { AssistInfoList = [ToRecord(helpRequest, one)] });
            if (one != hero) Notices.Send(one, "HelpCall_Asks", hero.Name, monster.Config.charName);
        }
    }

    /// <summary>Closes requests whose boss is dead, and those that no helper has accepted or followed to the boss for ten minutes.</summary>
    public override void OnUpdate(double seconds)
    {
        if (openRequests.Count == 0) return;
        foreach (var (guid, openRequest) in openRequests.ToArray())
        {
            if (World.Get<Monsters>().Find(openRequest.BossObjectId) is not { } boss) Close(guid);
            else if (HasHelperAt(boss, guid)) ExtendRequest(guid);
            else if (Clocks.ExactReal > openRequest.Until) Close(guid);
        }
    }

    bool HasHelperAt(Monsters.Monster boss, string guid) =>
        World.OnlineHeroes.Any(hero => hero.Saved<HelperData>().AcceptedRequest == guid && DamageRanks.IsNear(hero, boss.Position));

    void ExtendRequest(string guid)
    {
        if (openRequests.TryGetValue(guid, out var openRequest)) openRequests[guid] = openRequest with { Until = Clocks.ExactReal + RequestSeconds };
    }

    void Close(string guid)
    {
        openRequests.Remove(guid);
        foreach (var hero in World.OnlineHeroes)
        {
            hero.Send(new HB002_tagGCClearAssist { AssistGUID = guid });
            if (hero.Saved<HelperData>().AcceptedRequest != guid) continue;
            // Heroes who accepted the request but didn't fight can accept another one.
            StopHelping(hero);
            Notices.Send(hero, "AssistFail");
        }
    }

    /// <summary>
    /// The key of a boss in the setting "AssistAward": 0 for world bosses, 1 for <see cref="BossHome"/>, 2 for <see cref="CrossServerBosses"/>.
    /// </summary>
    static string GetAwardKey(int boss)
    {
        if (ServerTables<WorldBossConfig>.Get(boss) is not null) return "0";
        if (ServerTables<BossHomeConfig>.Get(boss) is not null) return "1";
        return ServerTables<CrossServerBossConfig>.Get(boss) is not null ? "2" : "0";
    }

    /// <summary>Pays assist points for a boss that the hero has helped to defeat.</summary>
    void PayAssistPoints(Hero hero, int boss) => hero.Saved<HelperData>().Points +=
        (uint)PayPoints(hero, (int?)RecordReading.TryParse(ServerTables.Text("AssistAward"))?[GetAwardKey(boss)]?[1] ?? 0);

    /// <summary>Pays assist points up to the daily limit. VIP ranks raise both. Returns how many the hero has got.</summary>
    internal int PayPoints(Hero hero, int points)
    {
        var today = hero.SavedToday<DailyPoints>();
        int dailyLimit = ServerTables.Number("AssistAward", 4) + Features.Vip.GetPrivilege(hero, (int)VipPrivilegeType.AssistXianYuanCoinsAdd);
        points += points * Features.Vip.GetPrivilege(hero, (int)VipPrivilegeType.AssistXianYuanCoinsRatioAdd) / RatioUnit;
        int paid = Math.Clamp(dailyLimit - today.Points, 0, points);
        today.Points += paid;
        if (paid > 0) World.Get<Wallet>().Add(hero, Money.Thanks, (uint)paid);
        return paid;
    }

    public override void OnNewDay(Hero hero)
    {
        SendTodayPoints(hero);
        PlanCall(hero);
    }

    /// <summary>Sends what the board of the helpers shows: the points of today, and all that the hero owns.</summary>
    internal static void SendTodayPoints(Hero hero) => hero.Send(new HB007_tagMCTodayAssistMoneyInfo
    {
        TodayAssistMoney = (ushort)hero.SavedToday<DailyPoints>().Points,
        SocialMoney = (ushort)Math.Min(ushort.MaxValue, Wallet.GetAmount(hero, Money.Thanks)),
    });
}
