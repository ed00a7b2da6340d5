using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

// Unlock conditions, materials and upgrade requests of god weapons. To hammer a weapon means to upgrade it.
public partial class MagicianModel
{
    const string MaxLevelTextKey = "L1054";

    public GodWeaponInfo? GetGodWeaponInfo(int type) => godWeaponInfoDict.GetValueOrDefault(type);
    public bool IsGodWeaponUnlock(int type) => GetGodWeaponInfo(type) is { level: > 0 };
    public bool IsGodWeaponMaxLevel(int _type) => GodWeaponConfig.GetConfig(_type, (GetGodWeaponInfo(_type)?.level ?? 0) + 1) is null;
    public bool ContainsCondition(int type) => Conditions.ContainsKey(type) || playerLevelConditions.ContainsKey(type);

    /// <summary>Returns whether the weapon can be unlocked. Either the levels of other weapons or the hero's level is enough.</summary>
    public bool SatisfyUnlockCondition(int type) => !ContainsCondition(type)
        || TryGetConditions(type, out var conditions) && conditions.TrueForAll(one => GetGodWeaponInfo(one.type)?.level >= one.level)
        || TryGetPlayerLevelCondition(type, out int level) && PlayerDatas.Instance.baseData.LV >= level;

    public bool TryGetConditions(int type, out List<GodWeaponCondition> list)
    {
        bool exists = Conditions.TryGetValue(type, out var pairs);
        list = [.. (pairs ?? []).Select(static pair => new GodWeaponCondition(pair[0], pair[1]))];
        return exists;
    }

    public bool TryGetPlayerLevelCondition(int type, out int level) => playerLevelConditions.TryGetValue(type, out level);
    public bool TryGetExteriorPower(int type, out int power) => exteriorPowerDict.TryGetValue(type, out power);

    public bool TryGetAutoHammerCost(int type, out AutoHammerCost autoHammerCost)
    {
        bool exists = AutoHammerPrices.TryGetValue(type, out var price);
        autoHammerCost = exists ? new(price![0], price[1]) : default;
        return exists;
    }

    public bool TryGetGodWeaponSkills(int type, [NotNullWhen(true)] out OrderedDictionary<int, int>? skills) =>
        godWeaponSkillDict.TryGetValue(type, out skills);
    public List<int> TryGetDisplaySkillLevels(int type) => TryGetGodWeaponSkills(type, out var skills) ? [.. skills.Keys.Order()] : [];

    /// <summary>First skill that the weapon learns above level <paramref name="before"/> and up to <paramref name="level"/>.</summary>
    public bool TryGetUnlockSkill(int type, int before, int level, out int skill)
    {
        skill = TryGetGodWeaponSkills(type, out var skills) ? skills.FirstOrDefault(one => one.Key > before && one.Key <= level).Value : 0;
        return skill != 0;
    }

    public List<int> GetLevelUpItemByType(int type) => godWeaponLevelUpCost.GetValueOrDefault(type) ?? [];
    public bool IsGodWeaponHammerItem(int _type, int _itemId) => GetLevelUpItemByType(_type).Contains(_itemId);
    int GetTypeByMaterial(int item) => godWeaponTypes.Find(type => IsGodWeaponHammerItem(type, item));

    /// <summary>Returns whether every weapon that uses this material has reached its highest level.</summary>
    public bool IsGodWeaponMaxLevelByItem(int _itemId) =>
        godWeaponTypes.FindAll(type => IsGodWeaponHammerItem(type, _itemId)) is { Count: > 0 } types && types.TrueForAll(IsGodWeaponMaxLevel);
    [PublicApi] public bool TryGetMagicType(int itemId, out int type) => (type = GetTypeByMaterial(itemId)) != 0
        || godWeaponBoxDict.TryGetValue(itemId, out type);
    public bool GetRedpointLightByType(int _type) => redpointDict.GetValueOrDefault(_type)?.state == RedPointState.Simple;

    /// <summary>Uses one of the selected material on the weapon.</summary>
    public void HammerGodWeapon(int type)
    {
        if (GetGodWeaponInfo(type) is null) return;
        if (IsGodWeaponMaxLevel(type)) { ServerTipDetails.DisplayNormalTip(Language.Get(MaxLevelTextKey)); return; }
        if (GetLevelUpItemByType(type).ElementAtOrDefault(selectItemIndex) is not (> 0 and var item)) return;
        if (GetHeldCount(item) == 0) { ItemTipUtility.Show(item); return; }
        SendHammer(type, item, 1, false);
        PlayHammerAudio();
    }

    internal static void SendHammer(int type, int item, int count, bool buy) => GameNetSystem.Instance.SendInfo(
        new CA555_tagCMGodWeaponPlus { WeaponType = (uint)type, ItemID = (uint)item, ItemCount = (byte)Math.Min(count, byte.MaxValue),
            IsAutoBuy = (byte)(buy ? 1 : 0) });

    /// <summary>Plays the hammer sound, unless the previous one is still playing.</summary>
    public void PlayHammerAudio()
    {
        if (Clocks.ExactReal - lastAudioTime < audioLength / 1000.0) return;
        lastAudioTime = Clocks.ExactReal;
        SoundPlayer.Instance.PlayUIAudio(hammerAudioId);
    }

    /// <summary>Number of upgrade steps in one automatic request.</summary>
    public int GetAutoHammerCount(int type)
    {
        if (GetGodWeaponInfo(type) is not { } weapon || autoHammerCount.Count == 0) return 1;
        int need = GodWeaponConfig.GetConfig(type, weapon.level)?.NeedExp ?? 0;
        int band = autoHammerExpArea.FindIndex(threshold => threshold > need);
        return autoHammerCount[Math.Clamp(band < 0 ? autoHammerExpArea.Count : band, 0, autoHammerCount.Count - 1)];
    }

    /// <summary>
    /// Number of items of the given material to use in one automatic request. It is 0 if the player has none, or if they give no experience.
    /// </summary>
    public int GetAutoHammerCount(int type, int index)
    {
        if (GetLevelUpItemByType(type).ElementAtOrDefault(index) is not (> 0 and var item)
            || ItemConfig.Get(item) is not { EffectValueA1: > 0 and var expPerItem }) return 0;
        int expPerStep = TryGetAutoHammerCost(type, out var price) ? price.exp : singleHarmmerExp.GetValueOrDefault(type);
        return Math.Min(Math.Max(1, (GetAutoHammerCount(type) * expPerStep + expPerItem - 1) / expPerItem), GetHeldCount(item));
    }
}

/// <summary>Opens the window with the weapon given by the jump selected.</summary>
[Jumps(JumpUIType.AttackMagicianType1, JumpUIType.AttackMagicianType2)]
sealed class GodWeaponJump : JumpRule
{
    public override void Prepare(Jump jump) => MagicianModel.Instance.gotoType = jump.RequiredArgument;
}
