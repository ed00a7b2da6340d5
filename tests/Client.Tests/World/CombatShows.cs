using Vexal.UI;

namespace Client.Tests.World;

// Windows about buffs, which are added to the hero first.
abstract class BuffWindowShow : WindowShow
{
    protected static void AddBuffs(params int[] skills)
    {
        foreach (int skill in skills)
            DTC0605_tagObjAddBuff.Add(
                new() { ObjType = 1, ObjID = PlayerDatas.Instance.PlayerId, SkillID = (ushort)skill, BuffType = 1, LastTime = 95000, Layer = 2 });
    }
}

sealed class BuffInfoWinShow : BuffWindowShow
{
    public override void Open(string window)
    {
        // The last one has the longest description.
        AddBuffs(12200, 10905, 10904, 22218);
        base.Open(window);
    }
}

sealed class StatusTipWinShow : BuffWindowShow
{
    public override void Ready() => AddBuffs(12200, 10905);
}

sealed class PrepareWinShow : WindowShow
{
    public override void Open(string window) =>
        PrepareHandler.Instance.ServerPrepareStart(
            new() { PlayerID = PlayerDatas.Instance.PlayerId, PrepareState = 3, MaxTime = 1500, PrepareID = 12600 });
}

sealed class BossAreaMarkWinShow : WindowShow
{
    public override (int Map, int Line) GetPlace(string window) => (MapIds.ElderGods, 0);
}

sealed class BattleHintWinShow : WindowShow
{
    public override (int Map, int Line) GetPlace(string window) => (MapIds.OldBattlefield, 0);
    // The banner that welcomes the hero on the field comes first.
    public override void Open(string window)
    {
        Player.Play.Wait(4);
        BattleHint.Instance.Receive(2);
    }
}

/// <summary>The hero is gathering an object.</summary>
sealed class NormalCollectWinShow : WindowShow
{
    public override void Open(string window)
    {
        NormalCollectWin.s_CollectInfo = new() { PlayerID = PlayerDatas.Instance.PlayerId, PrepareState = 8, MaxTime = 60_000, PrepareID = 12001 };
        PrepareHandler.Instance.isPreparing = true;
        base.Open(window);
    }
}

/// <summary>The hero is travelling automatically.</summary>
sealed class PathfindingIconWinShow : WindowShow
{
    public override void Open(string window)
    {
        MapTransferUtility.Instance.MoveToNPC(10002, 0, false);
        base.Open(window);
    }
}

/// <summary>The game never opens this window.</summary>
sealed class BuffDigitalDisplayWinShow : WindowShow { public override bool HasNothingToRead => true; }

/// <summary>The edge of the screen turns red.</summary>
sealed class NearDeathWinShow : WindowShow { public override bool HasNothingToRead => true; }
