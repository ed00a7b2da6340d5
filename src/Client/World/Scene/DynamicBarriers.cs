/// <summary>Opens (0) or closes (1) barriers on the map.</summary>
public class HA713_tagMCDynamicBarrierState : GameNetPackBasic
{
    [BYTE] public byte State, Count;
    [Many(nameof(Count))] public tagBarrier[] BarrierList;

    public class tagBarrier
    {
        [WORD] public ushort APosX, APosY, BPosX, BPosY, Angle;
    }
}

/// <summary>
/// Barriers that the server opens and closes during a dungeon. Nobody can walk through a closed one, and an effect shows where it is.
/// </summary>
public partial class DTCA713_tagMCDynamicBarrierState : DtcBasic<HA713_tagMCDynamicBarrierState>
{
    const byte Open = 0, Closed = 1;
    const int BarrierEffect = 1040, DuelBarrierEffect = 5206;
    /// <summary>The effects are four units wide, so this factor scales them to one unit.</summary>
    const float EffectScale = 0.25f;

    /// <summary>By the coordinates of both ends, because several barriers can start at the same point.</summary>
    static readonly Dictionary<(ushort, ushort, ushort, ushort), (WalkBlock Wall, SFXController? Light)> barriers = [];

    public override void Done(HA713_tagMCDynamicBarrierState record)
    {
        if (record.State is not (Open or Closed)) return;
        foreach (var barrier in record.BarrierList ?? [])
        {
            var key = (barrier.APosX, barrier.APosY, barrier.BPosX, barrier.BPosY);
            if (barriers.Remove(key, out var old)) Remove(old);
            if (record.State == Closed) barriers[key] = Close(barrier);
        }
    }

    static (WalkBlock, SFXController?) Close(HA713_tagMCDynamicBarrierState.tagBarrier barrier)
    {
        Vector3 start = new(barrier.APosX, 0, barrier.APosY), end = new(barrier.BPosX, 0, barrier.BPosY);
        var wall = barrier.Angle == 0 ? SoMap.CreateImpasse.General(start, end) : SoMap.CreateImpasse.General(start, end, barrier.Angle);
        return (wall, PlayerDatas.Instance.baseData.MapID == MapIds.KylinHalls ? null : Show(wall, barrier.Angle));
    }

    static SFXController? Show(WalkBlock wall, float angle)
    {
        var scale = wall.At.Scale;
        if (angle == 0 && scale.X <= scale.Z) angle = 90;
        int effectId = CrossServerUtility.IsCrossServerOneVsOne() ? DuelBarrierEffect : BarrierEffect;
        if (SFXPlayUtility.Instance.PlayBattleEffect(effectId, GActor.SnapToGround(wall.At.Position), Vector3.UnitZ, 1) is not { } effect)
            return null;
        (effect.At.Angles, effect.At.Scale) = (new(0, angle, 0), new(MathF.Max(scale.X, scale.Z) * EffectScale, 1, 1));
        return effect;
    }

    static void Remove((WalkBlock Wall, SFXController? Light) barrier)
    {
        barrier.Wall.IfAlive()?.Owner.Destroy();
        SFXPlayUtility.Instance.Release(barrier.Light);
    }

    /// <summary>Called when the map changes.</summary>
    public static void Clear()
    {
        foreach (var barrier in barriers.Values) Remove(barrier);
        barriers.Clear();
    }
}
