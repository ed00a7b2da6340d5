public enum SystemSwitch { OtherPlayer, HideMonster }
public static partial class SystemSetting { [StandIn("the quality of pictures")] public static bool GetSystemSettingSwitch(SystemSwitch type) => false; }
