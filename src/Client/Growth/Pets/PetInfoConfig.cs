/// <summary>
/// Per pet: its activation item, class bounds, skills with the class at which each unlocks, fight-power figures and display
/// keys.
/// </summary>
public partial class PetInfoConfig : TableRow<PetInfoConfig>
{
    public int ID;
    public string Name;
    public int Quality, UnLockNeedItemID, UnLockNeedItemCnt, DecomposeExp, InitRank, MaxRank, UseNeedRank;
    public int[] SkillID, SkillScore, SkillUnLock, ShowSkill;
    public string IconKey, InitFightPower;
    public int ShowFightPower, Sort;
    public string DescribeIconKey;

    /// <summary>The pet that a thing calls; 0 for none.</summary>
    public static int GetItemUnLockPet(int itemId) => itemId == 0 ? 0 : GetValues().Find(pet => pet.UnLockNeedItemID == itemId)?.ID ?? 0;
}
