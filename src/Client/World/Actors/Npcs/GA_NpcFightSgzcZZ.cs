/// <summary>A helper in a dungeon who looks like a player.</summary>
public partial class GA_NpcFightSgzcZZ : GActorPlayerBase
{
    /// <summary>The job of each helper, by his number.</summary>
    public static System.Text.Json.Nodes.JsonNode? objIdToJson;

    /// <summary>What such a helper may wear; he takes one of each at random.</summary>
    public class EquipRandomInfo
    {
        public int[]? randClothesItemIDs, randWeaponItemIDs, randSecondaryItemIDs, randWingItemIDs, godWeaponIDs;
    }
}
