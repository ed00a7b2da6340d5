/// <summary>A treat that was pressed in the bag stands first in the window of treats.</summary>
[Jumps(JumpUIType.PetStone, JumpUIType.MountStone)]
sealed class TreatJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        if (ItemOperateUtility.Instance.useItemModel is not { } treat) return;
        if (jump.Id == JumpUIType.PetStone) Vexal.UI.ModelCenter.Instance.GetModel<Vexal.UI.PetModel>().PetStoneItemId = (int)treat.itemId;
        else Vexal.UI.ModelCenter.Instance.GetModel<MountModel>().MountStoneItemId = (int)treat.itemId;
    }
}
