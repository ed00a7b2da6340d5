/// <summary>Where something is worn. The first twelve places are there once for each level of equipment, the others once.</summary>
public enum RoleEquipType
{
    Weapon = 1, Weapon2, Hat, Clothes, Belt, Trousers, Shoes, Glove, Neck, FairyCan1, FairyCan2, Jade, Wing, Guard,
    PeerlessWeapon1 = 16, PeerlessWeapon2, Mount = 19, FashionWeapon, FashionClothes, FashionWeapon2, retMax,
}
