/// <summary>Unlock conditions and name of each function.</summary>
public class FuncOpenLVConfig : TableRow<FuncOpenLVConfig>
{
    public int FuncId, LimitLV;
    /// <summary>Treasure id × 100 + the required level of the treasure.</summary>
    public int LimitMagicWeapon;
    public int LimiRealmLV, LimitMissionID;
    public string Remark, State;
    /// <summary>The notice for a player who clicks the function while it is locked.</summary>
    public string Tip;
    public string Icon;
    /// <summary>0 if this build does not have the function.</summary>
    public int open;
    /// <summary>1 if the hero continues his quest by himself after the guide for the function.</summary>
    public int ContinueTask;
}
