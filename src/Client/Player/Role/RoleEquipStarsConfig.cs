/// <summary>Attribute bonuses for the total stars of all equipped pieces, one row for each tier.</summary>
public partial class RoleEquipStarsConfig : TableRow<RoleEquipStarsConfig>
{
    public int id, countNeed;
    public int[] attType, attValue;

    public static List<RoleEquipStarsConfig> GetEquipStarslist() => [.. GetValues().DistinctBy(static row => row.countNeed)];
    [PublicApi] public static List<int> GetEquipStarsCntlist() => [.. GetEquipStarslist().Select(static row => row.countNeed).Order()];
    public static RoleEquipStarsConfig? GetEquipStarsModel(int stars) => FindTier(GetValues(), stars);
    /// <summary>The highest tier that this number of stars reaches.</summary>
    public static RoleEquipStarsConfig? FindTier(IEnumerable<RoleEquipStarsConfig> tiers, int stars) =>
        tiers.Where(row => row.countNeed <= stars).MaxBy(static row => row.countNeed);
    [PublicApi] public static int GetActiveStars(int stars) => GetEquipStarsModel(stars)?.countNeed ?? 0;
}
