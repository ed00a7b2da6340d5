/// <summary>The settings of each player, in one text by his hero's number: "key_value|key_value|".</summary>
public partial class SettingMgr : Singleton<SettingMgr>
{
    string accountKey = "";

    /// <summary>Somebody's settings are there.</summary>
    public event Action? LocalSaveOpenEvent;

    /// <summary>Whose settings count from now on; a new hero gets the usual ones.</summary>
    /// <param name="isClear">Forgets everything that this device keeps.</param>
    public void SetIsRecordData(string key, bool isClear)
    {
        accountKey = key;
        if (isClear) LocalSave.DeleteAll();
        if (!LocalSave.HasKey(key))
        {
            HangUpSetModel.Instance.WriteUsualSettings();
            SystemSetting.WriteUsualSettings();
        }
        HangUpSetModel.Instance.GetLoginHpSet();
        HangUpSetModel.Instance.GetLoginBoolSet();
        ChatSetting.Instance.GetLoginBoolSet();
        Signals.RaiseEach(LocalSaveOpenEvent);
    }

    IEnumerable<(string Key, string Value)> Entries => LocalSave.GetString(accountKey).Split('|', StringSplitOptions.RemoveEmptyEntries)
        .Select(static entry => entry.Split('_', 2)).Where(static pair => pair.Length == 2).Select(static pair => (pair[0], pair[1]));

    /// <summary>The entry keeps its place; a new one comes last. Before a login nobody is there whose setting it could be.</summary>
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

    [Spare] public int GetAccountSetIntInfo(string key) => Find(key) is { } text && Numbers.TryRead(text, out int value) ? value : -1;
    public float GetAccountSetFloatInfo(string key, float otherwise) =>
        Find(key) is { } text && Numbers.TryRead(text, out float value) ? value : otherwise;

    string? Find(string key)
    {
        foreach (var entry in Entries) if (entry.Key == key) return entry.Value;
        return null;
    }
}
