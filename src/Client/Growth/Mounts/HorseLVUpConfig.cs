/// <summary>One step of the level that all the hero's mounts share, with its cost and attributes.</summary>
public class HorseLVUpConfig : TableRow<HorseLVUpConfig>
{
    /// <summary>NeedEatCount is the number of food items needed for the next level. 0 marks the last level.</summary>
    public int HorseLV, HorseSkinID, NeedEatCount;
    public int[] LVAttrType, LVAttrValue;
    /// <summary>HorseID is the mount that belongs to this level. useCnt is the number of items used by one feeding.</summary>
    public int HorseID, useCnt;
}

/// <summary>Permanent attributes from unlocking a mount. The key is also the mount's bit in <see cref="MountModel.SkinPlusState"/>.</summary>
public class HorseSkinPlusConfig : TableRow<HorseSkinPlusConfig>
{
    public int ID, HorseSkinID, UnlockItemID, UnlockItemCnt;
    public int[] AttrType, AttrValue;
    public int InitFightPower, HorseID, sortIndex;
}

/// <summary>An unlocked mount with its own level. Only scripts change this level.</summary>
public class HorseClass { public int Lv, Exp; }

/// <summary>A mount's skill and the level at which the mount learns it.</summary>
public class HorseSkillClass { public int SkillID, SkillItem, HorseID, HorseLV; }
