/// <summary>For each pet and class: experience needed for the next class, total experience up to this class, and attack.</summary>
public class PetClassCostConfig : TableRow<PetClassCostConfig>, IConfigPostProcess
{
    public int ID, PetID, Rank, UpNeedExp, AtkAdd, NeedExpTotal;

    static readonly Dictionary<Int2, PetClassCostConfig> byPetAndRank = [];

    public void OnConfigParseCompleted() => byPetAndRank[new(PetID, Rank)] = this;

    public static PetClassCostConfig? GetPetIdAndRank(int petId, int rank) => byPetAndRank.GetValueOrDefault(new(petId, rank));
}
