using Vexal.UI;

/// <summary>Links to a recipe. The table contains the category, the group and, for equipment, the slot.</summary>
[Jumps(JumpUIType.ComposeTicketFairy, JumpUIType.ComposeTicketIce, JumpUIType.ComposeTicketGod, JumpUIType.EquipCompose1, JumpUIType.EquipCompose2,
    JumpUIType.EquipCompose3, JumpUIType.EquipCompose4, JumpUIType.EquipCompose265, JumpUIType.EquipCompose266, JumpUIType.EquipCompose267,
    JumpUIType.EquipCompose268, JumpUIType.EquipCompose269, JumpUIType.EquipCompose270, JumpUIType.EquipCompose291, JumpUIType.EquipCompose293,
    JumpUIType.EquipCompose294, JumpUIType.EquipCompose295, JumpUIType.EquipCompose296, JumpUIType.EquipCompose297, JumpUIType.EquipCompose298,
    JumpUIType.ToolCompose305)]
sealed class RecipeJump : JumpRule
{
    public override bool CanJump(Jump jump) => jump.Conditions is not [var kind, var group, ..]
        || ComposeWinModel.Instance.CheckIsComposeByType(WindowJumpMgr.TableIndexToComposeFuncType(jump.Tab), kind, group);

    public override void Prepare(Jump jump)
    {
        if (jump.Conditions is not [var kind, var group, .. var rest]) { jump.Window = null; return; }
        ComposeWinModel.Instance.SetJumpToModel(WindowJumpMgr.TableIndexToComposeFuncType(jump.Tab), kind, group);
        if (rest is [var piece, ..]) ComposeEquipWin.selectEquipPlace = piece;
    }
}

/// <summary>Links to a page of the window. The page opens without the recipe that the player has last seen.</summary>
[Jumps(JumpUIType.ComposeFunc1, JumpUIType.ComposeFunc2, JumpUIType.ComposeFunc3, JumpUIType.ComposeFunc4, JumpUIType.ComposeFunc5,
    JumpUIType.TicketCompose1, JumpUIType.TicketCompose2, JumpUIType.GatherSoul271)]
sealed class ComposePageJump : JumpRule
{
    public override void Prepare(Jump jump) => ComposeWinModel.Instance.CurComposeModel = null;
}
