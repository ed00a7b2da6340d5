using Newtonsoft.Json.Linq;

/// <summary>What the hero wears, set by set.</summary>
public partial class EquipModel : Vexal.UI.Model
{
    static readonly Dictionary<int, string> equipSetNames = [];

    /// <summary>What suits of an equipment level are called.</summary>
    public static string GetSuitName(int level)
    {
        if (equipSetNames.Count == 0 && RecordReading.TryParse(FuncConfigConfig.Get("EquipSuitFirstName")?.Numerical1) is JObject names)
            foreach (var (number, name) in names) equipSetNames[Numbers.ReadOr<int>(number)] = $"{name}";
        return equipSetNames.GetValueOrDefault(level, "");
    }
}
