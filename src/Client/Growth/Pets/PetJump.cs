/// <summary>Selects the attribute stone that the player clicked in the pack.</summary>
[Jumps(JumpUIType.PetStone, JumpUIType.MountStone)]
sealed class AttributeStoneJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        if (ItemOperateUtility.Instance.useItemModel is not { } treat) return;
        if (jump.Id == JumpUIType.PetStone) Vexal.UI.PetModel.Instance.PetStoneItemId = (int)treat.itemId;
        else MountModel.Instance.MountStoneItemId = (int)treat.itemId;
    }
}
