using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

/// <summary>Simulated players in the open world. They walk around the village and greet new heroes.</summary>
sealed class SimulatedPlayers : Feature
{
    const uint FirstId = 9001;
    const ushort WalkMillisecondsPerCell = 300, RideMillisecondsPerCell = 130;
    const int MountSlot = 19;
    const byte RidingState = 2;
    const double GreetingSeconds = 5;

    internal sealed record Person(uint Id, string Name, byte Job, ushort Level, uint Power, uint[] Equipment, string Greeting, Place[] WalkPoints)
    {
        /// <summary>True if he wears a mount.</summary>
        internal bool IsRiding => Array.Exists(Equipment, static item => ServerTables<ItemConfig>.Get((int)item)?.EquipPlace == MountSlot);
        internal ushort MillisecondsPerCell => IsRiding ? RideMillisecondsPerCell : WalkMillisecondsPerCell;

        internal Place Position, Goal;
        internal double NextMoveAt;
    }

    static Place VillagePoint(float x, float y) => new(MapIds.Village, x, y);

    internal Person[] People { get; } =
    [
        new(FirstId, "Su Qing", 2, 7, 1180, [12101, 12102, 12104], "Welcome, {0}! The keeper by the pavilion looks for somebody with a good arm.",
            [VillagePoint(148, 136), VillagePoint(146, 150), VillagePoint(162, 158)]),
        new(FirstId + 1, "Yan Luo", 1, 9, 1510, [11101, 11102, 11104],
            "Another face, good. {0}, if the wolves are too many, run. They turn round after a while.",
            [VillagePoint(136, 148), VillagePoint(144, 134), VillagePoint(156, 164)]),
        new(FirstId + 2, "Mo Fan", 1, 4, 690, [11101, 11104, 1801], "Hello {0}! I have counted the carp. Twice.",
        [VillagePoint(166, 162), VillagePoint(154, 172)]),
        new(FirstId + 3, "Post Rider Han", 1, 24, 5400, [11401, 11404, 3521], "",
            [new(MapIds.BambooPass, 186, 58), new(MapIds.BambooPass, 196, 84), new(MapIds.BambooPass, 178, 70)]),
    ];

    sealed class GreetedHero { public bool Greeted; }

    public override void OnMapEntered(Hero hero)
    {
        foreach (var person in People) if (person.Position == default) person.Position = person.Goal = person.WalkPoints[0];
        foreach (var person in People) if (person.Position.Map == hero.MapID) Show(hero, person);
        var greeted = hero.Saved<GreetedHero>();
        // They greet newcomers. A hero who starts at a higher level isn't one.
        if (greeted.Greeted || hero.StartLevel > 1 || hero.MapID != MapIds.Village) return;
        greeted.Greeted = true;
        for (int i = 0; i < 2; i++)
        {
            var person = People[i];
            World.RunAfter(GreetingSeconds * (1 + i * 2), () => Greet(hero, person));
        }
    }

    static void Show(Hero hero, Person person)
    {
        var record = NearbyPlayers.CreatePlayerRecord(person.Id, person.Name, person.Job, person.Level, person.Power, person.MillisecondsPerCell,
            person.Position, person.Equipment);
        if (person.IsRiding) record.PlayerState = RidingState;
        hero.Send(record);
        if (person.Position != person.Goal)
            hero.Send(NearbyPlayers.CreateMoveRecord(person.Id, person.MillisecondsPerCell, person.Position, person.Goal));
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var person in People)
        {
            if (person.Position == default) continue;
            person.Position = person.Position.MoveTowards(person.Goal, 1000f / person.MillisecondsPerCell * (float)seconds);
            if (now < person.NextMoveAt) continue;
            MoveTo(person, person.WalkPoints[Chance.Int(0, person.WalkPoints.Length)].RandomNear(4));
        }
    }

    internal bool IsTarget(uint[] targets) => Array.Exists(People, person => targets.Contains(person.Id));

    /// <summary>These players can't be hurt. The attacker sees that above his target.</summary>
    internal IEnumerable<Hurt> CalculateHits(Hero hero, uint[] targets, float reach) => People
        .Where(person => targets.Contains(person.Id) && Place.Of(hero).DistanceTo(person.Position) <= reach)
        .Select(static person => new Hurt
        {
            ObjType = (byte)GameObjType.gotPlayer, ObjID = person.Id, CurHP = person.Power * NearbyPlayers.HealthPerPower,
            AttackType = (byte)HurtAttackType.Immune,
        });

    /// <summary>Moves a person to a place, where he stays for some seconds.</summary>
    internal void MoveTo(Person person, Place goal)
    {
        if (person.Goal == goal) return;
        (person.Goal, person.NextMoveAt) = (goal, Clocks.ExactReal + Chance.Float(8, 20));
        foreach (var hero in World.HeroesOn(person.Position))
            hero.Send(NearbyPlayers.CreateMoveRecord(person.Id, person.MillisecondsPerCell, person.Position, person.Goal));
    }

    void Greet(Hero hero, Person person) => World.Get<Chat>().SendToWorld(person.Id, person.Name, Chat.CreateExtras(person.Job, person.Level),
        string.Format(person.Greeting, hero.Name), isSaved: false);

    /// <summary>Says why a simulated player doesn't join the hero's team.</summary>
    internal void RefuseInvitation(Hero hero, PersonInfo person) => World.Get<Chat>()
        .SendPrivate(person, Features.PlayerDirectory.ToPersonInfo(hero), Chat.CreateExtras(person.Job, person.Level),
        "Thank you, but somebody has to stay with the carp. Ask the travellers, they have the boots for it.");
}
