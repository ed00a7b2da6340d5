using System.Globalization;

// VIP players earn more coins: a fixed number for each help, and a percentage of all coins.
public partial class DungeonAssistModel
{
    const float Hundredths = 100;

    static IEnumerable<KeyValuePair<int, int>> GetLevelsDescending(VipPrivilegeType type) =>
        (VipPrivilegeConfig.GetVipPrivilegeDic((int)type) ?? []).OrderByDescending(static level => level.Key);

    /// <summary>The privilege's value at the highest VIP level that the hero has reached and that gives anything.</summary>
    static int Best(VipPrivilegeType type) =>
        GetLevelsDescending(type).FirstOrDefault(static level => level.Key <= Hero.VIPLv && level.Value >= 1).Value;

    public bool TryGetCurVipAddRatio(out string addRatioStr)
    {
        int value = Hero.VIPLv == 0 ? 0 : Best(VipPrivilegeType.AssistXianYuanCoinsRatioAdd);
        addRatioStr = value == 0 ? "" : (value / Hundredths).ToString(CultureInfo.InvariantCulture) + "%";
        return value > 0;
    }

    [Spare] public bool TryGetCurVipAddCoins(out int addCoins) => (addCoins = Best(VipPrivilegeType.AssistXianYuanCoinsAdd)) > 0;

    /// <summary>The VIP level from which higher levels bring no more.</summary>
    public int GetMaxVipPrivilegeEffectLv(int type)
    {
        int above = 0;
        foreach (var (level, value) in GetLevelsDescending((VipPrivilegeType)type))
        {
            if (value < above) return level + 1;
            above = value;
        }
        return 0;
    }

    /// <summary>
    /// Returns true if the hero already gets the most. Otherwise the values are the next VIP level that gives more, and what it gives.
    /// </summary>
    [Spare] public bool IsMaxAssistCoinsAddByVip(out int nextVipLv, out int coins) =>
        IsMax(VipPrivilegeType.AssistXianYuanCoinsAdd, out nextVipLv, out coins);

    [Spare] public bool IsMaxAssistCoinsRatioAddByVip(out int nextVipLv, out float ratio)
    {
        bool most = IsMax(VipPrivilegeType.AssistXianYuanCoinsRatioAdd, out nextVipLv, out int value);
        if (most) nextVipLv = GetMaxVipPrivilegeEffectLv((int)VipPrivilegeType.AssistXianYuanCoinsRatioAdd);
        ratio = value / Hundredths;
        return most;
    }

    bool IsMax(VipPrivilegeType type, out int next, out int value)
    {
        (next, value) = (0, 0);
        if (VipPrivilegeConfig.GetVipPrivilegeDic((int)type) is not { } levels) return false;
        int mine = Hero.VIPLv, top = GetMaxVipPrivilegeEffectLv((int)type), have = levels.GetValueOrDefault(mine);
        if (mine >= top)
        {
            (next, value) = (mine, levels.GetValueOrDefault(top));
            return true;
        }
        (next, value) = levels.Where(level => level.Key > mine && level.Value > have).OrderBy(static level => level.Key).FirstOrDefault();
        return false;
    }
}
