using Vexal.UI;
using Adventurer = PracticeWorld.Features.PlayerDirectory.Adventurer;

namespace PracticeWorld.Features;

/// <summary>
/// Simulated players who accompany a hero in a dungeon. He chooses them before the fight begins. They follow him, attack his target, and he can
/// thank them afterwards.
/// </summary>
sealed class DungeonAssist : Feature
{
    const int MaxHelpers = 3, OfferedHelpers = 5, ThanksItemId = 79001;
    const double ChoiceSeconds = 15, SecondsToStart = 3;
    const float FollowDistance = 4, DamageFactor = 0.35f;
    const ushort MillisecondsPerCell = 100;
    const byte Friend = 1;
    static int HelperPrice => ServerTables.Number("HelpBattleCall", 5);

    /// <summary>True if this helper costs bound diamonds.</summary>
    static bool NeedsPayment(uint player) => player % 4 == 0;
    static byte GetRelation(uint player, Hero hero) => Friends.IsInList(hero, GroupType.Friend, player) ? Friend : (byte)0;

    sealed record AssistNpc(PersonInfo Person, uint ObjectId) { internal Place Position; internal double NextActionAt; }

    sealed class AssistParty(int hall)
    {
        internal readonly int InstanceId = hall;
        internal readonly List<AssistNpc> Helpers = [];
        internal Adventurer[] OfferedPlayers = [];
        internal byte Refreshes;
        /// <summary>Real time at which the monsters come, and no more helpers can be called.</summary>
        internal double BeginsAt;
    }

    /// <summary>The helpers of the hero's last victory, for the thank-you gift.</summary>
    sealed class LastHelpers
    {
        public uint Map;
        public List<uint> By = [];
    }

    readonly Dictionary<uint, AssistParty> parties = [];
    uint lastObjectId = ObjectIds.DungeonHelpers.First;

    static DungeonConfig? GetDungeonRow(Hero hero) =>
        hero.InstanceId == 0 ? null : ServerTables<DungeonConfig>.All.FirstOrDefault(row => row.MapID == hero.MapID);

    PersonInfo? Find(uint player, Hero viewer) => World.Get<PlayerDirectory>().Find(player, viewer);

    internal static string GetRandomName() => PlayerDirectory.Adventurers[Chance.Int(0, PlayerDirectory.Adventurers.Length)].Name;

    /// <summary>
    /// Returns true if the hero is in a team. Then he can't choose helpers. If he is the captain, the simulated members of the team join him in
    /// the dungeon.
    /// </summary>
    bool TryBringTeam(Hero hero)
    {
        var teams = World.Get<Teams>();
        // Members who are offline stay behind, so a hero whose teammates are all offline is alone.
        if (teams.GetTeam(hero) is not { } team || !teams.GetNpcMembers(hero).Any() && teams.GetOnlineHeroes(team).All(one => one == hero))
            return false;
        if (team.Leader != hero.ID) return true;
        var party = parties[hero.ID] = new(hero.InstanceId);
        foreach (uint id in teams.GetNpcMembers(hero)) AddHelper(hero, party, id);
        return true;
    }

    public override void OnMapEntered(Hero hero)
    {
        RemoveParty(hero);
        if (GetDungeonRow(hero) is not { } row) return;
        // The captain is already here with his helpers.
        foreach (var npc in parties.Values.Where(party => party.InstanceId == hero.InstanceId).SelectMany(static party => party.Helpers))
            hero.Send(CreateRecord(npc));
        bool offersHelpers = ServerTables<DungeonOpenTimeConfig>.Get(row.DataMapID) is { FBType: > 1 };
        bool isForTeams = offersHelpers || ServerTables<TeamTargetConfig>.All.Any(target => target.DataMapID == row.DataMapID);
        if (isForTeams && TryBringTeam(hero) || !offersHelpers) return;
        parties[hero.ID] = new(hero.InstanceId);
        StartCountdown(hero, parties[hero.ID], ChoiceSeconds);
        OfferHelpers(hero, parties[hero.ID]);
    }

    void StartCountdown(Hero hero, AssistParty party, double seconds)
    {
        party.BeginsAt = Clocks.ExactReal + seconds;
        World.Get<Dungeons>().StartCountdown(hero, seconds);
    }

    /// <summary>If the connection breaks before the fight, the hero is outside again and gets back what he has paid for helpers.</summary>
    public override void OnDisconnected(Hero hero)
    {
        if (parties.TryGetValue(hero.ID, out var party) && Clocks.ExactReal < party.BeginsAt
            && party.Helpers.Count(static npc => NeedsPayment(npc.Person.ID)) is > 0 and var paid)
            World.Get<Wallet>().Add(hero, Money.BoundDiamonds, (uint)(paid * HelperPrice));
        RemoveParty(hero);
    }

    /// <summary>The helpers leave the dungeon together with their hero. His team may still be there.</summary>
    void RemoveParty(Hero hero)
    {
        if (!parties.Remove(hero.ID, out var party) || party.Helpers.Count == 0) return;
        foreach (var other in World.HeroesOn(party.Helpers[0].Position))
            other.Send(new H0405_tagPlayerDisappear { Players = [.. party.Helpers.Select(static npc => npc.ObjectId)] });
    }

    /// <summary>How many heroes the helpers count for: 0.35 each. The monsters are scaled to the number of heroes.</summary>
    internal double GetHelperStrength(Hero hero) => (parties.GetValueOrDefault(hero.ID)?.Helpers.Count ?? 0) * DamageFactor;

    internal string GetName(Hero hero, uint npc) =>
        parties.GetValueOrDefault(hero.ID)?.Helpers.Find(one => one.ObjectId == npc)?.Person.Name ?? "Somebody";

    void OfferHelpers(Hero hero, AssistParty party)
    {
        var hired = PlayerDirectory.Adventurers.Where(player => IsHired(party, player.Id));
        party.OfferedPlayers =
            [.. hired, .. PlayerDirectory.Adventurers.Except(hired).OrderBy(static _ => Chance.Int(0, 1000)).Take(OfferedHelpers - hired.Count())];
        hero.Send(new HB207_tagMCHelpBattleList
        {
            RefreshCount = party.Refreshes,
            HelpPlayerList = [.. party.OfferedPlayers.Select(one => Find(one.Id, hero)).OfType<PersonInfo>().Select(one =>
                new HB207_tagMCHelpBattleList.tagHelpPlayer
            {
                ObjID = party.Helpers.Find(npc => npc.Person.ID == one.ID)?.ObjectId ?? 0, PlayerID = one.ID,
                Name = one.Name, Job = one.Job, LV = one.Level, RealmLV = (ushort)one.Realm,
                FightPower = one.Power, Relation = GetRelation(one.ID, hero),
                IsNeedGold = (byte)(NeedsPayment(one.ID) ? 1 : 0),
            })],
        });
    }

    void Answer(Hero hero, CB107_tagCMHelpBattleRefresh request)
    {
        const string settings = "HelpBattleRefresh";
        int free = ServerTables.Number(settings), paid = ServerTables.Number(settings, 2), price = ServerTables.Number(settings, 3);
        if (!parties.TryGetValue(hero.ID, out var party) || party.Refreshes >= free + paid) return;
        if (party.Refreshes >= free && !World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, price)) return;
        party.Refreshes++;
        OfferHelpers(hero, party);
    }

    void Answer(Hero hero, CB106_tagCMHelpBattleCall call)
    {
        if (!parties.TryGetValue(hero.ID, out var party)) return;
        if (call.IsOneKeyCall == 0)
        {
            if (Array.Find(party.OfferedPlayers, one => one.Id == call.PlayerID) is { } player) HireHelper(hero, party, player.Id);
        }
        else foreach (var player in party.OfferedPlayers.Where(static one => !NeedsPayment(one.Id))) HireHelper(hero, party, player.Id);
        if (call.IsOneKeyCall == 1 || party.Helpers.Count == MaxHelpers) StartCountdown(hero, party, SecondsToStart);
    }

    static bool IsHired(AssistParty party, uint player) => party.Helpers.Exists(npc => npc.Person.ID == player);

    void HireHelper(Hero hero, AssistParty party, uint player)
    {
        if (party.Helpers.Count >= MaxHelpers || IsHired(party, player)) return;
        if (!NeedsPayment(player) || World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, HelperPrice)) AddHelper(hero, party, player);
    }

    void AddHelper(Hero hero, AssistParty party, uint player)
    {
        if (Find(player, hero) is not { } person) return;
        var npc = new AssistNpc(person, ++lastObjectId) { Position = Place.Of(hero).RandomNear(FollowDistance) };
        party.Helpers.Add(npc);
        foreach (var one in World.HeroesOn(npc.Position)) one.Send(CreateRecord(npc));
        hero.Send(new HB206_tagMCHelpBattleCallResult { ObjID = npc.ObjectId, PlayerID = player, Job = person.Job });
    }

    H0434_tagAreaPlayerAppearEx CreateRecord(AssistNpc npc) => NearbyPlayers.CreatePlayerRecord(npc.ObjectId, npc.Person.Name, npc.Person.Job,
        npc.Person.Level, npc.Person.Power, MillisecondsPerCell, npc.Position, World.Get<PlayerProfiles>().GetEquipment(npc.Person));

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var (id, party) in parties)
            if (World.Heroes.FirstOrDefault(one => one.ID == id) is { IsInWorld: true } hero && hero.InstanceId == party.InstanceId)
                foreach (var npc in party.Helpers) UpdateHelper(hero, npc, now);
    }

    /// <summary>Helpers run to the monster that fights the hero before they strike. Without a fight they follow the hero.</summary>
    void UpdateHelper(Hero hero, AssistNpc npc, double now)
    {
        if (now < npc.NextActionAt) return;
        var goal = World.Get<Monsters>().GetTargetPosition(hero) ?? Place.Of(hero);
        if (npc.Position.DistanceTo(goal) <= FollowDistance * 2)
        {
            npc.NextActionAt = now + Chance.Float(1.2f, 2);
            World.Get<Monsters>().AttackTarget(hero, npc.ObjectId, DamageFactor, npc.Person.Job);
            return;
        }
        goal = goal.RandomNear(FollowDistance);
        npc.NextActionAt = now + npc.Position.DistanceTo(goal) * MillisecondsPerCell / 1000;
        foreach (var other in World.HeroesOn(npc.Position))
            other.Send(NearbyPlayers.CreateMoveRecord(npc.ObjectId, MillisecondsPerCell, npc.Position, goal));
        npc.Position = goal;
    }

    /// <summary>The coins that a helper brings the hero, as the list of helpers shows them.</summary>
    static int GetCoins(uint player, Hero hero) =>
        (int?)RecordReading.TryParse(ServerTables.Text("HelpBattlePoint", 2))?[$"{GetRelation(player, hero)}"]?[0] ?? 0;

    /// <summary>Called after a victory. A hero with helpers gets an item with which he can thank them, and coins if friends are among them.</summary>
    internal void OnWon(Hero hero)
    {
        if (!parties.TryGetValue(hero.ID, out var party) || party.Helpers.Count == 0) return;
        var lastHelpers = hero.Saved<LastHelpers>();
        (lastHelpers.Map, lastHelpers.By) = (hero.MapID, [.. party.Helpers.Select(static one => one.Person.ID)]);
        World.Get<Mail>().GiveOrMail(hero, ThanksItemId);
        if (party.Helpers.Sum(one => GetCoins(one.Person.ID, hero)) is > 0 and var coins)
            Notices.Send(hero, "Assist_FriendCoins", $"{World.Get<BossAssist>().PayPoints(hero, coins)}");
    }

    void Answer(Hero hero, CB014_tagCGUseAssistThanksGift request)
    {
        var lastHelpers = hero.Saved<LastHelpers>();
        if (ServerTables<AssistThanksGiftConfig>.Get((int)request.ItemID) is not { } gift || Packs.Count(hero, (int)request.ItemID) == 0) return;
        if (lastHelpers.By.Count == 0) { Notices.Send(hero, "Thanks_Nobody"); return; }
        if (request.IsPreview == 0)
        {
            World.Get<Packs>().TryTake(hero, (int)request.ItemID);
            if (gift.RequestReward is { } reward) World.Get<Mail>().GiveOrMail(hero, reward.id, reward.count);
            return;
        }
        hero.Send(new HB004_tagGCUseAssistThanksGiftPreview
        {
            ItemID = request.ItemID, MapID = lastHelpers.Map, ExData = "",
            AssistPlayerList = [.. lastHelpers.By.Select(id => Find(id, hero)).OfType<PersonInfo>().Select(static one =>
                new HB004_tagGCUseAssistThanksGiftPreview.tagAssistPlayer
            {
                PlayerID = one.ID, PlayerName = one.Name, Job = one.Job, LV = one.Level, RealmLV = (byte)one.Realm,
            })],
        });
    }
}
