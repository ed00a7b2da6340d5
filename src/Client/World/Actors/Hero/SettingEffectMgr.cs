/// <summary>Small helps that the player has switched on: drinking potions in time, buying new ones, clearing out the bag.</summary>
public partial class SettingEffectMgr : SingletonMonobehaviour<SettingEffectMgr>
{
    /// <summary>A request is on its way, and a second one would come too early.</summary>
    public bool isStartDecompose { get; set; }
    public bool isStartOneKeySell { get; set; }

    /// <summary>With the settings of the hero who logs in.</summary>
    public void Begin() => (isStartDecompose, isStartOneKeySell) = (false, false);

    /// <summary>The hero fights by himself.</summary>
    public bool GetSettingEffect() => PlayerDatas.Instance.hero?.aiHandler.IsAuto() == true;

    /// <summary>Makes room when the bag is nearly full.</summary>
    [StandIn("selling and devouring by the hang-up settings")]
    public void RefreshBagItem() { }
}
