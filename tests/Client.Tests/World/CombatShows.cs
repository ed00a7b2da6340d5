using Vexal.UI;

namespace Client.Tests.World;

// What the windows of fights have to tell.
abstract class BlessedShow : WindowShow
{
    protected static void Bless(params int[] skills)
    {
        foreach (int skill in skills)
            DTC0605_tagObjAddBuff.Add(new() { ObjType = 1, ObjID = PlayerDatas.Instance.PlayerId, SkillID = (ushort)skill, BuffType = 1, LastTime = 95000, Layer = 2 });
    }
}

sealed class BuffInfoWinShow : BlessedShow
{
    public override void Open(string window)
    {
        Bless(12200, 10905, 10904);
        base.Open(window);
    }
}

sealed class StatusTipWinShow : BlessedShow
{
    public override void Ready() => Bless(12200, 10905);
}

sealed class PrepareWinShow : WindowShow
{
    public override void Open(string window) =>
        PrepareHandler.Instance.ServerPrepareStart(new() { PlayerID = PlayerDatas.Instance.PlayerId, PrepareState = 3, MaxTime = 1500, PrepareID = 12600 });
}

sealed class BattleHintWinShow : WindowShow
{
    public override void Open(string window) => BattleHint.Instance.Receive(2);
}
