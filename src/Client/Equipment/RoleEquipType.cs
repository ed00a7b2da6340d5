/// <summary>Equipment slots. The first twelve exist once for each equipment level, the others only once.</summary>
public enum RoleEquipType
{
    Weapon = 1, Weapon2, Hat, Clothes, Belt, Trousers, Shoes, Glove, Neck, FairyCan1, FairyCan2, Jade, Wing, Guard,
    PeerlessWeapon1 = 16, PeerlessWeapon2, Mount = 19, FashionWeapon, FashionClothes, FashionWeapon2, retMax,
}
