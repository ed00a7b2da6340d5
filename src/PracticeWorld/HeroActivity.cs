namespace PracticeWorld;

/// <summary>
/// Activities of heroes that achievements, titles and daily quests count. Features report them with <see cref="PracticeServer.ReportActivity"/>.
/// The values are the types in the achievement table; those from 9500 on have no achievement yet. Saved worlds contain some of the names:
/// AnsweredLetter is a completed letter task, Helped an assisted player, RanErrand a guild task, and DinedWithLandlord a defeated guild boss.
/// </summary>
public enum HeroActivity
{
    /// <summary>Completed dungeons: the three courts, and the Turning Grove (FoundTheWayOut). For dungeons <c>what</c> is the map.</summary>
    WonHalls = 7, FoundTheWayOut = 46,
    AnsweredLetter = 5, EarnedCopper = 13, SpokeToAll = 20, JoinedGuild = 31, TookLesson = 54, Helped = 79,
    /// <summary>The count is the number of gained levels of a mount or ranks of a pet, or of composed items.</summary>
    RaisedMount = 10, RaisedPet = 58, Composed = 69,
    /// <summary>The count is the highest cleared floor of the rune tower, the Stacked House or the sky tower.</summary>
    ReadWords = 42, ClimbedHouse = 63, ClimbedTower = 7019,
    /// <c>what</c> is the NPC id of the monster, person or bell, or the place.
    Felled = 36, StoodAt = 37, TalkedTo = 7012, HeardBell = 7025,
    FelledGreat = 7001, FelledUnhurt = 7018, FellOver = 7002, SteppedAside = 7003, Interrupted = 7021,
    Drank = 7004, Ate = 7009, Gathered = 7005, OpenedChest = 7016, Sold = 7017,
    Crossed = 7006, Walked = 7014, Rode = 7015, MadeFriend = 7010, WonBest = 7011,
    /// <summary>The heaven battle. For wins in a row and for the side fought for less often, only the highest value counts.</summary>
    WonForBank = 9001, WonForBankInRow, BankWon, LostForBank, FoughtForBoth,
    FilledDay = 7020, Searched = 7022, ThrewSixes = 7023,
    RanErrand = 9500, DinedWithLandlord, SatAtLongTable, ThrewDice, VisitedInn, WentIntoMist, FoughtDuel, Wished, JoinedLeague, LookedAtAuction,
    ReadAgain, WonDungeon, BroughtDish, GaveGear, GreetedGuild,
    /// <summary>Activity points that the hero has earned, and completed quests. For quests <c>what</c> is the quest id.</summary>
    EarnedPoints, DidQuest,
    CameBy, LetOffFirework, BoughtSomething,
    Strengthened, Fed, SetGem, Brewed, Befriended, Drew, OpenedRedLetter,
}
