/// <summary>What raises, gives or strengthens mounts.</summary>
public enum HorseEnum { HorseDan, HorseDebris, HorseStone }

public partial class MountModel
{
    [StandIn("Growth/Mounts")] public void MountHA301(HA301_tagTrainHorseData record) { }
    [StandIn("Growth/Mounts")] public void MountHA339(HA339_tagMCAttrFruitEatCntList record) { }

    /// <summary>What all his mounts add to the hero's attack.</summary>
    [StandIn("Growth/Mounts")] public int GetAllMountAttack() => 0;

    [StandIn("Growth/Mounts")] public int GetMountSkinFightPower(int mountId) => HorseConfig.Get(mountId)?.ShowFightPower ?? 0;
    /// <summary>What the skin of a mount gives.</summary>
    [StandIn("Growth/Mounts")] public Dictionary<int, int> GetMountAttrAddDict(int mountId) => [];

    /// <summary>The thing would help a mount.</summary>
    [StandIn("Growth/Mounts")] public bool IsHint(HorseEnum kind, int itemId) => false;
}
