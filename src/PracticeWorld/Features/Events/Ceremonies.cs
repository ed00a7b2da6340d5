using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// A ceremony: a gift for each visitor, fireworks, party tasks for everybody, and a ranking of those who let off most fireworks. The gifts depend
/// on the world level at its start. Unclaimed ones are sent by mail afterwards.
/// </summary>
abstract class Ceremony(Operation kind, RankType rankType, GotServerRewardType forGift, GotServerRewardType forParty) : Campaign(kind, 20)
{
    const double CheckSeconds = 5;
    const int RewardedPlaces = 3, MaxNpcFireworks = 34;

    /// <summary>Dates of one run, the world level at its start, and whether its rewards were given.</summary>
    sealed class CeremonyState { public DateTime Begun, Last; [JsonPropertyName("World")] public int WorldLevel; public bool Settled; }
    sealed class CeremonyStates { public Dictionary<Operation, CeremonyState> All = []; }

    /// <summary>
    /// A hero's progress during one run of the ceremony. <c>Tasks</c>: party task id → how often it was done. <c>Taken</c>: indexes of the
    /// claimed party rewards.
    /// </summary>
    protected sealed class HeroProgress
    {
        public DateTime Begun;
        public bool GiftTaken;
        public int Bought;
        [JsonPropertyName("LetOff")] public int Fireworks;
        public Dictionary<int, int> Tasks = [];
        public HashSet<int> Taken = [];
    }

    sealed class HeroProgressByCeremony { public Dictionary<Operation, HeroProgress> All = []; }

    double secondsSinceCheck;

    protected abstract CeremonyRules Rules { get; }
    protected abstract GameNetPackBasic CreateGiftRecord(HeroProgress progress, byte state);
    protected abstract AllPeoplePartyInfo CreatePartyRecord();
    /// <summary>Id of the party task that an activity counts for; 0 if there is none.</summary>
    protected abstract int GetTaskId(HeroActivity activity);
    protected abstract CeremonyInfo CreateDatesRecord();

    CeremonyState? LastRun => World.Saved<CeremonyStates>().All.GetValueOrDefault(Operation);

    CeremonyState CurrentState
    {
        get
        {
            var all = World.Saved<CeremonyStates>().All;
            if (all.TryGetValue(Operation, out var known) && known.Begun == CurrentRun.First) return known;
            EndRun();
            return all[Operation] = new()
            {
                Begun = CurrentRun.First ?? default, Last = CurrentRun.Last ?? default, WorldLevel = World.Accounts.HighestLevel,
            };
        }
    }

    static HeroProgress? Find(Hero hero, Operation kind, DateTime begun) =>
        hero.Saved<HeroProgressByCeremony>().All.GetValueOrDefault(kind) is { } progress && progress.Begun == begun ? progress : null;

    HeroProgress GetProgress(Hero hero) =>
        Find(hero, Operation, CurrentState.Begun) ?? (hero.Saved<HeroProgressByCeremony>().All[Operation] = new() { Begun = CurrentState.Begun });

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span)
    {
        var record = CreateDatesRecord();
        (record.StartDate, record.EndtDate, record.LimitLV, record.WorldLV) = (span.From, span.To, span.LimitLV,
            (ushort)(span.IsOn ? CurrentState.WorldLevel : 0));
        return record;
    }

    public override void OnLogin(Hero hero)
    {
        if (!IsOnFor(hero)) return;
        Count(hero, HeroActivity.LoggedIn, 1);
        SendProgress(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);
    public override void OnLevelUp(Hero hero) { if (hero.IsInWorld) OnLogin(hero); }

    protected void SendProgress(Hero hero)
    {
        var progress = GetProgress(hero);
        hero.Send(CreateGiftRecord(progress,
            (byte)(progress.GiftTaken ? Vexal.UI.CeremonyModel.ReceiveState.Already : Vexal.UI.CeremonyModel.ReceiveState.Reach)));
        var party = CreatePartyRecord();
        (party.CurPoint, party.AwardRecord) = ((uint)GetPoints(progress), progress.Taken.Aggregate(0u, static (bits, index) => bits | 1u << index));
        // Sends tasks with a count of 0 too, because the client keeps counts from the last ceremony.
        party.BuyCountList = [.. Rules.allPeoples.Select(task => new AllPeoplePartyInfo.tagMCAllPeoplePartyCount
        {
            ActID = (uint)task.ID, CurTimes = (ushort)progress.Tasks.GetValueOrDefault(task.ID),
        })];
        hero.Send(party);
    }

    int GetPoints(HeroProgress progress) => Rules.allPeoples.Sum(task => progress.Tasks.GetValueOrDefault(task.ID) * task.AddPoint);

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (!IsOnFor(hero)) return;
        if (activity == HeroActivity.LetOffFirework) GetProgress(hero).Fireworks += times;
        if (activity == HeroActivity.BoughtSomething && Rules.GetFireworks(CurrentState.WorldLevel).Any(one => one.Store == targetId))
            GetProgress(hero).Bought += times;
        if (Count(hero, activity, times) || activity == HeroActivity.LetOffFirework) SendProgress(hero);
    }

    bool Count(Hero hero, HeroActivity activity, int times)
    {
        if (Rules.allPeoples.Find(task => task.ID == GetTaskId(activity)) is not { } task) return false;
        var done = GetProgress(hero).Tasks;
        int before = done.GetValueOrDefault(task.ID);
        done[task.ID] = Math.Min(task.TotalTimes, before + times);
        return done[task.ID] != before;
    }

    public override bool CanSell(Hero hero, StoreConfig good) => good.ShopType == (int)StoreFunc.Festivals && IsOnFor(hero)
        && Rules.GetFireworks(CurrentState.WorldLevel).Any(one => one.Store == good.ID);

    protected void Answer(Hero hero, CA504_tagCMPlayerGetReward record)
    {
        if (!IsOnFor(hero)) return;
        var progress = GetProgress(hero);
        if (record.RewardType == (byte)forGift && !progress.GiftTaken)
        {
            progress.GiftTaken = true;
            World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(Rules.GetGift(CurrentState.WorldLevel)));
        }
        else if (record.RewardType == (byte)forParty
            && GetUnclaimedAwards(progress, CurrentState.WorldLevel).FirstOrDefault(award => award.Index == record.DataEx) is { } award)
        {
            progress.Taken.Add(award.Index);
            World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(CeremonyRules.GetItemsForJob(award.Award, hero.Job)));
        }
        else return;
        SendProgress(hero);
    }

    IEnumerable<CeremonyAward> GetUnclaimedAwards(HeroProgress progress, int worldLevel) =>
        Rules.GetPartyAwards(worldLevel).Where(award => !progress.Taken.Contains(award.Index) && GetPoints(progress) >= award.NeedPoint);

    internal override IEnumerable<RankingEntry>? GetRanking(Hero hero, RankType type) =>
        type == rankType && LastRun is { } state ? GetFireworksRanking(state, hero) : null;

    /// <summary>Everybody's number of fireworks. Those of simulated players grow from day to day.</summary>
    IEnumerable<RankingEntry> GetFireworksRanking(CeremonyState state, Hero viewer)
    {
        double passedShare = Math.Clamp((Clocks.Now - state.Begun).TotalDays / ((state.Last - state.Begun).TotalDays + 1), 0.1, 1);
        return World.Accounts.Heroes.Select(one =>
            new RankingEntry(PlayerDirectory.ToPersonInfo(one), Find(one, Operation, state.Begun)?.Fireworks ?? 0))
            .Concat(World.Get<PlayerDirectory>().GetAll(viewer).Where(static one => one.IsSimulated).DistinctBy(static one => one.ID)
                .Select(one => new RankingEntry(one, (long)((one.ID * 7919 + (uint)Operation) % MaxNpcFireworks * passedShare))))
            .Where(static one => one.Value > 0);
    }

    public override void OnUpdate(double seconds)
    {
        if ((secondsSinceCheck += seconds) < CheckSeconds) return;
        secondsSinceCheck = 0;
        if (LastRun is { Settled: false } state && CurrentRun.Today > state.Last) EndRun();
    }

    /// <summary>Ends a run: sends the ranking rewards and all unclaimed gifts.</summary>
    void EndRun()
    {
        if (LastRun is not { Settled: false } state) return;
        state.Settled = true;
        foreach (var hero in World.Accounts.Heroes)
        {
            if (Find(hero, Operation, state.Begun) is not { } progress) continue;
            int rank = World.Get<Rankings>().SortEntries(GetFireworksRanking(state, hero)).Take(RewardedPlaces).Index()
                .Where(one => one.Item.Person.ID == hero.ID).Select(static one => one.Index + 1).FirstOrDefault();
            if (rank > 0)
                World.Get<Mail>().Send(hero, "Ceremony_Place", Gift.FromItems(Rules.GetRankAward(state.WorldLevel, rank, hero.Job)), hero.Name,
                    $"{rank}");
            Gift[] gifts =
            [
                .. progress.GiftTaken ? [] : Gift.FromItems(Rules.GetGift(state.WorldLevel)),
                .. GetUnclaimedAwards(progress, state.WorldLevel)
                .SelectMany(award => Gift.FromItems(CeremonyRules.GetItemsForJob(award.Award, hero.Job))),
            ];
            World.Get<Mail>().MailLeftItems(hero, gifts);
        }
    }
}

sealed class FairylandCeremony() : Ceremony(Operation.FairyCeremony, RankType.Def_BT_FCCostGold, GotServerRewardType.Def_RewardType_FCRecharge,
    GotServerRewardType.Def_RewardType_FCParty)
{
    static readonly Lazy<CeremonyRules> rules = new(static () => new("Ceremony", static key => ServerTables<FuncConfigConfig>.Get(key),
        ServerTables<AllPeoplePartyConfig>.All.Select(static row => row.AsTask),
        ServerTables<AllPeoplePartyAwardConfig>.All.Select(static row => row.AsAward),
        ServerTables<UniquenessArriveConfig>.All.Select(static row => row.AsRankReward)));

    internal static CeremonyRules CeremonyRules => rules.Value;
    protected override CeremonyRules Rules => rules.Value;
    protected override CeremonyInfo CreateDatesRecord() => new HAC09_tagGCFairyCeremonyInfo();
    protected override AllPeoplePartyInfo CreatePartyRecord() => new HAA15_tagMCAllPeoplePartyInfo();
    protected override GameNetPackBasic CreateGiftRecord(HeroProgress progress, byte state) =>
        new HAA14_tagMCXJSDRecharge { State = state, FireworksBuyCount = (ushort)progress.Bought, FirewordsScore = (uint)progress.Fireworks };

    protected override int GetTaskId(HeroActivity activity) => activity switch
    {
        HeroActivity.WonDungeon => 1, HeroActivity.LetOffFirework => 2, HeroActivity.AnsweredLetter => 3, HeroActivity.KilledBoss =>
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
        ServerTables<NewUniquenessArriveConfig>.All.Select(static row => row.AsRankReward)));

    protected override CeremonyRules Rules => rules.Value;
    protected override CeremonyInfo CreateDatesRecord() => new HAC0B_tagGCNewFairyCeremonyInfo();
    protected override AllPeoplePartyInfo CreatePartyRecord() => new HAA23_tagMCNewAllPeoplePartyInfo();
    protected override GameNetPackBasic CreateGiftRecord(HeroProgress progress, byte state) => new HAA22_tagMCNewXJSDRecharge { State = state };

    protected override int GetTaskId(HeroActivity activity) => activity switch
    {
        HeroActivity.WonDungeon => 1, HeroActivity.LetOffFirework => 2, HeroActivity.AnsweredLetter => 3, HeroActivity.Prayed =>
        4, HeroActivity.KilledBoss => 5, HeroActivity.LoggedIn => 6, _ => 0,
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
        var items = FairylandCeremony.CeremonyRules.GetFireworks(1)
            .ElementAtOrDefault(stack.Row.EffectValueA1)?.Gifts.GetValueOrDefault(hero.Job) ?? [];
        if (items.Count == 0) return false;
        var data = hero.Saved<HeroData>();
        for (int i = 0; i < count; i++) World.Get<Mail>().GiveOrMail(hero, Gift.FromItems([items[data.LetOff++ % items.Count]]));
        World.Get<Statuses>().Add(hero.ID, GameObjType.gotPlayer, hero.MapID, stack.Row.AddSkill1, 4);
        World.ReportActivity(hero, HeroActivity.LetOffFirework, count, stack.Item);
        return true;
    }
}
