/// <summary>Where many fight, only some players' lights, pets, guards and mounts are shown: the nearest, as many as the pictures' quality allows.</summary>
public partial class BattleEffectPlayRule : Singleton<BattleEffectPlayRule>
{
    /// <summary>All other players around, the nearest first as it was when one came or went.</summary>
    readonly List<uint> sortPlayerList = [];
    /// <summary>Those of them whose lights are shown; the others wait until one of these goes.</summary>
    readonly List<uint> showPlayerList = [];
    readonly Dictionary<uint, float> distances = [];

    public int limit => By(GeneralDefine.lowQualityEffectCount, GeneralDefine.medQualityEffectCount, GeneralDefine.highQualityEffectCount);
    public int petLimit => By(GeneralDefine.lowQualityPetCount, GeneralDefine.medQualityPetCount, GeneralDefine.highQualityPetCount);
    public int guardLimit => By(GeneralDefine.lowQualityGuardCount, GeneralDefine.medQualityGuardCount, GeneralDefine.highQualityGuardCount);
    public int petEffectLimit => By(GeneralDefine.lowQualityPetEffectCount, GeneralDefine.medQualityPetEffectCount, GeneralDefine.highQualityPetEffectCount);
    public int horseEffectLimit =>
        By(GeneralDefine.lowQualityHorseEffectCount, GeneralDefine.medQualityHorseEffectCount, GeneralDefine.highQualityHorseEffectCount);

    static int By(int low, int medium, int high) => SystemSetting.GetCurrentQualityLevel() switch { GameQuality.High => high, GameQuality.Medium => medium, _ => low };

    public void AddPlayer(uint id)
    {
        if (sortPlayerList.Contains(id)) return;
        sortPlayerList.Add(id);
        SortList();
        if (showPlayerList.Count < limit) showPlayerList.Add(id);
    }

    public void RemovePlayer(uint id)
    {
        sortPlayerList.Remove(id);
        SortList();
        if (!showPlayerList.Remove(id)) return;
        foreach (uint next in sortPlayerList)
        {
            if (showPlayerList.Contains(next)) continue;
            showPlayerList.Add(next);
            break;
        }
        GAMgr.Instance.OnPlayerSyncCountChange();
    }

    /// <summary>Nobody of the old map is on the new one.</summary>
    public void Clear()
    {
        sortPlayerList.Clear();
        showPlayerList.Clear();
    }

    void SortList()
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        distances.Clear();
        foreach (uint id in sortPlayerList) distances[id] = GAMgr.Instance.GetBySID(id) is { } player ? MathUtility.DistanceSqrtXZ(player.Pos, hero.Pos) : 0;
        sortPlayerList.Sort((one, other) => distances[one].CompareTo(distances[other]));
    }

    /// <summary>Nearest first; -1 for one who is not around.</summary>
    public int GetIndex(uint sid) => sortPlayerList.IndexOf(sid);

    /// <summary>Always the hero's own and those of whom he has marked.</summary>
    public bool CanPlay(uint sid) => PlayerDatas.Instance.hero is { } hero
        && (sid == hero.ServerInstID || sid == hero.SelectTarget?.ServerInstID || sid == hero.LockTarget?.ServerInstID
            || showPlayerList.Contains(sid) && GetIndex(sid) is >= 0 and var place && place < limit);
}
