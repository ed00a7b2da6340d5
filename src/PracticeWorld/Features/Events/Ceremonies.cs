namespace PracticeWorld.Features;

/// <summary>
/// A ceremony: a gift for each visitor, fireworks, party tasks for everybody, and a ranking of those who let off most fireworks. The gifts depend
/// on the world level at its start. Unclaimed ones are sent by mail afterwards.
/// </summary>
abstract class Ceremony(Operation kind, RankType list, GotServerRewardType forGift, GotServerRewardType forParty) : Campaign(kind, 20)
{
    const double CheckSeconds = 5;
    const int RewardedPlaces = 3, MaxNpcFireworks = 34;

    /// <summary>Dates of one run, the world level at its start, and whether its rewards were given.</summary>
    sealed class CeremonyState { public DateTime Begun, Last; public int World; public bool Settled; }
    sealed class CeremonyStates { public Dictionary<Operation, CeremonyState> All = []; }

    /// <summary>
    /// A hero's progress during one run of the ceremony. <c>Tasks</c>: party task id → how often it was done. <c>Taken</c>: indexes of the
    /// claimed party rewards.
    /// </summary>
    protected sealed class HeroProgress
    {
        public DateTime Begun;
        public bool GiftTaken;
        public int LetOff, Bought;
        public Dictionary<int, int> Tasks = [];
        public HashSet<int> Taken = [];
    }

    sealed class HeroProgressByCeremony { public Dictionary<Operation, HeroProgress> All = []; }

    double secondsSinceCheck;

    protected abstract CeremonyRules Rules { get; }
    protected abstract GameNetPackBasic CreateGiftRecord(HeroProgress visit, byte state);
    protected abstract AllPeoplePartyInfo CreatePartyRecord();
    /// <summary>Id of the party task that an activity counts for; 0 if there is none.</summary>
    protected abstract int GetTaskId(HeroActivity deed);
    protected abstract CeremonyInfo CreateDatesRecord();

    CeremonyState? LastRun => World.Saved<CeremonyStates>().All.GetValueOrDefault(Operation);

    CeremonyState Now
    {
        get
        {
            var all = World.Saved<CeremonyStates>().All;
            if (all.TryGetValue(Operation, out var known) && known.Begun == CurrentRun.First) return known;
            EndRun();
            return all[Operation] = new()
            {
                Begun = CurrentRun.First ?? default, Last = CurrentRun.Last ?? default, World = World.Accounts.HighestLevel,
            };
        }
    }

    static HeroProgress? Find(Hero hero, Operation kind, DateTime begun) =>
        hero.Saved<HeroProgressByCeremony>().All.GetValueOrDefault(kind) is { } visit && visit.Begun == begun ? visit : null;

    HeroProgress GetProgress(Hero hero) =>
        Find(hero, Operation, Now.Begun) ?? (hero.Saved<HeroProgressByCeremony>().All[Operation] = new() { Begun = Now.Begun });

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span)
    {
        var request = CreateDatesRecord();
        (request.StartDate, request.EndtDate, request.LimitLV, request.WorldLV) = (span.From, span.To, span.LimitLV,
            (ushort)(span.IsOn ? Now.World : 0));
        return request;
    }

    public override void OnLogin(Hero hero)
    {
        if (!IsOnFor(hero)) return;
        Count(hero, HeroActivity.CameBy, 1);
        SendProgress(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);
    public override void OnLevelUp(Hero hero) { if (hero.IsInWorld) OnLogin(hero); }

    protected void SendProgress(Hero hero)
    {
        var visit = GetProgress(hero);
        hero.Send(CreateGiftRecord(visit,
            (byte)(visit.GiftTaken ? Vexal.UI.CeremonyModel.ReceiveState.Already : Vexal.UI.CeremonyModel.ReceiveState.Reach)));
        var party = CreatePartyRecord();
        (party.CurPoint, party.AwardRecord) = ((uint)GetPoints(visit), visit.Taken.Aggregate(0u, static (bits, place) => bits | 1u << place));
        // Sends tasks with a count of 0 too, because the client keeps counts from the last ceremony.
        party.BuyCountList = [.. Rules.allPeoples.Select(task => new AllPeoplePartyInfo.tagMCAllPeoplePartyCount
        {
            ActID = (uint)task.ID, CurTimes = (ushort)visit.Tasks.GetValueOrDefault(task.ID),
        })];
        hero.Send(party);
    }

    int GetPoints(HeroProgress visit) => Rules.allPeoples.Sum(task => visit.Tasks.GetValueOrDefault(task.ID) * task.AddPoint);

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        if (!IsOnFor(hero)) return;
        if (deed == HeroActivity.LetOffFirework) GetProgress(hero).LetOff += times;
        if (deed == HeroActivity.BoughtSomething && Rules.GetFireworks(Now.World).Any(one => one.Store == what)) GetProgress(hero).Bought += times;
        if (Count(hero, deed, times) || deed == HeroActivity.LetOffFirework) SendProgress(hero);
    }

    bool Count(Hero hero, HeroActivity deed, int times)
    {
        if (Rules.allPeoples.Find(task => task.ID == GetTaskId(deed)) is not { } task) return false;
        var done = GetProgress(hero).Tasks;
        int before = done.GetValueOrDefault(task.ID);
        done[task.ID] = Math.Min(task.TotalTimes, before + times);
        return done[task.ID] != before;
    }

    public override bool CanSell(Hero hero, StoreConfig good) => good.ShopType == (int)StoreFunc.Festivals && IsOnFor(hero)
        && Rules.GetFireworks(Now.World).Any(one => one.Store == good.ID);

    protected void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (!IsOnFor(hero)) return;
        var visit = GetProgress(hero);
        if (request.RewardType == (byte)forGift && !visit.GiftTaken)
        {
            visit.GiftTaken = true;
            World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(Rules.GetGift(Now.World)));
        }
        else if (request.RewardType == (byte)forParty
            && GetUnclaimedAwards(visit, Now.World).FirstOrDefault(award => award.Index == request.DataEx) is { } award)
        {
            visit.Taken.Add(award.Index);
            World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(CeremonyRules.GetItemsForJob(award.Award, hero.Job)));
        }
        else return;
        SendProgress(hero);
    }

    IEnumerable<CeremonyAward> GetUnclaimedAwards(HeroProgress visit, int world) =>
        Rules.GetPartyAwards(world).Where(award => !visit.Taken.Contains(award.Index) && GetPoints(visit) >= award.NeedPoint);

    internal override IEnumerable<RankingEntry>? GetRanking(Hero hero, RankType asked) =>
        asked == list && LastRun is { } stand ? GetFireworksRanking(stand, hero) : null;

    /// <summary>Everybody's number of fireworks. Those of simulated players grow from day to day.</summary>
    IEnumerable<RankingEntry> GetFireworksRanking(CeremonyState stand, Hero seenBy)
    {
        double run = Math.Clamp((Clocks.Device - stand.Begun).TotalDays / ((stand.Last - stand.Begun).TotalDays + 1), 0.1, 1);
        return World.Accounts.Heroes.Select(one =>
            new RankingEntry(PlayerDirectory.ToPersonInfo(one), Find(one, Operation, stand.Begun)?.LetOff ?? 0))
            .Concat(World.Get<PlayerDirectory>().GetAll(seenBy).Where(static one => one.IsSimulated).DistinctBy(static one => one.ID)
                .Select(one => new RankingEntry(one, (long)((one.ID * 7919 + (uint)Operation) % MaxNpcFireworks * run))))
            .Where(static one => one.Value > 0);
    }

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceCheck += seconds) < CheckSeconds) return;
        secondsSinceCheck = 0;
        if (LastRun is { Settled: false } stand && CurrentRun.Today > stand.Last) EndRun();
    }

    /// <summary>Ends a run: sends the ranking rewards and all unclaimed gifts.</summary>
    void EndRun()
    {
        if (LastRun is not { Settled: false } stand) return;
        stand.Settled = true;
        foreach (var hero in World.Accounts.Heroes)
        {
            if (Find(hero, Operation, stand.Begun) is not { } visit) continue;
            int place = Rankings.SortEntries(GetFireworksRanking(stand, hero)).Take(RewardedPlaces).Index().Where(one => one.Item.Who.ID == hero.ID)
                .Select(static one => one.Index + 1).FirstOrDefault();
            if (place > 0)
                World.Get<Mail>().Send(hero, "Ceremony_Place", Gift.FromItems(Rules.GetRankAward(stand.World, place, hero.Job)), hero.Name,
                    $"{place}");
            Gift[] left =
            [
                .. visit.GiftTaken ? [] : Gift.FromItems(Rules.GetGift(stand.World)),
                .. GetUnclaimedAwards(visit, stand.World).SelectMany(award => Gift.FromItems(CeremonyRules.GetItemsForJob(award.Award, hero.Job))),
            ];
            World.Get<Mail>().MailLeftItems(hero, left);
        }
    }
}

sealed class FairylandCeremony() : Ceremony(Operation.FairyCeremony, RankType.Def_BT_FCCostGold, GotServerRewardType.Def_RewardType_FCRecharge,
    GotServerRewardType.Def_RewardType_FCParty)
{
    static readonly Lazy<CeremonyRules> rules = new(static () => new("Ceremony", static key => ServerTables<FuncConfigConfig>.Get(key),
        ServerTables<AllPeoplePartyConfig>.All.Select(static row => row.AsTask),
        ServerTables<AllPeoplePartyAwardConfig>.All.Select(static row => row.AsAward),
        ServerTables<UniquenessArriveConfig>.All.Select(static row => row.AsPlace)));

    internal static CeremonyRules CeremonyRules => rules.Value;
    protected override CeremonyRules Rules => rules.Value;
    protected override CeremonyInfo CreateDatesRecord() => new HAC09_tagGCFairyCeremonyInfo();
    protected override AllPeoplePartyInfo CreatePartyRecord() => new HAA15_tagMCAllPeoplePartyInfo();
    protected override GameNetPackBasic CreateGiftRecord(HeroProgress visit, byte state) =>
        new HAA14_tagMCXJSDRecharge { State = state, FireworksBuyCount = (ushort)visit.Bought, FirewordsScore = (uint)visit.LetOff };

    protected override int GetTaskId(HeroActivity deed) => deed switch
    {
        HeroActivity.WonDungeon => 1, HeroActivity.LetOffFirework => 2, HeroActivity.AnsweredLetter => 3, HeroActivity.FelledGreat =>
        4, HeroActivity.BoughtSomething => 5, HeroActivity.Helped => 6,
        HeroActivity.Composed or HeroActivity.Brewed => 7, _ => 0,
    };
}

sealed class NewYearCeremony() : Ceremony(Operation.NewYearFairyCeremony, RankType.Def_BT_NewFCCostGold,
    GotServerRewardType.Def_RewardType_NewFairyCRecharge, GotServerRewardType.Def_RewardType_NewFairyCParty)
{
    static readonly Lazy<CeremonyRules> rules = new(static () => new("NewCeremony", static key => ServerTables<FuncConfigConfig>.Get(key),
        ServerTables<NewAllPeoplePartyConfig>.All.Select(static row => row.AsTask),
        ServerTables<NewAllPeoplePartyAwardConfig>.All.Select(static row => row.AsAward),
        ServerTables<NewUniquenessArriveConfig>.All.Select(static row => row.AsPlace)));

    protected override CeremonyRules Rules => rules.Value;
    protected override CeremonyInfo CreateDatesRecord() => new HAC0B_tagGCNewFairyCeremonyInfo();
    protected override AllPeoplePartyInfo CreatePartyRecord() => new HAA23_tagMCNewAllPeoplePartyInfo();
    protected override GameNetPackBasic CreateGiftRecord(HeroProgress visit, byte state) => new HAA22_tagMCNewXJSDRecharge { State = state };

    protected override int GetTaskId(HeroActivity deed) => deed switch
    {
        HeroActivity.WonDungeon => 1, HeroActivity.LetOffFirework => 2, HeroActivity.AnsweredLetter => 3, HeroActivity.Wished =>
        4, HeroActivity.FelledGreat => 5, HeroActivity.CameBy => 6, _ => 0,
    };
}

/// <summary>Fireworks give the hero an item when he lets them off. The three possible items come in turn.</summary>
sealed class Fireworks : Feature
{
    const int FireworkEffect = 3111;

    sealed class HeroData { public int LetOff; }

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Row.Effect1 != FireworkEffect) return false;
        var things = FairylandCeremony.CeremonyRules.GetFireworks(1)
            .ElementAtOrDefault(stack.Row.EffectValueA1)?.Gifts.GetValueOrDefault(hero.Job) ?? [];
        if (things.Count == 0) return false;
        var owned = hero.Saved<HeroData>();
        for (int i = 0; i < count; i++) World.Get<Mail>().GiveOrMail(hero, Gift.FromItems([things[owned.LetOff++ % things.Count]]));
        World.Get<Statuses>().Add(hero.ID, GameObjType.gotPlayer, hero.MapID, stack.Row.AddSkill1, 4);
        World.ReportActivity(hero, HeroActivity.LetOffFirework, count, stack.Item);
        return true;
    }
}
