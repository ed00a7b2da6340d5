/// <summary>
/// A text of 100 characters that the server stores for the player. It contains the skill bar and some switches at fixed positions. Unused
/// characters are "*".
/// </summary>
public partial class QuickSetting : Singleton<QuickSetting>
{
    public enum QuickSettingType { Skill, SkillMatchPage, AutoUseXp, SkillMatch, GatherSoulAutoResolve }

    /// <param name="single">Number of characters for each value.</param>
    readonly record struct QuickSettingRange(int index, int length, int single);

    const int Length = 100;
    const char UCharacter = '*';

    static readonly Dictionary<QuickSettingType, QuickSettingRange> quickSettingDic = new()
    {
        [QuickSettingType.Skill] = new(0, 30, 3),
        [QuickSettingType.SkillMatchPage] = new(30, 1, 1),
        [QuickSettingType.AutoUseXp] = new(31, 1, 1),
        [QuickSettingType.SkillMatch] = new(32, 45, 1),
        [QuickSettingType.GatherSoulAutoResolve] = new(80, 1, 1),
    };

    string setting = Empty, cacheSetting = Empty;

    static string Empty => new(UCharacter, Length);

    /// <summary>Raised after the server's text was applied.</summary>
    public event Action? onQuickSettingUpdate;

    public QuickSetting() => DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += BeforePlayerDataInitializeEvent;

    public void BeforePlayerDataInitializeEvent() => StoreText(Empty);

    void StoreText(string text) => PlayerDatas.Instance.baseData.Setting = setting = text;

    public void SetQuickSetting(QuickSettingType type, bool value, int index) => SetQuickSetting(type, value ? "1" : "0", index);
    public void SetQuickSetting(QuickSettingType type, int value, int index) => SetQuickSetting(type, value.ToString(), index);

    /// <summary>Replaces one value. If it is shorter than the old one, the rest is filled with "*".</summary>
    public void SetQuickSetting(QuickSettingType type, string value, int index)
    {
        var range = quickSettingDic[type];
        if (value.Length > range.single || index * range.single + value.Length > range.length)
        {
            DebugEx.LogErrorFormat("存储的数据超过最大长度!{0}", type);
            return;
        }
        int start = range.index + index * range.single;
        StoreText(setting[..start] + value.PadRight(range.single, UCharacter) + setting[(start + range.single)..]);
    }

    /// <summary>Applies the server's text. If it is too short, the remaining characters stay unchanged.</summary>
    public void SetQuickSetting(string value)
    {
        if (UIHelper.ServerStringTrim(value) is { Length: > 0 } text)
        {
            StoreText((text + setting[Math.Min(text.Length, Length)..])[..Length]);
            cacheSetting = setting;
        }
        PlayerDatas.Instance.skill.SetQuickSkills();
        Signals.RaiseEach(onQuickSettingUpdate);
    }

    public string GetQuickSetting(QuickSettingType type, int index)
    {
        var range = quickSettingDic[type];
        return setting.Substring(range.index + index * range.single, range.single).Replace($"{UCharacter}", "");
    }

    public bool GetQuickSettingBool(QuickSettingType type, int index, bool defaultValue) =>
        GetQuickSetting(type, index) is { Length: > 0 } text ? Numbers.ReadOr<int>(text) == 1 : defaultValue;

    /// <summary>Sends the text to the server if it has changed.</summary>
    public void SendPackage()
    {
        if (setting == cacheSetting) return;
        cacheSetting = setting;
        GameNetSystem.Instance.SendInfo(new C0303_tagCSetShutCutData { Setting = setting });
    }
}
