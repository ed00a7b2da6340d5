namespace Vexal.UI;

/// <summary>Lists the bonuses that the stars of a slot unlock, and which of them are reached.</summary>
public class EquipStarEffectTipModel : Model
{
    const int MaxDigit = 9, StarsPerTier = 3, MaxEffects = 2;

    public record struct StarProperty(int star, bool actived, Int2 property);
    public record struct GemHoleInfo(int star, bool actived, int index);
    public record struct TrainLevelInfo(int star, bool actived, int level);
    public record struct SuitEffectInfo(int star, bool actived, EquipSuitType suitType, List<Int2> properties, int skillId, string skillDescription);

    public Int2 equipPosition { get; private set; }

    static EquipStarModel Stars => EquipStarModel.Instance;

    public void Preview(Int2 position)
    {
        equipPosition = position;
        WindowCenter.Instance.Open<EquipStarEffectTipWin>();
    }

    public static string GetStarNumberCHS(int number) => number is >= 0 and <= MaxDigit ? Language.Get($"Num_CHS_{number}") : "";

    /// <summary>Suit bonuses by star tier; null if the slot or its set has no suit.</summary>
    public Dictionary<int, List<SuitEffectInfo>>? GetSuitEffectInfos(Int2 position)
    {
        if (position.y is < 1 or > (int)EquipSuitType.EightSuit
            || EquipSuitConfig.GetConfigs(PlayerDatas.Instance.baseData.Job, position.x, (int)EquipSuitType.TwoSuit) is null) return null;
        var found = new Dictionary<int, List<SuitEffectInfo>>();
        foreach (int star in EquipSet.StarTiers.Where(star => star <= EquipStarModel.GetMaxStarLevel(position.x)))
            found[star] = [.. Enum.GetValues<EquipSuitType>().Select(type => GetSuitEffect(position.x, star, type))];
        return found;
    }

    static SuitEffectInfo GetSuitEffect(int level, int star, EquipSuitType type)
    {
        var entry = EquipModel.Instance.GetEquipSuitEntry(level, star, type);
        var row = type != EquipSuitType.EightSuit ? null
            : EquipSuitConfig.GetConfigs(PlayerDatas.Instance.baseData.Job, level, (int)type)?.Find(one => one.star == star);
        return new(star, entry.actived, type, entry.properties, row?.skillID ?? 0, row?.description ?? "");
    }

    /// <summary>Stars that add a new attribute.</summary>
    public List<StarProperty> GetStarProperties(Int2 position)
    {
        var (found, before, now) = (new List<StarProperty>(), 0, Stars.GetEquipStarLevel(position));
        foreach (var row in EquipStarConfig.GetConfigs(position.x, position.y) ?? [])
        {
            if (row.Star <= EquipStarModel.GetMaxStarLevel(position.x) && row.StarAttrInfo.Length > before)
                found.Add(new(row.Star, now >= row.Star, row.StarAttrInfo[^1]));
            before = row.StarAttrInfo.Length;
        }
        return found;
    }

    public List<GemHoleInfo> GetGemHoleInfos(Int2 position)
    {
        int maxStars = EquipStarModel.GetMaxStarLevel(position.x), now = Stars.GetEquipStarLevel(position);
        return [.. StarsToOpenHoles.Where(star => star <= maxStars).Select((star, i) => new GemHoleInfo(star, now >= star, i + 1))];
    }

    /// <summary>Stars that open each gem socket.</summary>
    static IEnumerable<int> StarsToOpenHoles => Enumerable.Range(0, EquipGemModel.VipHole)
        .Select(static hole => EquipGemModel.Instance.TryGetGemHoleCondition(hole, out var needs) ? needs.equipStar : 0);

    /// <summary>Highest strengthening level. It depends only on the set, not on the stars.</summary>
    public List<TrainLevelInfo> GetStrengthLevelInfos(Int2 position)
    {
        var model = EquipModel.strengthModel;
        int maxLevel = model.GetEquipLevelMax(model.GetEquipStrengthType(position.y), position.x);
        return maxLevel == 0 ? [] : [new(0, true, maxLevel)];
    }

    public List<TrainLevelInfo> GetTrainLevelInfos(Int2 position)
    {
        var (found, before, now) = (new List<TrainLevelInfo>(), 0, Stars.GetEquipStarLevel(position));
        if (position.x < EquipModel.trainModel.limitLevel) return found;
        int type = EquipModel.trainModel.GetTrainType(position.y);
        for (int star = 0; star <= EquipStarModel.GetMaxStarLevel(position.x); star++)
        {
            int maxLevel = WashLevelMaxConfig.Get(type, star)?.levelMax ?? before;
            if (maxLevel != before) found.Add(new(star, now >= star, maxLevel));
            before = maxLevel;
        }
        return found;
    }

    public List<string> DisplayStarProperty(Int2 position) => GetStarProperties(position).ConvertAll(static one => UIHelper.AppendColor(
        one.actived ? TextColType.Green
            : TextColType.White, Language.Get("EquipStar1", GetStarNumberCHS(one.star), PlayerPropertyConfig.GetFullDescription(one.property)),
            true));

    /// <summary>The two most important effects of the next star. If all stars are reached, those of the last one.</summary>
    [PublicApi] public List<string> GetNextTwoSpecialEffect(Int2 position)
    {
        int now = Stars.GetStarLevel(position), maxStars = EquipStarModel.GetMaxStarLevel(position.x), next = Math.Min(now + 1, maxStars);
        string star = GetStarNumberCHS(next);
        var texts = new List<string>();
        if (next == maxStars && now == maxStars || position.y <= (int)EquipSuitType.EightSuit && next % StarsPerTier == 0)
            texts.Add(Language.Get("EquipStar2", star, GetStarNumberCHS(next / StarsPerTier * StarsPerTier)));
        var (before, then) = (EquipStarConfig.Get(position.x, position.y, now)?.StarAttrInfo,
            EquipStarConfig.Get(position.x, position.y, next)?.StarAttrInfo);
        if (then is [.., var gain] && (now == maxStars || before is null || before.Length != then.Length))
            texts.Add(Language.Get("EquipStar3", star, PlayerPropertyConfig.GetFullDescription(gain)));
        if (now == maxStars) return texts;
        foreach (var (hole, requiredStars) in StarsToOpenHoles.Index())
            if (requiredStars == next)
                texts.Add(Language.Get("EquipStar3", star, Language.Get("StarUpgradeSuccessTip3", GetStarNumberCHS(hole + 1))));
        if (GetTrainLevelInfos(position).Find(one => one.star == next) is { level: > 0 } training)
            texts.Add(Language.Get("EquipStar3", star, Language.Get("EquipStar4", training.level)));
        return [.. texts.Take(MaxEffects)];
    }
}
