/// <summary>The settings of each player, by his hero's number.</summary>
public partial class SettingMgr : Singleton<SettingMgr>
{
    /// <summary>Whose settings count from now on; a new hero gets the usual ones.</summary>
    public void SetIsRecordData(string key, bool isClear) { }
}
