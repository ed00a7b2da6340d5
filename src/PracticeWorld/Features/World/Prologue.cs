namespace PracticeWorld.Features;

/// <summary>
/// The prologue of an account's first hero. The client plays it and reports the hero's progress; the player can skip it at any time. Afterwards
/// the hero is in the village, where the main quest begins.
/// </summary>
sealed class Prologue : Feature
{
    const ushort PrologueMap = 10000;
    const int FirstInstanceId = 8_000_000;
    const byte Begun = 1, Done = 2;
    const uint PrologueMission = 1, TalkMission = 1000, StonesMission = 1001, GuardianMission = 1002;
    /// <summary>Progress that the client reports.</summary>
    const uint FirstTalkOver = 1, SecondTalkOver = 2, Over = 3, StoneBroken = 1000, GuardianShrunk = 1007;

    enum PrologueStep { None, Wakes, BreaksStones, StonesBroken, MeetsGuardian, Friends }
    sealed class PrologueProgress { public PrologueStep Step; }

    internal static bool IsActive(Hero hero) => hero.Saved<PrologueProgress>().Step != PrologueStep.None;

    public override void OnHeroCreated(Hero hero)
    {
        if (!World.Prologue || hero.StartLevel > 1) return;
        hero.Saved<PrologueProgress>().Step = PrologueStep.Wakes;
        var spawnPoint = Place.SpawnPoint(PrologueMap);
        (hero.MapID, hero.X, hero.Y) = (PrologueMap, spawnPoint.CellX, spawnPoint.CellY);
    }

    /// <summary>Each client puts its hero at the same places of the story, so new players must not see each other here.</summary>
    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) { if (IsActive(hero)) hero.InstanceId = FirstInstanceId + (int)hero.ID; }

    public override void OnLogin(Hero hero)
    {
        if (!IsActive(hero)) return;
        hero.Send(new H0820_tagMissionDict { MissionID = PrologueMission, DictKey = "xinshou", DictValue = 1 });
        SendStep(hero);
    }

    /// <summary>Sends the current step. The player sees one quest; the others only control the client.</summary>
    static void SendStep(Hero hero)
    {
        var step = hero.Saved<PrologueProgress>().Step;
        hero.Send(new H0827_tagMissionDesc { MissionID = TalkMission, MissionState = step == PrologueStep.Wakes ? Begun
            : Done, DiscriptionIndex = (ushort)(step - PrologueStep.Wakes) });
        if (step is PrologueStep.BreaksStones or PrologueStep.StonesBroken)
            hero.Send(new H0827_tagMissionDesc { MissionID = StonesMission, MissionState = step == PrologueStep.BreaksStones ? Begun : Done });
        if (step is PrologueStep.MeetsGuardian or PrologueStep.Friends)
            hero.Send(new H0827_tagMissionDesc { MissionID = GuardianMission, MissionState = step == PrologueStep.MeetsGuardian ? Begun : Done });
    }

    void Answer(Hero hero, CA225_tagCMClientTaskCount request)
    {
        if (!IsActive(hero)) return;
        if (request.CountID == Over) { End(hero); return; }
        var progress = hero.Saved<PrologueProgress>();
        var next = (request.CountID, progress.Step) switch
        {
            (FirstTalkOver, PrologueStep.Wakes) => PrologueStep.BreaksStones,
            (StoneBroken, PrologueStep.BreaksStones) => PrologueStep.StonesBroken,
            (SecondTalkOver, PrologueStep.StonesBroken) => PrologueStep.MeetsGuardian,
            (GuardianShrunk, PrologueStep.MeetsGuardian) => PrologueStep.Friends,
            _ => progress.Step,
        };
        if (next == progress.Step) return;
        progress.Step = next;
        SendStep(hero);
    }

    void End(Hero hero)
    {
        // A hero who has broken the stones has already used quests and attacks, so he doesn't need the tutorials for them.
        if (hero.Saved<PrologueProgress>().Step >= PrologueStep.StonesBroken)
            World.Get<Guides>().MarkFinished(hero, Guides.MovementGuide, Guides.AttackGuide);
        hero.Saved<PrologueProgress>().Step = PrologueStep.None;
        hero.Send(new H0820_tagMissionDict { MissionID = PrologueMission, DictKey = "xinshou", DictValue = 0 });
        hero.Send(new H0823_tagDelMission { MissionID = TalkMission });
        World.Get<Login>().Travel(hero, Place.SpawnPoint(MapIds.Village));
        World.Get<Quests>().OnLogin(hero);
    }
}
