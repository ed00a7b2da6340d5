using Vexal.UI;

/// <summary>Jumps to guild windows. Most are denied if the hero has no guild.</summary>
[Jumps(JumpUIType.UnionFunc1, JumpUIType.UnionFunc2, JumpUIType.UnionWarehouse, JumpUIType.UnionHall, JumpUIType.UnionActive1,
    JumpUIType.UnionActive2, JumpUIType.UnionTask, JumpUIType.UnionTask2, JumpUIType.ExchangeActiveToken, JumpUIType.AllianceBoss1)]
sealed class GuildJump : JumpRule
{
    public override bool CanJump(Jump jump) => PlayerDatas.Instance.fairyData.HasFairy || Refuse("DailyQuestwinUnionLimit");
    public override void Prepare(Jump jump) { if (jump.Id == JumpUIType.UnionWarehouse) DebugEx.LogError("原本仙盟仓库已删除"); }
}

/// <summary>Jumps to guild functions that unlock with the guild's level.</summary>
[Jumps(JumpUIType.UnionStore, JumpUIType.FairyStore1, JumpUIType.UnionMethod, JumpUIType.UnionBoss)]
sealed class GuildLevelJump : JumpRule
{
    public override bool CanJump(Jump jump)
    {
        var guild = FairyModel.Instance;
        (bool open, Action explain) = jump.Id switch
        {
            JumpUIType.UnionMethod => (guild.fairyMethodToOpen, (Action)guild.ProcessMethodToErrorTip),
            JumpUIType.UnionBoss => (guild.fairyBossFuncOpen, guild.ProcessFairyBossErrorTip),
            _ => (guild.fairyStoreOpen, guild.ProcessErrorTip),
        };
        if (!open) explain();
        return open;
    }

    /// <summary>Preselects a product of the store.</summary>
    public override void Prepare(Jump jump)
    {
        if (jump.Id == JumpUIType.FairyStore1) StoreModel.Instance.fairyStoreJumpShopId = jump.OptionalArgument;
    }
}
