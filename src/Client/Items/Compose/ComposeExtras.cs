/// <summary>Decides which items a player may add to a recipe that takes extras. Shared by client and server.</summary>
public class ComposeExtras
{
    const string Key = "ComposeAddons";

    [Tunable(Key)] int[] types { get; set; } = [];
    [Tunable(Key, 2)] int lowestLevel { get; set; }
    [Tunable(Key, 3)] int lowestQuality { get; set; }

    /// <param name="settings">Finds a row of the settings table.</param>
    public ComposeExtras(Func<string, FuncConfigConfig?> settings) => TunableReader.Fill(this, settings);

    public bool Accepts(ItemConfig item) => types.Contains(item.Type) && item.LV >= lowestLevel && item.ItemColor >= lowestQuality;
}
