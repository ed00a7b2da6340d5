/// <summary>When each function of the game opens, and how it is called.</summary>
public class FuncOpenLVConfig : TableRow<FuncOpenLVConfig>
{
    public int FuncId, LimitLV;
    /// <summary>A treasure × 100 + the level that it must have.</summary>
    public int LimitMagicWeapon;
    public int LimiRealmLV, LimitMissionID;
    public string Remark, State;
    /// <summary>The notice for who touches it too early.</summary>
    public string Tip;
    public string Icon;
    /// <summary>0: this build of the game does not have it.</summary>
    public int open;
    /// <summary>1: after its guide the hero goes on with his quest by himself.</summary>
    public int ContinueTask;
}
