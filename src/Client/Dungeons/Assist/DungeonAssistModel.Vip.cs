using System.Globalization;

// VIP players earn more coins: a fixed number for each help, and a percentage of all coins.
public partial class DungeonAssistModel
{
    const float HundredthsPerPercent = 100;

    static IEnumerable<KeyValuePair<int, int>> GetLevelsDescending(VipPrivilegeType type) =>
        (VipPrivilegeConfig.GetVipPrivilegeDic((int)type) ?? []).OrderByDescending(static level => level.Key);

    /// <summary>The privilege's value at the highest VIP level that the hero has reached and that gives anything.</summary>
    static int GetBestValue(VipPrivilegeType type) =>
        GetLevelsDescending(type).FirstOrDefault(static level => level.Key <= Hero.VIPLv && level.Value >= 1).Value;

    public bool TryGetCurVipAddRatio(out string addRatioStr)
    {
        int value = Hero.VIPLv == 0 ? 0 : GetBestValue(VipPrivilegeType.AssistXianYuanCoinsRatioAdd);
        addRatioStr = value == 0 ? "" : (value / HundredthsPerPercent).ToString(CultureInfo.InvariantCulture) + "%";
        return value > 0;
    }

    [PublicApi] public bool TryGetCurVipAddCoins(out int addCoins) => (addCoins = GetBestValue(VipPrivilegeType.AssistXianYuanCoinsAdd)) > 0;

    /// <summary>The VIP level from which higher levels bring no more.</summary>
    public int GetMaxVipPrivilegeEffectLv(int type)
    {
        int valueAbove = 0;
        foreach (var (level, value) in GetLevelsDescending((VipPrivilegeType)type))
        {
            if (value < valueAbove) return level + 1;
            valueAbove = value;
        }
        return 0;
    }

    /// <summary>
    /// Returns true if the hero already gets the most. Otherwise the values are the next VIP level that gives more, and what it gives.
    /// </summary>
    [PublicApi] public bool IsMaxAssistCoinsAddByVip(out int nextVipLv, out int coins) =>
        IsMax(VipPrivilegeType.AssistXianYuanCoinsAdd, out nextVipLv, out coins);

    [PublicApi] public bool IsMaxAssistCoinsRatioAddByVip(out int nextVipLv, out float ratio)
    {
        bool isMax = IsMax(VipPrivilegeType.AssistXianYuanCoinsRatioAdd, out nextVipLv, out int value);
        if (isMax) nextVipLv = GetMaxVipPrivilegeEffectLv((int)VipPrivilegeType.AssistXianYuanCoinsRatioAdd);
        ratio = value / HundredthsPerPercent;
        return isMax;
    }

    bool IsMax(VipPrivilegeType type, out int nextLevel, out int value)
    {
        (nextLevel, value) = (0, 0);
        if (VipPrivilegeConfig.GetVipPrivilegeDic((int)type) is not { } levels) return false;
        int heroLevel = Hero.VIPLv, maxLevel = GetMaxVipPrivilegeEffectLv((int)type), currentValue = levels.GetValueOrDefault(heroLevel);
        if (heroLevel >= maxLevel)
        {
            (nextLevel, value) = (heroLevel, levels.GetValueOrDefault(maxLevel));
            return true;
        }
        (nextLevel, value) = levels.Where(level => level.Key > heroLevel && level.Value > currentValue).OrderBy(static level => level.Key)
            .FirstOrDefault();
        return false;
    }
}
