/// <summary>
/// A pet: the item that unlocks it, its lowest and highest class, its skills with the class that unlocks each, its fight power and its
/// icons.
/// </summary>
public partial class PetInfoConfig : TableRow<PetInfoConfig>, IConfigPostProcess
{
    public int ID;
    public string Name;
    public int Quality, UnLockNeedItemID, UnLockNeedItemCnt, DecomposeExp, InitRank, MaxRank, UseNeedRank;
    public int[] SkillID, SkillScore, SkillUnLock, ShowSkill;
    public string IconKey, InitFightPower;
    public int ShowFightPower, Sort;
    public string DescribeIconKey;

    public readonly record struct PetSkillLimit(int skill, int lv);

    static readonly OrderedDictionary<int, List<PetSkillLimit>> petSkillDict = [];
    static readonly Dictionary<int, int> itemUnlockPetMap = [];

    public void OnConfigParseCompleted()
    {
        petSkillDict[ID] = [.. SkillID.Zip(SkillUnLock, static (skill, lv) => new PetSkillLimit(skill, lv))];
        if (SkillUnLock.Length < SkillID.Length)
            throw new FormatException($"Pet {ID} has {SkillID.Length} skills, but {SkillUnLock.Length} classes for them");
        itemUnlockPetMap[UnLockNeedItemID] = ID;
    }

    static List<PetSkillLimit> GetSkills(int petId) => petSkillDict.GetValueOrDefault(petId) ?? [];

    public static void GetPetSkills(int petId, int lv, bool onlyAcitve, List<int>? skills)
    {
        skills?.Clear();
        skills?.AddRange(GetSkills(petId).Where(one => !onlyAcitve || one.lv <= lv).Select(static one => one.skill));
    }

    /// <summary>Class at which the pet learns the skill, or 0 if it never does.</summary>
    public static int GetPetSkillCondition(int petId, int skillId) => GetSkills(petId).Find(one => one.skill == skillId).lv;

    [PublicApi] public static bool TryGetPetIdBySkill(int skillId, out int petId)
    {
        foreach (var (pet, skills) in petSkillDict)
        {
            petId = pet;
            if (skills.Exists(one => one.skill == skillId)) return true;
        }
        petId = 0;
        return false;
    }

    /// <summary>Pet that is unlocked by this item, or 0 for none.</summary>
    public static int GetItemUnLockPet(int itemId) => itemId == 0 ? 0 : itemUnlockPetMap.GetValueOrDefault(itemId);
}
