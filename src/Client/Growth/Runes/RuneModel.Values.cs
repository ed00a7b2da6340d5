using System.Text;

namespace Vexal.UI;

// Attribute values and costs of runes.
public partial class RuneModel
{
    readonly StringBuilder description = new();

    public bool IsMultiPropertyRune(int id) => Rules.IsMulti(id);

    [PublicApi] public bool TryGetRunePropertys(int id, out int[] propertys)
    {
        propertys = Rules.GetAttributes(id);
        return Rules.GetRow(id) is not null;
    }

    public int GetPropertyValue(int id, int level, int type) => Rules.GetAttributeValue(id, level, type);
    /// <summary>Essence needed for the next level, or 0 at the highest level.</summary>
    public int GetLevelUpRequireRuneEssence(int id, int level) => Rules.GetLevelUpCost(id, level);
    public bool IsRuneMaxLevel(int id, int level) => Rules.IsMaxLevel(id, level);
    public int GetRuneLevelBySplinters(int id, float essence) => Rules.GetLevelByEssence(id, essence);

    /// <summary>The power that the hero gains by equipping the rune in this hole; negative if the rune that is there now gives more.</summary>
    public int GetPowerGain(RuneItem item, int hole) => GetPower(item) - (TryGetRuneHoleItem(hole, out var current) ? GetPower(current) : 0);

    int GetPower(RuneItem item) =>
        UIHelper.GetFightPower(Rules.GetAttributes(item.id).ToDictionary(static type => type, type => GetPropertyValue(item.id, item.level, type)));

    /// <summary>Text with one line for each attribute.</summary>
    public string GetRunePropertyDescription(int id, int level)
    {
        description.Clear();
        foreach (int type in Rules.GetAttributes(id))
        {
            if (description.Length > 0) description.Append('\n');
            description.Append(PlayerPropertyConfig.Get(type)?.Name).Append(" +")
                .Append(PlayerPropertyConfig.GetValueDescription(type, GetPropertyValue(id, level, type), false));
        }
        return description.ToString();
    }

    /// <summary>Runes of this kind that can be used for composing: all in the pack, but only one from the holes.</summary>
    internal IEnumerable<RuneItem> GetComposeMaterials(int id) =>
        PackRunes.Where(one => one.id == id).Concat(holeItems.Values.OrderBy(static one => one.index).Where(one => one.id == id).Take(1));

    /// <summary>Counts the runes that can be used for composing, and finds the one with the highest level.</summary>
    public int TryGetComposeRuneCount(int id, out RuneItem? item)
    {
        var all = GetComposeMaterials(id).ToList();
        item = all.OrderBy(static one => one.level).LastOrDefault();
        return all.Count;
    }

    /// <summary>Unlocked runes with a single attribute.</summary>
    public List<int> GetUnlockRunes() =>
        [.. RuneConfig.GetValues().Where(row => row.TowerID <= passRuneTowerFloor && row.AttrType.Length == 1).Select(static row => row.ID)];

    /// <summary>Returns whether the box item can contain that rune.</summary>
    public bool IsExistInRandomRunes(int itemId, int runeId) => Rules.GetBoxContent(itemId).Contains(runeId);
}
