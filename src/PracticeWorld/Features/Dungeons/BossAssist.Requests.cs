using Vexal.UI;

namespace PracticeWorld.Features;

// Heroes ask for help against the beast that they fight. Their guild and their friends read it, and whoever of them nobody plays comes by himself.
sealed partial class BossAssist
{
    const double Waits = 600;
    const int Remembered = 60, Whole = 10000;

    /// <summary>They stay readable for those who still have to be thanked.</summary>
    sealed class HelpRequests { public List<HelpRequest> Calls = []; }
    sealed class DailyHonour { public int Honour; }

    /// <summary>Whom each open call is about, by its number.</summary>
    readonly Dictionary<string, (uint Beast, double Until)> open = [];

    List<HelpRequest> Calls => World.Saved<HelpRequests>().Calls;
    bool IsOver(HelpRequest note) => note.Guid.StartsWith("call") && !open.ContainsKey(note.Guid);

    /// <summary>Somebody of flesh and blood whom he has promised to help against that one.</summary>
    internal uint? WhomHelps(Hero hero, Monsters.Monster beast) =>
        Find(hero.Saved<HelperData>().Answers) is { } note && open.TryGetValue(note.Guid, out var call) && call.Beast == beast.ID ? note.Player : null;

    /// <summary>Who has called him against one of that kind.</summary>
    internal uint? Caller(Hero hero, int kind) => Find(hero.Saved<HelperData>().Answers) is { } note && note.Beast == kind && open.ContainsKey(note.Guid) ? note.Player : null;
    /// <summary>He is on his way to somebody who has called against one of that kind.</summary>
    internal bool Answers(Hero hero, int kind) => Caller(hero, kind) is not null;

    bool Concerns(Hero hero, uint caller) => hero.ID == caller || Friends.Is(hero, GroupType.Friend, caller)
        || World.Get<Guilds>().Of(caller) is { } house && house.Of(hero.ID) is not null;

    void ShowCalls(Hero hero)
    {
        HelpRequest[] some = [.. Calls.Where(one => open.ContainsKey(one.Guid) && Concerns(hero, one.Player))];
        if (some.Length > 0) hero.Send(new HB001_tagGCAssistInfoList { AssistInfoList = Array.ConvertAll(some, Shown) });
    }

    void Answer(Hero hero, CB010_tagCMRequestAssistBoss wish)
    {
        const float sight = 44;
        if (hero.Saved<HelperData>().Answers != "" || World.Get<Monsters>().Find(wish.ObjID) is not { IsGreat: true } beast
            || beast.Home.InstanceId != hero.InstanceId || beast.At.DistanceTo(Place.Of(hero)) > sight) return;
        if (World.Get<Guilds>().Of(hero) is null) { Guilds.Notice(hero, "DailyQuestwinUnionLimit"); return; }
        if (!Calls.Exists(one => one.Player == hero.ID && open.TryGetValue(one.Guid, out var call) && call.Beast == beast.ID)) Hang(hero, beast);
        int come = World.Get<BossAssistNpcs>().Come(hero, beast);
        Notices.Send(hero, come > 0 ? "HelpCall_TheyCome" : "HelpCall_Hangs");
    }

    void Hang(Hero hero, Monsters.Monster beast)
    {
        var note = new HelpRequest($"call-{hero.ID}-{beast.ID}-{Clocks.Device:HHmmss}", hero.ID, hero.Name, hero.Job, hero.Level, hero.MapID, beast.Config.NPCID, Dungeons.LineOf(hero));
        Calls.Add(note);
        if (Calls.Count > Remembered) Calls.RemoveAt(0);
        open[note.Guid] = (beast.ID, Clocks.ExactReal + Waits);
        foreach (var one in World.OnlineHeroes.Where(one => Concerns(one, hero.ID)))
        {
            one.Send(new HB001_tagGCAssistInfoList { AssistInfoList = [Shown(note)] });
            if (one != hero) Notices.Send(one, "HelpCall_Asks", hero.Name, beast.Config.charName);
        }
    }

    /// <summary>The beast is gone, or has been left alone: nobody needs to come any more.</summary>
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
            // Who came too late stays where he is, and is free again.
            if (hero.Saved<HelperData>().Answers == guid) Stop(hero);
        }
    }

    /// <summary>The key of a boss in the row "AssistAward": 0 for the open country, 1 for the inn, 2 for bosses on the other server.</summary>
    static string AwardKeyOf(int boss)
    {
        if (ServerTables<WorldBossConfig>.Get(boss) is not null) return "0";
        if (ServerTables<BossHomeConfig>.Get(boss) is not null) return "1";
        return ServerTables<CrossServerBossConfig>.Get(boss) is not null ? "2" : "0";
    }

    /// <summary>Pays Helper's Honour for a boss that the hero has helped to defeat, up to the limit of the day.</summary>
    void Honour(Hero hero, int boss)
    {
        int worth = (int?)RecordReading.TryParse(ServerTables.Text("AssistAward"))?[AwardKeyOf(boss)]?[1] ?? 0;
        var today = hero.SavedToday<DailyHonour>();
        // Guests of honour get more for each boss, and their limit is higher.
        int most = ServerTables.Number("AssistAward", 4) + Features.Vip.Privilege(hero, (int)VipPrivilegeType.AssistXianYuanCoinsAdd);
        worth += worth * Features.Vip.Privilege(hero, (int)VipPrivilegeType.AssistXianYuanCoinsRatioAdd) / Whole;
        int paid = Math.Clamp(most - today.Honour, 0, worth);
        if (paid == 0) return;
        today.Honour += paid;
        hero.Saved<HelperData>().Honour += (uint)paid;
        World.Get<Wallet>().Add(hero, Money.Thanks, (uint)paid);
        TellHonour(hero);
    }

    public override void OnNewDay(Hero hero) => TellHonour(hero);
    static void TellHonour(Hero hero) => hero.Send(new HB007_tagMCTodayAssistMoneyInfo { TodayAssistMoney = (ushort)hero.SavedToday<DailyHonour>().Honour });
}
