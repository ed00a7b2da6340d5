// Two ceremonies, each with three tables of the same columns.

/// <param name="Function">What must be open for it.</param>
/// <param name="Way">Where it is done.</param>
public record CeremonyTask(int ID, int TotalTimes, int AddPoint, string Words, int Function, int Way, string Icon);

/// <param name="Band">For which levels of the world it is.</param>
/// <param name="Index">Its place among those of the band, and the bit that marks it as taken.</param>
public record CeremonyAward(int ID, int Band, int Index, int NeedPoint, string Award);

/// <summary>What somebody on a place of the ranking gets.</summary>
public record CeremonyPlace(int Band, int Rank, string Award);

/// <summary>Something to do at a party.</summary>
public abstract class AllPeoplePartyRow<T> : TableRow<T> where T : AllPeoplePartyRow<T>, new()
{
    public int ID, TotalTimes, AddPoint;
    public string TaskDes;
    public int FuncID, JumpId;
    public string IconKey;

    public CeremonyTask Told => new(ID, TotalTimes, AddPoint, TaskDes, FuncID, JumpId, IconKey);
}

/// <summary>A gift for the points of a party.</summary>
public abstract class AllPeoplePartyAwardRow<T> : TableRow<T> where T : AllPeoplePartyAwardRow<T>, new()
{
    public int ID, WorldLvNum, Index, NeedPoint;
    public string Award;

    public CeremonyAward Told => new(ID, WorldLvNum, Index, NeedPoint, Award);
}

/// <summary>A gift for a place in the ranking.</summary>
public abstract class UniquenessArriveRow<T> : TableRow<T> where T : UniquenessArriveRow<T>, new()
{
    public int ID, WorldLvNum, Rank;
    public string Award;

    public CeremonyPlace Told => new(WorldLvNum, Rank, Award);
}

public class AllPeoplePartyConfig : AllPeoplePartyRow<AllPeoplePartyConfig>;
public class AllPeoplePartyAwardConfig : AllPeoplePartyAwardRow<AllPeoplePartyAwardConfig>;
public class UniquenessArriveConfig : UniquenessArriveRow<UniquenessArriveConfig>;
public class NewAllPeoplePartyConfig : AllPeoplePartyRow<NewAllPeoplePartyConfig>;
public class NewAllPeoplePartyAwardConfig : AllPeoplePartyAwardRow<NewAllPeoplePartyAwardConfig>;
public class NewUniquenessArriveConfig : UniquenessArriveRow<NewUniquenessArriveConfig>;
