using System.Collections;

namespace Vexal.UI;

/// <summary>Shown when the last clue about a treasure ("FaBao" in names) was found. Lights fly from there to the button for treasures.</summary>
public class EffectToFaBaoWin : Window
{
    const int NUMBER = 5, BurstEffect = 5146, FlyingEffect = 5134;
    const float SPEED = 2, LOADTIME = 0.1f, LightCross = 0.3f;

    UIRect m_UIEffectFabao;

    /// <summary>World position where the lights start.</summary>
    internal static System.Numerics.Vector3 StartPosition { get; set; }

    /// <summary>Raised when all lights have arrived.</summary>
    public static event Action? EffectToFaBaoEvent;

    protected override void OnAfterOpen() => StartRoutine(EffectCreateToMove());
    protected override void OnPreClose() => StopRoutines();

    IEnumerator EffectCreateToMove()
    {
        yield return null;
        var startPosition = StartPosition;
        SFXPlayUtility.Instance.PlayBattleEffect(BurstEffect, startPosition, System.Numerics.Vector3.UnitZ, 1);
        if (Camera.Main.IfAlive() is not { } camera || m_UIEffectFabao.IfAlive() is not { } target) { CloseImmediately(); yield break; }
        var screenPosition = camera.ToScreen(startPosition);
        var start = At.ToWorld(new((screenPosition.X - ScreenSpace.Width / 2) / ScreenSpace.ScaleFactor,
            (screenPosition.Y - ScreenSpace.Height / 2) / ScreenSpace.ScaleFactor, 0));
        var end = target.At.Position;
        var direction = start - end;
        float length = direction.Length();
        direction = length > 0 ? direction / length : System.Numerics.Vector3.UnitY;
        yield return Waits.Seconds(LightCross);
        int started = 0, arrived = 0;
        for (int i = 0; i < NUMBER; i++)
        {
            var controlPoint = start + new System.Numerics.Vector3(-direction.Y, direction.X, 0) * Chance.Float(-length, length) * 0.7f + direction
                * length * 0.4f;
            if (EffectMgr.Instance.PlayUIEffect(FlyingEffect, 1500, At, true) is not { } effect) continue;
            started++;
            effect.At.Position = start;
            var flight = effect.Owner.GetOrAdd<BezierMove>();
            flight.duration = SPEED - LOADTIME * i;
            flight.Begin(start, controlPoint, end, () =>
            {
                effect.Stop();
                if (++arrived == started) OnComplet();
            });
        }
        if (started == 0) OnComplet();
    }

    void OnComplet()
    {
        WindowCenter.Instance.Close<EffectToFaBaoWin>();
        Signals.RaiseEach(EffectToFaBaoEvent);
    }
}
