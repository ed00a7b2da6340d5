namespace PracticeWorld.Features;

/// <summary>
/// Simulated players who accompany a hero in a dungeon. He chooses them before the fight begins. They follow him, attack his target, and he can
/// thank them afterwards.
/// </summary>
sealed class DungeonAssist : Feature
{
    const uint FirstPlayer = 9101, FirstObject = 3_960_000;
    const int Most = 3, Offered = 5, Lists = 8, Wage = 10, Thanks = 79001;
    const double Choice = 15, GetReady = 3;
    const float Near = 4, Share = 0.35f;
    const ushort Run = 100;
    const byte Friend = 1;

    sealed record AssistPlayer(uint Player, string Name, byte Job, uint[] Worn)
    {
        /// <summary>True if this helper costs bound diamonds.</summary>
        internal bool Paid => Player % 4 == 0;
        internal byte Relation => Player % 4 == 1 ? Friend : (byte)0;
        internal ushort Level(Hero hero) => (ushort)Math.Max(1, hero.Level + (int)(Player * 7 % 9) - 4);
    }

    sealed record AssistNpc(AssistPlayer Who, uint Object) { internal Place At; internal double Strikes; }

    sealed class AssistParty(int hall)
    {
        internal readonly int Hall = hall;
        internal readonly List<AssistNpc> With = [];
        internal AssistPlayer[] Asked = [];
        internal byte Lists;
    }

    /// <summary>The helpers of the hero's last victory, for the thank-you gift.</summary>
    sealed class LastHelpers
    {
        public uint Map;
        public List<uint> By = [];
    }

    static readonly uint[] sword = [11101, 11102, 11104], staff = [12101, 12102, 12104];
    static readonly AssistPlayer[] people =
    [
        .. ((string[])["Mei of the Ferry", "Old Tanuki", "Salt Sparrow", "Bao", "Lan the Quick", "Wen Three Hats", "Little Thunder", "Aunt Ru"])
            .Select(static (name, i) => new AssistPlayer(FirstPlayer + (uint)i, name, (byte)(1 + i % 2), i % 2 == 0 ? sword : staff)),
    ];

    readonly Dictionary<uint, AssistParty> parties = [];
    uint last = FirstObject;

    static DungeonConfig? Around(Hero hero) => hero.InstanceId == 0 ? null : ServerTables<DungeonConfig>.All.FirstOrDefault(row => row.MapID == hero.MapID);

    /// <summary>Equipment and level of a simulated player. An unknown one has the hero's level.</summary>
    internal static uint[] WornBy(uint player) => Array.Find(people, one => one.Player == player)?.Worn ?? [];
    internal static ushort LevelOf(uint player, Hero hero) => Array.Find(people, one => one.Player == player)?.Level(hero) ?? hero.Level;

    /// <summary>Returns true if the hero is in a team. Then he can't choose helpers; simulated team members follow the captain.</summary>
    bool ComesWithTeam(Hero hero)
    {
        if (World.Get<Teams>().Of(hero) is not { Members.Count: > 1 } team) return false;
        if (team.Leader != hero.ID) return true;
        var party = parties[hero.ID] = new(hero.InstanceId);
        foreach (uint id in World.Get<Teams>().NeighboursOf(hero)) if (Array.Find(people, one => one.Player == id) is { } friend) Walk(hero, party, friend);
        return true;
    }

    public override void OnMapEntered(Hero hero)
    {
        parties.Remove(hero.ID);
        if (Around(hero) is not { } row || ServerTables<DungeonOpenTimeConfig>.Get(row.DataMapID) is not { FBType: > 1 } || ComesWithTeam(hero)) return;
        parties[hero.ID] = new(hero.InstanceId);
        World.Get<Dungeons>().BeginIn(hero, Choice);
        Offer(hero, parties[hero.ID]);
    }

    public override void OnDisconnected(Hero hero) => parties.Remove(hero.ID);
    /// <summary>The strength that the helpers add, in heroes (0.35 each). The monsters are scaled by it.</summary>
    internal double With(Hero hero) => (parties.GetValueOrDefault(hero.ID)?.With.Count ?? 0) * Share;

    internal string NameOf(Hero hero, uint companion) => parties.GetValueOrDefault(hero.ID)?.With.Find(one => one.Object == companion)?.Who.Name ?? "Somebody";

    static void Offer(Hero hero, AssistParty party)
    {
        party.Asked = [.. party.With.Select(static one => one.Who), .. people.Except(party.With.Select(static one => one.Who))
            .OrderBy(static _ => Chance.Int(0, 1000)).Take(Offered - party.With.Count)];
        hero.Send(new HB207_tagMCHelpBattleList
        {
            RefreshCount = party.Lists,
            HelpPlayerList = Array.ConvertAll(party.Asked, one => new HB207_tagMCHelpBattleList.tagHelpPlayer
            {
                ObjID = party.With.Find(companion => companion.Who == one)?.Object ?? 0, PlayerID = one.Player,
                Name = one.Name, Job = one.Job, LV = one.Level(hero),
                FightPower = HeroHealth.PowerAtLevel(one.Level(hero)), Relation = one.Relation, IsNeedGold = (byte)(one.Paid ? 1 : 0),
            }),
        });
    }

    void Answer(Hero hero, CB107_tagCMHelpBattleRefresh wish)
    {
        const int free = 3, price = 5;
        if (!parties.TryGetValue(hero.ID, out var party) || party.Lists >= Lists) return;
        if (party.Lists >= free && !World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, price)) return;
        party.Lists++;
        Offer(hero, party);
    }

    void Answer(Hero hero, CB106_tagCMHelpBattleCall call)
    {
        if (!parties.TryGetValue(hero.ID, out var party)) return;
        if (call.IsOneKeyCall == 0) { if (Array.Find(party.Asked, one => one.Player == call.PlayerID) is { } wanted) Call(hero, party, wanted); }
        else foreach (var one in party.Asked.Where(static one => !one.Paid)) Call(hero, party, one);
        if (call.IsOneKeyCall == 1 || party.With.Count == Most) World.Get<Dungeons>().BeginIn(hero, GetReady);
    }

    void Call(Hero hero, AssistParty party, AssistPlayer who)
    {
        if (party.With.Count >= Most || party.With.Exists(one => one.Who == who)) return;
        if (!who.Paid || World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, Wage)) Walk(hero, party, who);
    }

    void Walk(Hero hero, AssistParty party, AssistPlayer who)
    {
        var companion = new AssistNpc(who, ++last) { At = Place.Of(hero).RandomNear(Near) };
        party.With.Add(companion);
        foreach (var one in World.HeroesOn(companion.At)) one.Send(NearbyPlayers.Appears(companion.Object, who.Name, who.Job, who.Level(hero), HeroHealth.PowerAtLevel(who.Level(hero)), Run, companion.At, who.Worn));
        hero.Send(new HB206_tagMCHelpBattleCallResult { ObjID = companion.Object, PlayerID = who.Player, Job = who.Job });
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var (id, party) in parties)
            if (World.Heroes.FirstOrDefault(one => one.ID == id) is { IsInWorld: true } hero && hero.InstanceId == party.Hall)
                foreach (var one in party.With) Act(hero, one, now);
    }

    void Act(Hero hero, AssistNpc one, double now)
    {
        if (now < one.Strikes) return;
        one.Strikes = now + Chance.Float(1.2f, 2);
        if (World.Get<Monsters>().AttackTarget(hero, one.Object, Share) || one.At.DistanceTo(Place.Of(hero)) <= Near * 2) return;
        var goal = Place.Of(hero).RandomNear(Near);
        foreach (var other in World.HeroesOn(one.At)) other.Send(NearbyPlayers.Walks(one.Object, Run, one.At, goal));
        one.At = goal;
    }

    /// <summary>Called after a victory. A hero with helpers gets an item with which he can thank them.</summary>
    internal void Won(Hero hero)
    {
        if (!parties.TryGetValue(hero.ID, out var party) || party.With.Count == 0) return;
        var helped = hero.Saved<LastHelpers>();
        (helped.Map, helped.By) = (hero.MapID, [.. party.With.Select(static one => one.Who.Player)]);
        World.Get<Mail>().GiveOrMail(hero, Thanks);
    }

    void Answer(Hero hero, CB014_tagCGUseAssistThanksGift wish)
    {
        var helped = hero.Saved<LastHelpers>();
        if (helped.By.Count == 0 || ServerTables<AssistThanksGiftConfig>.Get((int)wish.ItemID) is not { } gift || Packs.Count(hero, (int)wish.ItemID) == 0)
            return;
        if (wish.IsPreview == 0)
        {
            World.Get<Packs>().Take(hero, (int)wish.ItemID);
            if (gift.RequestReward is { } reward) World.Get<Mail>().GiveOrMail(hero, reward.id, reward.count);
            return;
        }
        hero.Send(new HB004_tagGCUseAssistThanksGiftPreview
        {
            ItemID = wish.ItemID, MapID = helped.Map, ExData = "",
            AssistPlayerList = [.. people.Where(one => helped.By.Contains(one.Player))
                .Select(one => new HB004_tagGCUseAssistThanksGiftPreview.tagAssistPlayer
            {
                PlayerID = one.Player, PlayerName = one.Name, Job = one.Job, LV = one.Level(hero),
            })],
        });
    }
}
