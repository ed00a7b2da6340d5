/// <summary>A helper in a dungeon who looks like a player.</summary>
public partial class GA_NpcFightSgzcZZ : GActorPlayerBase
{
    /// <summary>What such a helper may wear; he takes one of each at random.</summary>
    public class EquipRandomInfo
    {
        public int[]? randClothesItemIDs, randWeaponItemIDs, randSecondaryItemIDs, randWingItemIDs, godWeaponIDs;
    }
}
