/// <summary>Objects that the player can hide.</summary>
public enum SystemSwitch { OtherPlayer, HideMonster }

// Settings for the graphics quality and the number of visible players.
public static partial class SystemSetting
{
    const string Quality = "GameQualityLevel", PlayerCountKey = "PlayerSyncCount";
    const int MaxPlayerCount = 20, ChosenByQuality = -1;
    const int FullMaterialDetail = 500, PlainMaterialDetail = 300;

    /// <summary>Names of the shader keywords for each quality level.</summary>
    static readonly (GameQuality Quality, string Word)[] shaderKeywords =
        [(GameQuality.High, "QUALITY_HGH"), (GameQuality.Medium, "QUALITY_MED"), (GameQuality.Low, "QUALITY_LOW")];

    public static event Action? qualityLevelChangeEvent, playerSyncCountChangeEvent;
    public static event Action<SystemSwitch, bool>? OnSettingChanged;

    public static GameQuality GetCurrentQualityLevel() => (GameQuality)LocalSave.GetInt(Quality, (int)GameQuality.High);

    /// <param name="disabeCamera">Not used. Callers pass whether the interface should be hidden during the change, which isn't necessary
    /// here.</param>
    public static void SetQualityLevel(GameQuality quality, bool disabeCamera)
    {
        quality = (GameQuality)Math.Clamp((int)quality, (int)GameQuality.Low, (int)GameQuality.High);
        LocalSave.SetInt(Quality, (int)quality);
        foreach (var (level, keyword) in shaderKeywords) DrawSettings.Switch(keyword, level == quality);
        DrawSettings.MaximumMaterialDetail = quality == GameQuality.High ? FullMaterialDetail : PlainMaterialDetail;
        ResolutionUtility.AdjustResolution(quality);
        Signals.RaiseEach(qualityLevelChangeEvent);
    }

    /// <summary>Maximum number of other players that are drawn. Until the player changes it, it depends on the quality level.</summary>
    public static int GetPlayerSyncCount() =>
        LocalSave.GetInt(PlayerCountKey, ChosenByQuality) is not ChosenByQuality and var chosen ? Math.Clamp(chosen, 0, MaxPlayerCount)
        : GetCurrentQualityLevel() switch { GameQuality.Low => 3, GameQuality.Medium => 5, _ => 10 };

    public static void SetPlayerSyncCount(int count)
    {
        int before = GetPlayerSyncCount();
        LocalSave.SetInt(PlayerCountKey, count);
        if (GetPlayerSyncCount() != before) Signals.RaiseEach(playerSyncCountChangeEvent);
    }

    public static bool GetSystemSettingSwitch(SystemSwitch type) => SettingMgr.Instance.GetAccountSetBoolInfo(type.ToString());

    /// <summary>Default settings for a new hero: nothing is hidden.</summary>
    internal static void WriteDefaultSettings() { foreach (var type in Enum.GetValues<SystemSwitch>()) SetSystemSettingSwitch(type, false); }

    public static void SetSystemSettingSwitch(SystemSwitch type, bool value)
    {
        SettingMgr.Instance.SetAccountSetStr(type.ToString(), value.ToString());
        Signals.RaiseEach(OnSettingChanged, type, value);
    }
}
