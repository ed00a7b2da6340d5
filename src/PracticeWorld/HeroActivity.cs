namespace PracticeWorld;

/// <summary>
/// Activities of heroes that achievements, titles and daily quests count. Features report them with <see cref="PracticeServer.ReportActivity"/>.
/// The values are the types in the achievement table; those from 9500 on have no achievement yet. Saved worlds contain some of the names:
/// AnsweredLetter is a completed letter task, Helped an assisted player, RanErrand a guild task, and DinedWithLandlord a defeated guild boss.
/// </summary>
public enum HeroActivity
{
    /// <summary>Completed dungeons: the three courts, and the Turning Grove (FoundTheWayOut). For dungeons the target id is the map.</summary>
    WonThreeCourts = 7, FoundTheWayOut = 46,
    AnsweredLetter = 5, EarnedCopper = 13, WroteToWorld = 20, JoinedGuild = 31, WonTrial = 54, Helped = 79,
    /// <summary>The count is the number of gained levels of a mount or ranks of a pet, or of composed items.</summary>
    RaisedMount = 10, RaisedPet = 58, Composed = 69,
    /// <summary>The count is the highest cleared floor of the rune tower, the Stacked House or the sky tower.</summary>
    ClearedRuneTower = 42, ClearedStackedHouse = 63, ClearedSkyTower = 7019,
    /// <summary>The target id is the NPC id of the monster, person or bell, or the place.</summary>
    KilledMonster = 36, VisitedPlace = 37, TalkedTo = 7012, HeardBell = 7025,
    KilledBoss = 7001, KilledBossUnhurt = 7018, Died = 7002, DodgedSkill = 7003, Interrupted = 7021,
    UsedPotion = 7004, AteDish = 7009, Gathered = 7005, OpenedChest = 7016, Sold = 7017,
    TookFerry = 7006, Walked = 7014, Rode = 7015, MadeFriend = 7010, GotBestGrade = 7011,
    /// <summary>The heaven battle. For wins in a row and for the side fought for less often, only the highest value counts.</summary>
    WonBattleDuel = 9001, WonBattleDuelsInRow, WonHeavenBattle, LostBattleDuel, FoughtForBothSides,
    ReachedFullPoints = 7020, FinishedSearch = 7022, ThrewSixes = 7023,
    RanErrand = 9500, DinedWithLandlord, SatAtGuildFeast, ThrewDice, KilledBossHomeBoss, OpenedHazyRegion, FoughtDuel, Prayed, JoinedLeague,
    LookedAtAuction,
    SweptRuneTower, WonDungeon, DonatedDish, ExchangedEquipment, WroteToGuild,
    /// <summary>Activity points that the hero has earned, and completed quests. For quests the target id is the quest id.</summary>
    EarnedPoints, DidQuest,
    LoggedIn, LetOffFirework, BoughtSomething,
    Strengthened, Fed, SetGem, Brewed, Befriended, DrewPrize, OpenedRedPacket,
}
