using Vexal.UI;

/// <summary>One set of the hero's gear.</summary>
[Jumps(JumpUIType.RealmEquip1)]
sealed class EquipSetJump : JumpRule
{
    public override void Prepare(Jump jump) => EquipModel.Instance.SelectSet(jump.ArgumentOrZero);
}
