/// <summary>The hero's VIP standing.</summary>
public partial class VipModel : Vexal.UI.Model
{
    /// <summary>The level that the window shows next; 0 for the one that it likes.</summary>
    public int gotoVipLv { get; set; }

    public enum VipWinType { Pay, Vip, AddUp }
    [StandIn("Commerce/Vip")] public static void OpenVipPayUI(VipWinType type) => Vexal.UI.HudDoor.Lead("VipRechargeWin", (int)type);
}
