// Tables of the two ceremonies: party tasks, rewards for party points, and rewards of the fireworks ranking. Those of the New Year ceremony begin
// with "New".

/// <param name="Function">Id of the function that must be unlocked for the task.</param>
/// <param name="JumpId">Id of the jump that opens the place where it is done.</param>
public record CeremonyTask(int ID, int TotalTimes, int AddPoint, string Description, int Function, int JumpId, string Icon);

/// <param name="Band">Index of the band of world levels to which it belongs.</param>
/// <param name="Index">Its position within the band, which is also the bit that marks it as claimed.</param>
public record CeremonyAward(int ID, int Band, int Index, int NeedPoint, string Award);

/// <summary>Reward for a place in the fireworks ranking.</summary>
public record CeremonyRankReward(int Band, int Rank, string Award);

/// <summary>A row with a party task.</summary>
public abstract class AllPeoplePartyRow<T> : TableRow<T> where T : AllPeoplePartyRow<T>, new()
{
    public int ID, TotalTimes, AddPoint;
    public string TaskDes;
    public int FuncID, JumpId;
    public string IconKey;

    public CeremonyTask AsTask => new(ID, TotalTimes, AddPoint, TaskDes, FuncID, JumpId, IconKey);
}

/// <summary>A row with a reward for party points.</summary>
public abstract class AllPeoplePartyAwardRow<T> : TableRow<T> where T : AllPeoplePartyAwardRow<T>, new()
{
    public int ID, WorldLvNum, Index, NeedPoint;
    public string Award;

    public CeremonyAward AsAward => new(ID, WorldLvNum, Index, NeedPoint, Award);
}

/// <summary>A row with a reward for a place in the ranking.</summary>
public abstract class UniquenessArriveRow<T> : TableRow<T> where T : UniquenessArriveRow<T>, new()
{
    public int ID, WorldLvNum, Rank;
    public string Award;

    public CeremonyRankReward AsRankReward => new(WorldLvNum, Rank, Award);
}

public class AllPeoplePartyConfig : AllPeoplePartyRow<AllPeoplePartyConfig>;
public class AllPeoplePartyAwardConfig : AllPeoplePartyAwardRow<AllPeoplePartyAwardConfig>;
public class UniquenessArriveConfig : UniquenessArriveRow<UniquenessArriveConfig>;
public class NewAllPeoplePartyConfig : AllPeoplePartyRow<NewAllPeoplePartyConfig>;
public class NewAllPeoplePartyAwardConfig : AllPeoplePartyAwardRow<NewAllPeoplePartyAwardConfig>;
public class NewUniquenessArriveConfig : UniquenessArriveRow<NewUniquenessArriveConfig>;
