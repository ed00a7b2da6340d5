using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// The wishing pool offers items, of which the player can choose five as wishes. Each morning at five he gets one of them. On the third morning
/// it is the first wish. Wishes of days on which he was away are kept for him.
/// </summary>
sealed class WishingPool() : Campaign(Operation.WishingWellInfo, 30, Morning)
{
    const string DrawTable = "Well";
    const int WishSlots = 5, GridsPerRarity = 100, FirstWishMorning = 3;
    const byte Pool = 0, Slots = 1;
    /// <summary>How many items of each rarity are offered, the best rarity first.</summary>
    static readonly int[] offersByRarity = [2, 4, 4];

    /// <summary>The grid numbers of the offered, wished and granted items; 0 is an empty slot.</summary>
    sealed class HeroWishes
    {
        /// <summary>Start of the event run.</summary>
        public DateTime? Since;
        /// <summary>End of the event run, and the last day whose draw is done.</summary>
        public DateTime Until, Day;
        public int[] Offered = [], Wished = new int[WishSlots];
        public List<int> Granted = [];
        public int Mornings;
        [JsonPropertyName("Paid")] public int PaidRefreshes;
        [JsonPropertyName("Free")] public uint LastFreeRefresh;
    }

    /// <summary>The day and run for which all online heroes were last sent their state.</summary>
    (DateTime, DateTime?) lastSent;

    static uint Now => ServerTime.Now;
    static FuncConfigConfig? Rule => ServerTables<FuncConfigConfig>.Get("WishingWellCfg");
    static DrawPrize? FindPrize(int grid) => Array.Find(DrawPrize.GetPrizes(DrawTable), prize => prize.Grid == grid);

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA19_tagMCActWishingWellInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, IsDayReset = 1, ResetType = 1,
        WellItemInfo = [.. DrawPrize.GetPrizes(DrawTable).Select(static prize => new HAA19_tagMCActWishingWellInfo.tagMCWishingWellItem
        {
            ItemID = (uint)prize.ItemId, ItemCnt = (ushort)prize.Count, Mark = (uint)prize.Grid, Rare = (byte)(prize.Grid / GridsPerRarity),
        })],
    };

    static int[] ChooseOffers() =>
        [.. offersByRarity.SelectMany(static (count, group) => DrawPrize.GetPrizes(DrawTable).Select(static prize => prize.Grid)
        .Where(grid => grid / GridsPerRarity == group + 1).OrderBy(static _ => Chance.Float(0, 1)).Take(count))];

    /// <summary>Draws the wishes for all days since the last call. A new run starts with new offers.</summary>
    HeroWishes GetWishes(Hero hero)
    {
        var (wishes, today) = (hero.Saved<HeroWishes>(), Clocks.Now.AddHours(-Morning).Date);
        bool wrongClock = ClockChanges.IsFromWrongClock(wishes.Day, today);
        if (wishes.Day < today || wrongClock) wishes.PaidRefreshes = 0;
        if (wrongClock) wishes.Day = today;
        for (; wishes.Day < today && wishes.Day < wishes.Until; wishes.Day = wishes.Day.AddDays(1)) GrantWish(wishes);
        if (!IsOnFor(hero) || wishes.Since == CurrentRun.First) return wishes;
        (wishes.Since, wishes.Until, wishes.Day) = (CurrentRun.First, CurrentRun.Last!.Value.AddDays(1), today);
        (wishes.Offered, wishes.Wished, wishes.Mornings, wishes.LastFreeRefresh) = (ChooseOffers(), new int[WishSlots], 0, 0);
        return wishes;
    }

    static void GrantWish(HeroWishes wishes)
    {
        int[] filledSlots = [.. Enumerable.Range(0, WishSlots).Where(slot => wishes.Wished[slot] != 0)];
        if (filledSlots.Length == 0) return;
        int slot = ++wishes.Mornings == FirstWishMorning && filledSlots[0] == 0 ? 0 : filledSlots[Chance.Int(0, filledSlots.Length)];
        wishes.Granted.Add(wishes.Wished[slot]);
        wishes.Wished[slot] = 0;
    }

    public override void OnLogin(Hero hero) => SendState(hero);

    public override void OnUpdate(double seconds)
    {
        var now = (Clocks.Now.AddHours(-Morning).Date, CurrentRun.First);
        if (now == lastSent) return;
        lastSent = now;
        foreach (var hero in World.OnlineHeroes) SendState(hero);
    }

    void SendState(Hero hero)
    {
        static HAA1A_tagMCActWishingWellPlayerInfo.tagMCPlayerWishingWellItem ToItemInfo(int grid) => new()
        {
            ItemID = (uint)(FindPrize(grid)?.ItemId ?? 0), ItemCnt = (ushort)(FindPrize(grid)?.Count ?? 0), IsSpecial = (byte)(grid / GridsPerRarity),
        };

        var wishes = GetWishes(hero);
        hero.Send(new HAA1A_tagMCActWishingWellPlayerInfo
        {
            FreeStartTime = wishes.LastFreeRefresh, WishCnt = (uint)wishes.PaidRefreshes + 1, WellItemInfo = [.. wishes.Offered.Select(ToItemInfo)],
            CurAwardItemInfo = [.. wishes.Wished.Select(ToItemInfo)], LastAwardItemInfo = [.. wishes.Granted.Select(ToItemInfo)],
        });
    }

    /// <summary>Moves an offered item into a wish slot. The item that was there is offered again.</summary>
    void Answer(Hero hero, CAA06_tagCMActWishing request)
    {
        var wishes = GetWishes(hero);
        int from = request.SrcIndex, to = request.DesIndex;
        if (!IsOnFor(hero) || (request.SrcWellType, request.DesWellType) != (Pool, Slots) || to >= WishSlots) return;
        if (wishes.Offered.ElementAtOrDefault(from) == 0) return;
        (wishes.Offered[from], wishes.Wished[to]) = (wishes.Wished[to], wishes.Offered[from]);
        static HAA1B_tagMCActWishingDragResult.tagMCPlayerWishingDragInfo ToItemInfo(byte kind, int index, int grid) => new()
        {
            WellType = kind, Index = (byte)index, IsSpecial = (byte)(grid / GridsPerRarity),
            ItemID = (uint)(FindPrize(grid)?.ItemId ?? 0), ItemCnt = (ushort)(FindPrize(grid)?.Count ?? 0),
        };
        hero.Send(new HAA1B_tagMCActWishingDragResult { InfoList =
            [ToItemInfo(Pool, from, wishes.Offered[from]), ToItemInfo(Slots, to, wishes.Wished[to])] });
    }

    void Answer(Hero hero, CAA07_tagCMActWishingRefresh request)
    {
        var wishes = GetWishes(hero);
        if (!IsOnFor(hero)) return;
        if (request.IsFree != 0)
        {
            if (ClockChanges.SecondsLeft(wishes.LastFreeRefresh, Numbers.ReadOr<uint>(Rule?.Numerical1), Now) > 0) return;
            wishes.LastFreeRefresh = Now;
        }
        else
        {
            int price = Vexal.UI.WishingPoolModel.EvaluatePrice(Rule?.Numerical2, wishes.PaidRefreshes + 1);
            if (price <= 0 || !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)price)) return;
            wishes.PaidRefreshes++;
        }
        wishes.Offered = ChooseOffers();
        SendState(hero);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        var granted = hero.Saved<HeroWishes>().Granted;
        if (request.RewardType != (byte)GotServerRewardType.Def_RewardType_WishingWell || granted.Count == 0) return;
        World.Get<Mail>().GiveOrMail(hero, granted.Select(FindPrize).OfType<DrawPrize>().Select(static prize => new Gift(prize.ItemId, prize.Count)));
        granted.Clear();
        SendState(hero);
    }
}
