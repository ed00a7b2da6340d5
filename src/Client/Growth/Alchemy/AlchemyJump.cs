using Vexal.UI;

/// <summary>Opens the alchemy window and selects the recipe that the jump names, if it names one.</summary>
[Jumps(JumpUIType.Alchemy1, JumpUIType.Alchemy2, JumpUIType.Alchemy3, JumpUIType.Alchemy4, JumpUIType.Alchemy5, JumpUIType.Alchemy6,
    JumpUIType.Alchemy7, JumpUIType.Alchemy8, JumpUIType.Alchemy9, JumpUIType.Alchemy10, JumpUIType.Alchemy11)]
sealed class AlchemyJump : JumpRule
{
    public override void Prepare(Jump jump) => AlchemyModel.Instance.jumpAlchemy = jump.OptionalArgument;
}
