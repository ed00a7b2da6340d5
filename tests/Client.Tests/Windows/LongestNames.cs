namespace Client.Tests;

/// <summary>
/// Gives each item, monster, map and skill the longest name that its kind has, so that a window that shows any of them is checked with that name.
/// </summary>
static class LongestNames
{
    public static void Set()
    {
        Set(ItemConfig.GetValues(), static row => (row.Type, row.ItemTypeName), static row => ref row.ItemName);
        Set(NPCConfig.GetValues(), static row => (row.NPCType, row.IsBoss, row.Country), static row => ref row.charName);
        Set(MapConfig.GetValues(), static row => row.MapFBType, static row => ref row.Name);
        Set(SkillConfig.GetValues(), static row => row.FuncType, static row => ref row.SkillName);
    }

    delegate ref string NameOf<T>(T row);

    static void Set<T, TKind>(IEnumerable<T> rows, Func<T, TKind> kind, NameOf<T> name)
    {
        foreach (var group in rows.GroupBy(kind))
        {
            var longest = group.Select(row => name(row) ?? "").MaxBy(static text => text.Length)!;
            foreach (var row in group.Where(row => name(row) is not (null or ""))) name(row) = longest;
        }
    }
}
