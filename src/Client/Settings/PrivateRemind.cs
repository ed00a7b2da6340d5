/// <summary>Reminder settings of this device, for all players on it. Only scripts use them.</summary>
public enum PrivateRemindBoolType { NoDisturbing, BossRefresh, PrivateChat, OfflineDie, OfflinePluginStart, OfflinePluginTimeDeficiency }

public static class PrivateRemind
{
    public const string BoolSet_Key = "BoolSet";

    static IEnumerable<string[]> Entries =>
        LocalSave.GetString(BoolSet_Key).Split('|', StringSplitOptions.RemoveEmptyEntries).Select(static entry => entry.Split('_', 2));

    [PublicApi] public static void SetBoolSetStr(PrivateRemindBoolType type, bool isOpen)
    {
        var kept = Entries.Where(entry => entry[0] != $"{type}").Select(static entry => string.Join('_', entry)).Append($"{type}_{isOpen}");
        LocalSave.SetString(BoolSet_Key, string.Concat(kept.Select(static entry => entry + "|")));
    }

    [PublicApi] public static bool GetBool(PrivateRemindBoolType type) =>
        Entries.Any(entry => entry is [var name, var value] && name == $"{type}" && bool.TryParse(value, out bool isOpen) && isOpen);
}
