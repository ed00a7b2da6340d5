/// <summary>Per pet and class: what it takes to leave the class, what it took to come there, and the attack that it gives.</summary>
public class PetClassCostConfig : TableRow<PetClassCostConfig>, IConfigPostProcess
{
    public int ID, PetID, Rank, UpNeedExp, AtkAdd, NeedExpTotal;

    static readonly Dictionary<Int2, PetClassCostConfig> ranks = [];

    public void OnConfigParseCompleted() => ranks[new(PetID, Rank)] = this;

    public static PetClassCostConfig? GetPetIdAndRank(int petId, int rank) => ranks.GetValueOrDefault(new(petId, rank));
}
