namespace Vexal.UI;

/// <summary>What the stars of a place bring, and which of it is reached.</summary>
public class EquipStarEffectTipModel : Model
{
    const int SecondHoleStar = 2, ThirdHoleStar = 5, Digits = 9;

    public record struct StarProperty(int star, bool actived, Int2 property);
    public record struct GemHoleInfo(int star, bool actived, int index);
    public record struct TrainLevelInfo(int star, bool actived, int level);
    public record struct SuitEffectInfo(int star, bool actived, EquipSuitType suitType, List<Int2> properties, int skillId, string skillDescription);

    public Int2 equipPosition { get; private set; }

    static EquipStarModel Stars => ModelCenter.Instance.GetModel<EquipStarModel>();

    public void Preview(Int2 position)
    {
        equipPosition = position;
        WindowCenter.Instance.Open<EquipStarEffectTipWin>();
    }

    public static string GetStarNumberCHS(int number) => number is >= 0 and <= Digits ? Language.Get($"Num_CHS_{number}") : "";

    /// <summary>By tier of stars; none for the jewels.</summary>
    public Dictionary<int, List<SuitEffectInfo>>? GetSuitEffectInfos(Int2 position)
    {
        if (position.y is < 1 or > (int)EquipSuitType.EightSuit) return null;
        var found = new Dictionary<int, List<SuitEffectInfo>>();
        foreach (int star in EquipSet.StarTiers.Where(star => star <= EquipStarModel.GetMaxStarLevel(position.x)))
            found[star] = [.. Enum.GetValues<EquipSuitType>().Select(type => EffectOf(position.x, star, type))];
        return found;
    }

    static SuitEffectInfo EffectOf(int level, int star, EquipSuitType type)
    {
        var entry = ModelCenter.Instance.GetModel<EquipModel>().GetEquipSuitEntry(level, star, type);
        var row = type != EquipSuitType.EightSuit ? null : EquipSuitConfig.GetConfigs(PlayerDatas.Instance.baseData.Job, level, (int)type)?.Find(one => one.star == star);
        return new(star, entry.actived, type, entry.properties, row?.skillID ?? 0, row?.description ?? "");
    }

    /// <summary>Stars that add an attribute of their own.</summary>
    public List<StarProperty> GetStarProperties(Int2 position)
    {
        var (found, before, now) = (new List<StarProperty>(), 0, Stars.GetEquipStarLevel(position));
        foreach (var row in EquipStarConfig.GetConfigs(position.x, position.y) ?? [])
        {
            if (row.Star <= EquipStarModel.GetMaxStarLevel(position.x) && row.StarAttrInfo.Length > before) found.Add(new(row.Star, now >= row.Star, row.StarAttrInfo[^1]));
            before = row.StarAttrInfo.Length;
        }
        return found;
    }

    public List<GemHoleInfo> GetGemHoleInfos(Int2 position)
    {
        int most = EquipStarModel.GetMaxStarLevel(position.x), now = Stars.GetEquipStarLevel(position);
        return [.. ((int[])[0, SecondHoleStar, ThirdHoleStar]).Where(star => star <= most).Select((star, i) => new GemHoleInfo(star, now >= star, i + 1))];
    }

    public List<TrainLevelInfo> GetTrainLevelInfos(Int2 position)
    {
        var (found, before, now) = (new List<TrainLevelInfo>(), 0, Stars.GetEquipStarLevel(position));
        if (position.x < EquipModel.trainModel.limitLevel) return found;
        int type = EquipModel.trainModel.GetTrainType(position.y);
        for (int star = 0; star <= EquipStarModel.GetMaxStarLevel(position.x); star++)
        {
            int most = WashLevelMaxConfig.Get(type, star)?.levelMax ?? before;
            if (most != before) found.Add(new(star, now >= star, most));
            before = most;
        }
        return found;
    }

    public List<string> DisplayStarProperty(Int2 position) => GetStarProperties(position).ConvertAll(static one => UIHelper.AppendColor(
        one.actived ? TextColType.Green : TextColType.White, Language.Get("EquipStar1", GetStarNumberCHS(one.star), PlayerPropertyConfig.GetFullDescription(one.property)), true));
}
