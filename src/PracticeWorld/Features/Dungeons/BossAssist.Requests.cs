using Vexal.UI;

namespace PracticeWorld.Features;

// Requests for help against a boss. The hero's guild and friends see them on the assist board; those who are simulated come by themselves.
sealed partial class BossAssist
{
    const double RequestSeconds = 600;
    const int MaxRequests = 60, Whole = 10000;

    /// <summary>Finished requests are kept for helpers who can still claim a thank-you gift.</summary>
    sealed class HelpRequests { public List<HelpRequest> Calls = []; }
    sealed class DailyHonour { public int Honour; }

    /// <summary>Open requests by guid: the boss's object id, and when the request expires.</summary>
    readonly Dictionary<string, (uint Beast, double Until)> open = [];

    List<HelpRequest> Requests => World.Saved<HelpRequests>().Calls;
    bool IsOver(HelpRequest note) => note.Guid.StartsWith("call") && !open.ContainsKey(note.Guid);

    /// <summary>Id of the player whom the hero is helping against this boss, or null.</summary>
    internal uint? GetHelpedPlayer(Hero hero, Monsters.Monster monster) =>
        Find(hero.Saved<HelperData>().AcceptedRequest) is { } note && open.TryGetValue(note.Guid, out var call) && call.Beast == monster.ID
            ? note.Player : null;

    /// <summary>Id of the player who asked the hero for help against a boss with this NPC id, or null.</summary>
    internal uint? GetRequester(Hero hero, int kind) =>
        Find(hero.Saved<HelperData>().AcceptedRequest) is { } note && note.Beast == kind && open.ContainsKey(note.Guid) ? note.Player : null;
    /// <summary>True if the hero has accepted a request for help against a boss with this NPC id.</summary>
    internal bool IsHelpingAgainst(Hero hero, int kind) => GetRequester(hero, kind) is not null;

    bool CanSeeRequestOf(Hero hero, uint caller) => hero.ID == caller || Friends.Is(hero, GroupType.Friend, caller)
        || World.Get<Guilds>().GetGuild(caller) is { } house && house.GetMember(hero.ID) is not null;

    void SendOpenRequests(Hero hero)
    {
        HelpRequest[] requests = [.. Requests.Where(one => open.ContainsKey(one.Guid) && CanSeeRequestOf(hero, one.Player))];
        if (requests.Length > 0) hero.Send(new HB001_tagGCAssistInfoList { AssistInfoList = Array.ConvertAll(requests, ToRecord) });
    }

    void Answer(Hero hero, CB010_tagCMRequestAssistBoss request)
    {
        const float sight = 44;
        if (hero.Saved<HelperData>().AcceptedRequest != "" || World.Get<Monsters>().Find(request.ObjID) is not { IsBoss: true } monster
            || monster.Home.InstanceId != hero.InstanceId || monster.Position.DistanceTo(Place.Of(hero)) > sight) return;
        if (World.Get<Guilds>().GetGuild(hero) is null) { Guilds.SendNotice(hero, "DailyQuestwinUnionLimit"); return; }
        if (!Requests.Exists(one => one.Player == hero.ID && open.TryGetValue(one.Guid, out var call) && call.Beast == monster.ID))
            CreateRequest(hero, monster);
        int come = World.Get<BossAssistNpcs>().CallHelpers(hero, monster);
        Notices.Send(hero, come > 0 ? "HelpCall_TheyCome" : "HelpCall_Hangs");
    }

    void CreateRequest(Hero hero, Monsters.Monster monster)
    {
        var note = new HelpRequest($"call-{hero.ID}-{monster.ID}-{Clocks.Device:HHmmss}", hero.ID, hero.Name, hero.Job, hero.Level, hero.MapID,
            monster.Config.NPCID, Dungeons.GetLine(hero));
        Requests.Add(note);
        if (Requests.Count > MaxRequests) Requests.RemoveAt(0);
        open[note.Guid] = (monster.ID, Clocks.ExactReal + RequestSeconds);
        foreach (var one in World.OnlineHeroes.Where(one => CanSeeRequestOf(one, hero.ID)))
        {
            one.Send(new HB001_tagGCAssistInfoList { AssistInfoList = [ToRecord(note)] });
            if (one != hero) Notices.Send(one, "HelpCall_Asks", hero.Name, monster.Config.charName);
        }
    }

    /// <summary>Closes requests that have expired or whose boss is dead.</summary>
    public override void OnUpdate(double seconds)
    {
        if (open.Count == 0) return;
        foreach (var (guid, call) in open.ToArray())
            if (Clocks.ExactReal > call.Until || World.Get<Monsters>().Find(call.Beast) is null) Close(guid);
    }

    void Close(string guid)
    {
        open.Remove(guid);
        foreach (var hero in World.OnlineHeroes)
        {
            hero.Send(new HB002_tagGCClearAssist { AssistGUID = guid });
            // Heroes who accepted the request but didn't fight can accept another one.
            if (hero.Saved<HelperData>().AcceptedRequest == guid) Stop(hero);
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

    /// <summary>Pays assist points for a boss that the hero has helped to defeat, up to the daily limit.</summary>
    void PayAssistPoints(Hero hero, int boss)
    {
        int worth = (int?)RecordReading.TryParse(ServerTables.Text("AssistAward"))?[GetAwardKey(boss)]?[1] ?? 0;
        var today = hero.SavedToday<DailyHonour>();
        // VIP ranks raise both the points for a boss and the daily limit.
        int most = ServerTables.Number("AssistAward", 4) + Features.Vip.GetPrivilege(hero, (int)VipPrivilegeType.AssistXianYuanCoinsAdd);
        worth += worth * Features.Vip.GetPrivilege(hero, (int)VipPrivilegeType.AssistXianYuanCoinsRatioAdd) / Whole;
        int paid = Math.Clamp(most - today.Honour, 0, worth);
        if (paid == 0) return;
        today.Honour += paid;
        hero.Saved<HelperData>().Honour += (uint)paid;
        World.Get<Wallet>().Add(hero, Money.Thanks, (uint)paid);
        SendTodayPoints(hero);
    }

    public override void OnNewDay(Hero hero) => SendTodayPoints(hero);
    static void SendTodayPoints(Hero hero) =>
        hero.Send(new HB007_tagMCTodayAssistMoneyInfo { TodayAssistMoney = (ushort)hero.SavedToday<DailyHonour>().Honour });
}
