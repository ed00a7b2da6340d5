/// <summary>Types of items that the code refers to: values of <see cref="ItemConfig.Type"/>.</summary>
public static class ItemTypes
{
    public const int BuffItem = 8, GodWeaponMaterial = 20, Gem = 25, Relic = 29, Recipe = 55, Chest = 81, ArenaTicket = 127;
    /// <summary>Items that unlock pets and mounts, raise their level, or raise their attributes; and a mount that can be worn.</summary>
    public const int PetUnlock = 26, PetFeed = 27, PetTreat = 28, MountUnlock = 41, MountFeed = 21, MountTreat = 22, Mount = 42;
    /// <summary>Wings, the items from which better ones are made, and those that upgrade wings.</summary>
    public const int Wings = 113, WingMaterial = 39, Feather = 52;
}
