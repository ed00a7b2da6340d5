/// <summary>Places that the player is led to.</summary>
public enum JumpUIType
{
    None, RoleFunc1 = 1, RebornOpenBag = 113, RebornOpenHourse = 115, RebornOpenStrength = 116, RebornOpenPet = 117,
}
