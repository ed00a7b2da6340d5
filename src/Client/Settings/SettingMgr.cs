/// <summary>Settings of each player. They are saved as one text under his hero's id: "key_value|key_value|".</summary>
public partial class SettingMgr : Singleton<SettingMgr>
{
    string accountKey = "";

    /// <summary>Raised when a player's settings are loaded.</summary>
    public event Action? LocalSaveOpenEvent;

    /// <summary>Loads the settings of a player; a new one gets the defaults.</summary>
    /// <param name="isClear">True to delete everything that is saved on this device.</param>
    public void SetIsRecordData(string key, bool isClear)
    {
        accountKey = key;
        if (isClear) LocalSave.DeleteAll();
        if (!LocalSave.HasKey(key))
        {
            HangUpSetModel.Instance.WriteDefaultSettings();
            SystemSetting.WriteDefaultSettings();
        }
        HangUpSetModel.Instance.GetLoginHpSet();
        HangUpSetModel.Instance.GetLoginBoolSet();
        ChatSetting.Instance.GetLoginBoolSet();
        Signals.RaiseEach(LocalSaveOpenEvent);
    }

    IEnumerable<(string Key, string Value)> Entries => LocalSave.GetString(accountKey).Split('|', StringSplitOptions.RemoveEmptyEntries)
        .Select(static entry => entry.Split('_', 2)).Where(static pair => pair.Length == 2).Select(static pair => (pair[0], pair[1]));

    /// <summary>
    /// Changes a setting without changing the order; a new one is added at the end. Before a login there is no player, so nothing is saved.
    /// </summary>
    public void SetAccountSetStr(string key, string value)
    {
        if (accountKey == "") return;
        bool known = false;
        var text = new System.Text.StringBuilder();
        foreach (var entry in Entries)
        {
            text.Append(entry.Key).Append('_').Append(entry.Key == key ? value : entry.Value).Append('|');
            known |= entry.Key == key;
        }
        if (!known) text.Append(key).Append('_').Append(value).Append('|');
        LocalSave.SetString(accountKey, text.ToString());
    }

    public bool HasAccountSet(string key) => Entries.Any(entry => entry.Key == key);

    public bool GetAccountSetBoolInfo(string key)
    {
        foreach (var entry in Entries) if (entry.Key == key && bool.TryParse(entry.Value, out bool value)) return value;
        return false;
    }

    [PublicApi] public int GetAccountSetIntInfo(string key) => Find(key) is { } text && Numbers.TryRead(text, out int value) ? value : -1;
    public float GetAccountSetFloatInfo(string key, float defaultValue) =>
        Find(key) is { } text && Numbers.TryRead(text, out float value) ? value : defaultValue;

    string? Find(string key)
    {
        foreach (var entry in Entries) if (entry.Key == key) return entry.Value;
        return null;
    }
}
