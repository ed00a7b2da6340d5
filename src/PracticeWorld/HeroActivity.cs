namespace PracticeWorld;

/// <summary>
/// What heroes do, for whoever counts it: deeds, titles, the day's activities. A feature says so by <see cref="PracticeServer.ReportActivity"/> where it
/// happens. The number is the kind by which the table of deeds asks for it; those from 9500 on belong to no deed yet.
/// </summary>
public enum HeroActivity
{
    /// <summary>Those that lead somewhere name their map as what.</summary>
    WonHalls = 7, FoundTheWayOut = 46,
    AnsweredLetter = 5, EarnedCopper = 13, SpokeToAll = 20, JoinedGuild = 31, TookLesson = 54, Helped = 79,
    /// <summary>So many levels of a mount or grades of a pet; things made from others.</summary>
    RaisedMount = 10, RaisedPet = 58, Composed = 69,
    /// <summary>Floors: of the words, of the house, of the tower. The highest counts.</summary>
    ReadWords = 42, ClimbedHouse = 63, ClimbedTower = 7019,
    /// <summary>What names the kind of beast, place, person or bell.</summary>
    Felled = 36, StoodAt = 37, TalkedTo = 7012, HeardBell = 7025,
    FelledGreat = 7001, FelledUnhurt = 7018, FellOver = 7002, SteppedAside = 7003, Interrupted = 7021,
    Drank = 7004, Ate = 7009, Gathered = 7005, OpenedChest = 7016, Sold = 7017,
    Crossed = 7006, Walked = 7014, Rode = 7015, MadeFriend = 7010, WonBest = 7011,
    /// <summary>In the battle of the banks; the longest row and the bank less loved count.</summary>
    WonForBank = 9001, WonForBankInRow, BankWon, LostForBank, FoughtForBoth,
    FilledDay = 7020, Searched = 7022, ThrewSixes = 7023,
    RanErrand = 9500, DinedWithLandlord, SatAtLongTable, ThrewDice, VisitedInn, WentIntoMist, FoughtDuel, Wished, JoinedLeague, LookedAtAuction,
    ReadAgain, WonDungeon, BroughtDish, GaveGear, GreetedGuild,
    /// <summary>Points of the day; the number of the quest is what.</summary>
    EarnedPoints, DidQuest,
    CameBy, LetOffFirework, BoughtSomething,
    Strengthened, Fed, SetGem, Brewed, Befriended, Drew, OpenedRedLetter,
}
