namespace PracticeWorld.Features;

/// <summary>VIP ranks. Points raise the rank, each rank unlocks a gift that can be bought, and a card gives a one-day trial.</summary>
public sealed class Vip : Feature
{
    const int CardType = 80, CardItemId = 985, CardLevel = 30, TrialHours = 24;
    /// <summary>VIP points per currency unit, and per day on which the hero reaches 100 activity points.</summary>
    const int PointsPerUnit = 10, PointsPerFullDay = 20, Hundredths = 100;

    sealed class HeroData
    {
        public uint Points;
        public HashSet<int> Gifts = [];
        public DateTime TrialEnds;
        /// <summary>True until the player has been told that his trial has ended. It usually ends while he isn't playing.</summary>
        public bool IsOnTrial;
        public bool HadCard;
    }

    static int[]? rankPoints;
    static Dictionary<int, int>? trialPrivileges;

    /// <summary>The points at which each rank begins, in ascending order.</summary>
    static int[] RankPoints => rankPoints ??= [.. ReadPairs("VIPLV").Values.Order()];
    static Dictionary<int, int> TrialPrivileges => trialPrivileges ??= ReadPairs("VIPExperience");
    static Dictionary<int, int> ReadPairs(string tunable) =>
        ConfigParse.GetDic<int, int>(ServerTables<FuncConfigConfig>.Get(tunable)?.Numerical1 ?? "") ?? [];

    public static int Rank(Hero hero) => RankPoints.Count(points => hero.Saved<HeroData>().Points >= points);

    /// <summary>The hero's current value of a privilege. During a trial, a hero with a low rank keeps the trial's better values.</summary>
    public static int GetPrivilege(Hero hero, int id)
    {
        int value = ServerTables<VipPrivilegeConfig>.Get(id)?.GetValue(Rank(hero)) ?? 0;
        return hero.Saved<HeroData>().TrialEnds > Clocks.Now && TrialPrivileges.TryGetValue(id, out int trial) ? Math.Max(value, trial) : value;
    }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.VIPLv = (byte)Rank(hero);

    public override void OnLogin(Hero hero)
    {
        SendTrial(hero);
        SendPoints(hero);
        SendGifts(hero);
        // A hero of the highest level can't get the card with his next one.
        if (ServerTables<PlayerLVConfig>.Get(hero.Level + 1) is null) MailTrialCard(hero);
    }

    void SendTrial(Hero hero)
    {
        uint secondsLeft = (uint)Math.Max(0, (hero.Saved<HeroData>().TrialEnds - Clocks.Now).TotalSeconds);
        if (secondsLeft > 0) hero.Saved<HeroData>().IsOnTrial = true;
        hero.Send(new HA601_tagMCNotifyVipTime { ExperienceTime = secondsLeft });
    }

    /// <summary>Informs clients whose trial has ended. They then switch off what only VIPs can use.</summary>
    public override void OnUpdate(double seconds)
    {
        foreach (var hero in World.Heroes)
        {
            var data = hero.Saved<HeroData>();
            if (!data.IsOnTrial || data.TrialEnds > Clocks.Now) continue;
            data.IsOnTrial = false;
            SendTrial(hero);
            Dungeons.SendVisits(hero);
            if (Rank(hero) == 0) Notices.Send(hero, "VipTiyan_Timeout");
        }
    }

    static void SendPoints(Hero hero) => hero.Send(new HA604_tagMCVIPInfo { Exp = hero.Saved<HeroData>().Points, VIPLV = (uint)Rank(hero) });
    static void SendGifts(Hero hero) =>
        hero.Send(new HA605_tagMCVIPAwardMsg { AwardMsg = hero.Saved<HeroData>().Gifts.Aggregate(0u, static (bits, rank) => bits | 1u << rank) });

    public override void OnLevelUp(Hero hero) => MailTrialCard(hero);

    /// <summary>
    /// Mails the trial card once. The hero may have gained several levels and jumped over the one at which he gets it, also in an older version.
    /// The client uses a card as soon as the hero has it, so the player decides when the trial begins: when he claims it from the mail.
    /// </summary>
    void MailTrialCard(Hero hero)
    {
        if (hero.Level < CardLevel || hero.Saved<HeroData>().HadCard) return;
        hero.Saved<HeroData>().HadCard = true;
        if (!HasUsedOrKeptCard(hero)) World.Get<Mail>().Send(hero, "Vip_Trial", [new(CardItemId)]);
    }

    /// <summary>Heroes saved by older versions don't know whether they had a card.</summary>
    static bool HasUsedOrKeptCard(Hero hero) => hero.Saved<HeroData>().TrialEnds != default
        || Packs.Count(hero, CardItemId) + Packs.Count(hero, CardItemId, PackType.Warehouse) > 0 || Mail.HasItem(hero, CardItemId);

    public override void OnPurchase(Hero hero, CTGConfig product, uint price) => AddPoints(hero, price * PointsPerUnit / Hundredths);

    /// <summary>Called when the hero has reached 100 activity points today.</summary>
    public void GrantFullDay(Hero hero) => AddPoints(hero, PointsPerFullDay);

    void AddPoints(Hero hero, uint points)
    {
        int before = Rank(hero);
        hero.Saved<HeroData>().Points += points;
        SendPoints(hero);
        if (Rank(hero) == before) return;
        hero.SendValue(PlayerDataType.VIPLv, (uint)Rank(hero));
        Dungeons.SendVisits(hero);
        World.Get<Treasures>().AddByLevelAndVip(hero);
    }

    /// <summary>Sends the trial time before the caller removes the card. Otherwise the client would use the next card as well.</summary>
    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Row.Type != CardType || Rank(hero) > 0 || hero.Saved<HeroData>().TrialEnds > Clocks.Now) return false;
        count = 1;
        hero.Saved<HeroData>().TrialEnds = Clocks.Now.AddHours(TrialHours);
        SendTrial(hero);
        Dungeons.SendVisits(hero);
        return true;
    }

    void Answer(Hero hero, CA804_tagCMBuyVIPItem request)
    {
        var gifts = hero.Saved<HeroData>().Gifts;
        if (request.VIPLV == 0 || Rank(hero) < request.VIPLV || gifts.Contains(request.VIPLV)
            || ServerTables<VIPAwardConfig>.Get(request.VIPLV) is not { } row)
            return;
        if (!World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)row.GiftPrice)) return;
        gifts.Add(request.VIPLV);
        World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(row.GiftByJob.GetValueOrDefault(hero.Job)));
        SendGifts(hero);
    }
}
