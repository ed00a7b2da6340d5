using System.Collections;

namespace Vexal.UI;

/// <summary>Animation after a demon jar fight: lights (the souls) fly to the hero, more of them if he came first.</summary>
public class DemonJarSoulIncreaseWin : Window
{
    const int SmallBurst = 1144, GreatBurst = 1145, LightEffect = 1146, ArrivalEffect = 1147, FewLights = 3, ManyLights = 6;
    const float LaunchSeconds = 0.2f, CloseDelay = 2, FlightSeconds = 1, MaxSideOffset = 0.7f, BackOffset = 0.4f;

    UIRect m_EffectFrom, m_EffectTo;

    public static event Action? demonJarSoulIncreaseShowEvent;

    int Order => (int)windowInfo.windowType * 1000 + 1500;

    protected override void OnActived()
    {
        base.OnActived();
        int souls = DemonJarModel.Instance.demonJarSoulIncreaseDelta;
        if (souls < 1) return;
        EffectMgr.Instance.PlayUIEffect(souls > 1 ? GreatBurst : SmallBurst, Order, m_EffectFrom?.At, false);
        StartRoutine(Co_Emit(souls > 1 ? ManyLights : FewLights));
    }

    protected override void OnPreClose()
    {
        DemonJarModel.Instance.demonJarSoulIncreaseDelta = 0;
        StopRoutines();
    }

    IEnumerator Co_Emit(int lights)
    {
        Signals.RaiseEach(demonJarSoulIncreaseShowEvent);
        float timer = 0;
        while (lights > 0)
        {
            yield return null;
            if ((timer += Clocks.Step) <= LaunchSeconds) continue;
            (timer, lights) = (0, lights - 1);
            Launch();
        }
        yield return Waits.Seconds(CloseDelay);
        CloseClick();
    }

    /// <summary>Starts one light. Each flies along its own random curve.</summary>
    void Launch()
    {
        if (m_EffectFrom.IfAlive() is not { } start || m_EffectTo.IfAlive() is not { } end) return;
        if (EffectMgr.Instance.PlayUIEffect(LightEffect, Order, At, true) is not { } light) return;
        Vector3 from = start.At.Position, to = end.At.Position;
        float distance = Vector3.Distance(from, to);
        var backDirection = distance > 0 ? (from - to) / distance : default;
        var controlPoint = from + new Vector3(-backDirection.Y, backDirection.X, 0) * (Chance.Float(-distance, distance) * MaxSideOffset)
            + backDirection * (distance * BackOffset);
        var movement = light.Owner.GetOrAdd<BezierMove>();
        movement.duration = FlightSeconds;
        movement.Begin(from, controlPoint, to, () =>
        {
            light.StopImediatly();
            movement.Destroy();
            EffectMgr.Instance.PlayUIEffect(ArrivalEffect, Order, end.At, false);
        });
    }
}
