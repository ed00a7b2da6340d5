using Vexal.UI;

/// <summary>Opens the equipment window with a certain set.</summary>
[Jumps(JumpUIType.RealmEquip1)]
sealed class EquipSetJump : JumpRule
{
    public override void Prepare(Jump jump) => EquipModel.Instance.SelectSet(jump.OptionalArgument);
}
