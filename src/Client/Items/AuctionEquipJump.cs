using Vexal.UI;

/// <summary>Opens the bag at a piece that can be put up for auction.</summary>
[Jumps(JumpUIType.AutionEquipInPack)]
sealed class AuctionEquipJump : JumpRule
{
    const int VisibleRows = 5;

    public override void Prepare(Jump jump)
    {
        var packs = PackModel.Instance;
        if (packs.GetAuctionEquip() is { Length: > 0 } piece) packs.SetLookIndex(piece, VisibleRows);
    }
}
