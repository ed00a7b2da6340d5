using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// The assist board: players ask for help against bosses, and thank their helpers with a gift. Some requests come from simulated players.
/// </summary>
sealed partial class BossAssist : Feature
{
    const int ThanksGiftId = 79001, Function = FuncIds.Assist;
    const string EndReason = "BossAssistOver";

    sealed record HelpRequest(string Guid, uint Player, string Name, byte Job, ushort Level, ushort Map,
        [property: JsonPropertyName("Beast")] int BossNpcId, int Line = 0);

    sealed class HelperData
    {
        public bool Listed;
        [JsonPropertyName("Answers")] public string AcceptedRequest = "";
        /// <summary>Requests that the hero has fulfilled.</summary>
        public List<string> Done = [];
        /// <summary>Requests for which the hero can still claim a thank-you gift.</summary>
        public List<string> Thanks = [];
        /// <summary>Copies of the requests in <see cref="Thanks"/>, because the board forgets old ones.</summary>
        public Dictionary<string, HelpRequest> Helped = [];
        /// <summary>All assist points that the hero has ever earned.</summary>
        [JsonPropertyName("Honour")] public uint Points;
    }

    internal static uint GetTotalPoints(Hero hero) => hero.Saved<HelperData>().Points;

    /// <summary>Here the level only says from which one on heroes see the request. Who asks is said by <see cref="PlayerDirectory"/>.</summary>
    static readonly HelpRequest[] simulatedRequests =
    [
        new("note-warden", 9103, "", 0, 22, MapIds.BambooPass, 13016),
        new("note-lantern", 9108, "", 0, 31, MapIds.LanternMarsh, 13027),
        new("note-kiln", 9106, "", 0, 47, MapIds.RedTerraces, 13033),
    ];

    HelpRequest? Find(string guid) =>
        Array.Find(simulatedRequests, one => one.Guid == guid.TrimEnd('\0')) ?? Requests.Find(one => one.Guid == guid.TrimEnd('\0'));

    /// <summary>The request whose thank-you gift comes next. Requests that no longer exist are skipped.</summary>
    HelpRequest? GetNextThanks(HelperData helper)
    {
        while (helper.Thanks is [var guid, ..])
        {
            if ((helper.Helped.GetValueOrDefault(guid) ?? Find(guid)) is { } helpRequest) return helpRequest;
            helper.Thanks.RemoveAt(0);
        }
        return null;
    }

    public override void OnLogin(Hero hero)
    {
        var helper = hero.Saved<HelperData>();
        GetNextThanks(helper);
        hero.Send(new HB205_tagMCHelpBattleCheckInResult { IsOK = (byte)(helper.Listed ? 1 : 0) });
        hero.Send(new HB006_tagGCCanGetAssistThanksGiftCount { CanGetCount = (byte)helper.Thanks.Count });
        SendBoard(hero);
        SendTodayPoints(hero);
        // The client has forgotten whom the hero helps. A request that ended while he was offline would keep him from asking for help himself.
        if (Find(helper.AcceptedRequest) is { } accepted && !IsOver(accepted)) SendAcceptedRequest(hero, accepted);
        else helper.AcceptedRequest = "";
        PlanCall(hero);
    }

    public override void OnLevelUp(Hero hero) => SendSimulatedRequests(hero);
    /// <summary>Sends the open requests of the guild that the hero has joined.</summary>
    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity == HeroActivity.JoinedGuild) SendOpenRequests(hero);
    }

    /// <summary>Sends the whole board. This is also needed after the hero has left a guild, because the client clears the board then.</summary>
    internal void SendBoard(Hero hero)
    {
        SendSimulatedRequests(hero);
        SendOpenRequests(hero);
    }

    /// <summary>Sends the simulated players' requests that the hero has not fulfilled yet.</summary>
    void SendSimulatedRequests(Hero hero)
    {
        if (!Functions.IsOpen(hero, Function)) return;
        hero.Send(new HB001_tagGCAssistInfoList
        {
            AssistInfoList = [.. simulatedRequests.Where(one => one.Level <= hero.Level + 5 && !hero.Saved<HelperData>().Done.Contains(one.Guid))
                .Select(one => ToRecord(one, hero))],
        });
    }

    HB001_tagGCAssistInfoList.tagAssistInfo ToRecord(HelpRequest request, Hero viewer)
    {
        var person = World.Get<PlayerDirectory>().Find(request.Player, viewer)!.Value;
        return new()
        {
            AssistGUID = request.Guid, PlayerID = person.ID, PlayerName = person.Name, Job = person.Job, LV = person.Level,
            RealmLV = (byte)person.Realm, MapID = request.Map, LineID = (uint)request.Line, NPCID = (uint)request.BossNpcId, ExData = "",
        };
    }

    void Answer(Hero hero, CB105_tagCMHelpBattleCheckIn request)
    {
        hero.Saved<HelperData>().Listed = true;
        hero.Send(new HB205_tagMCHelpBattleCheckInResult { IsOK = 1, IsLogin = 1 });
        PlanCall(hero);
    }

    void Answer(Hero hero, CB012_tagCGStartAssistBoss request)
    {
        if (Find(request.AssistGUID) is not { } helpRequest || hero.Saved<HelperData>().Done.Contains(helpRequest.Guid) || IsOver(helpRequest))
        {
            Notices.Send(hero, "AssistIsGone");
            return;
        }
        if (helpRequest.Player == hero.ID) return;
        hero.Saved<HelperData>().AcceptedRequest = helpRequest.Guid;
        ExtendRequest(helpRequest.Guid);
        SendAcceptedRequest(hero, helpRequest);
    }

    static void SendAcceptedRequest(Hero hero, HelpRequest request)
    {
        hero.SendValue(PlayerDataType.ExAttr1, request.Player);
        hero.Send(new HB003_tagGCAssistingInfo { AssistGUID = request.Guid });
    }

    void Answer(Hero hero, CB013_tagCGCancelAssistBoss request) => StopHelping(hero);

    static void StopHelping(Hero hero)
    {
        hero.Saved<HelperData>().AcceptedRequest = "";
        hero.SendValue(PlayerDataType.ExAttr1, 0);
    }

    public override void OnNpcKilled(Hero hero, int npc)
    {
        var helper = hero.Saved<HelperData>();
        if (Find(helper.AcceptedRequest) is not { } helpRequest || helpRequest.BossNpcId != npc || IsInOtherInstance(hero, helpRequest)) return;
        // The board has forgotten old requests, so nobody can fulfil them a second time.
        helper.Done.RemoveAll(guid => Find(guid) is null);
        helper.Done.Add(helpRequest.Guid);
        helper.Thanks.Add(helpRequest.Guid);
        helper.Helped[helpRequest.Guid] = helpRequest;
        hero.Send(new HB008_tagGCAssistOver { Reason = EndReason, AssistGUID = helpRequest.Guid });
        hero.Send(new HB002_tagGCClearAssist { AssistGUID = helpRequest.Guid });
        hero.Send(new HB006_tagGCCanGetAssistThanksGiftCount { CanGetCount = (byte)helper.Thanks.Count });
        World.ReportActivity(hero, HeroActivity.Helped);
        PayAssistPoints(hero, npc);
        StopHelping(hero);
    }

    void Answer(Hero hero, CB015_tagCGGetAssistThanksGift request)
    {
        var helper = hero.Saved<HelperData>();
        if (GetNextThanks(helper) is not { } helpRequest) return;
        if (request.IsPreview == 1)
        {
            var person = World.Get<PlayerDirectory>().Find(helpRequest.Player, hero)!.Value;
            hero.Send(new HB005_tagGCGetAssistThanksGiftPreview
            {
                ItemID = ThanksGiftId, PlayerID = person.ID, PlayerName = person.Name, Job = person.Job, LV = person.Level,
                RealmLV = (byte)person.Realm, MapID = helpRequest.Map, NPCID = (uint)helpRequest.BossNpcId, ExData = "", TimeStr = "",
            });
            return;
        }
        helper.Thanks.RemoveAt(0);
        helper.Helped.Remove(helpRequest.Guid);
        if (ServerTables<AssistThanksGiftConfig>.Get(ThanksGiftId)?.AssistReward is { } reward)
            World.Get<Mail>().GiveOrMail(hero, reward.id, reward.count);
        hero.Send(new HB006_tagGCCanGetAssistThanksGiftCount { CanGetCount = (byte)helper.Thanks.Count });
    }
}
