/// <summary>One step of the career that all the hero's mounts share: what they have to be fed, and what the step gives.</summary>
public class HorseLVUpConfig : TableRow<HorseLVUpConfig>
{
    /// <summary>Nothing to eat means that this is the last step.</summary>
    public int HorseLV, HorseSkinID, NeedEatCount;
    public int[] LVAttrType, LVAttrValue;
    /// <summary>The mount that belongs to the step, and how much one feeding uses.</summary>
    public int HorseID, useCnt;
}

/// <summary>What a mount gives for good as soon as the hero has it. The key is also its bit among those that he has.</summary>
public class HorseSkinPlusConfig : TableRow<HorseSkinPlusConfig>
{
    public int ID, HorseSkinID, UnlockItemID, UnlockItemCnt;
    public int[] AttrType, AttrValue;
    public int InitFightPower, HorseID, sortIndex;
}

/// <summary>One owned mount with a level of its own. Only scripts keep such levels.</summary>
public class HorseClass { public int Lv, Exp; }

/// <summary>A skill that one mount has, and from which level on.</summary>
public class HorseSkillClass { public int SkillID, SkillItem, HorseID, HorseLV; }
