/// <summary>Selects the attribute stone that the player clicked in the pack.</summary>
[Jumps(JumpUIType.PetStone, JumpUIType.MountStone)]
sealed class AttributeStoneJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        if (ItemOperateUtility.Instance.useItemModel is not { } stone) return;
        if (jump.Id == JumpUIType.PetStone) Vexal.UI.PetModel.Instance.PetStoneItemId = (int)stone.itemId;
        else MountModel.Instance.MountStoneItemId = (int)stone.itemId;
    }
}
