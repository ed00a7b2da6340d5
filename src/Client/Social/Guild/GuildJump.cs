/// <summary>Most of the guild's places are for members only.</summary>
[Jumps(JumpUIType.UnionFunc1, JumpUIType.UnionFunc2, JumpUIType.UnionWarehouse, JumpUIType.UnionHall, JumpUIType.UnionActive1, JumpUIType.UnionActive2, JumpUIType.AllianceBoss1)]
sealed class GuildJump : JumpRule
{
    public override bool Allows(Jump jump) => PlayerDatas.Instance.fairyData.HasFairy || Deny("DailyQuestwinUnionLimit");
    public override void Prepare(Jump jump) { if (jump.Id == JumpUIType.UnionWarehouse) DebugEx.LogError("原本仙盟仓库已删除"); }
}
