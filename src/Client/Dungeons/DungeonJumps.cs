using Vexal.UI;

/// <summary>Jumps to the kylin dungeon. Each difficulty is a line of the same map.</summary>
[Jumps(JumpUIType.Kylin, JumpUIType.Kylin1, JumpUIType.Kylin2, JumpUIType.Kylin3, JumpUIType.Kylin4, JumpUIType.Kylin5, JumpUIType.Kylin6)]
sealed class KylinJump : JumpRule
{
    const int Function = FuncIds.KylinHalls;

    public override bool CanJump(Jump jump) => WindowJumpMgr.IsFunctionOpen(Function);

    public override void Prepare(Jump jump)
    {
        var dungeons = DungeonModel.Instance;
        if (jump.Id == JumpUIType.Kylin) dungeons.currentDungeon = new(MapIds.KylinHalls, 0);
        else dungeons.currentDungeon = dungeons.selectedKylinDungeon = new(MapIds.KylinHalls, jump.OptionalArgument - 1);
    }
}

/// <summary>Jumps to a trial dungeon. The jump's conditions give its map and line.</summary>
[Jumps(JumpUIType.TrialDungeonSelect1, JumpUIType.TrialDungeonSelect2, JumpUIType.TrialDungeonSelect3)]
sealed class TrialJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        if (jump.Conditions is [var map, var line, ..]) DungeonModel.Instance.selectedTrialDungeon = new(map, line);
        else jump.Window = null;
    }
}
