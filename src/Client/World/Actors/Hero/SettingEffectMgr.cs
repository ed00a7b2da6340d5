/// <summary>Small helps that the player has switched on: drinking potions in time, buying new ones, clearing out the bag.</summary>
public partial class SettingEffectMgr : SingletonMonobehaviour<SettingEffectMgr>
{
    /// <summary>With the settings of the hero who logs in.</summary>
    public void Begin() { }
}
