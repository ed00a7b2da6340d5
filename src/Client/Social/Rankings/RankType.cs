/// <summary>Types of rankings on the server.</summary>
public enum RankType
{
    FightPower, Job1FightPower, Job2FightPower, Job3FightPower, Level, Mount, Pet, RuneTower, OfflineExp, Realm,
    OpenServerStrengthen = 11, OpenServerMount, OpenServerGem, OpenServerLv, OpenServerRealm, OpenServerFightPower, Def_BT_FCCostGold,
    OpenServerRune, Assist,
    OpenServerGodWeapon, OpenServerRecharge, OpenServerPet, Def_BT_NewFCCostGold, OpenServerReikiPoint, OpenServerStartLevel, OpenServereEquipTrain,
    SkyTower,
}
