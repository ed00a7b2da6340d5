namespace Vexal.UI;

/// <summary>Treasures arranged in a ring. The front one is the largest, those behind are smaller and darker.</summary>
public class TreasureRing : Component
{
    const float DegreesPerScreenWidth = 90, TurnSeconds = 0.2f, HorizontalRadius = 430, BackHeight = 96, MinScale = 0.5f;
    /// <summary>
    /// Minimum number of places on the ring. With fewer treasures, some places stay empty and the ring can't be turned all the way round.
    /// </summary>
    const int MinPlaces = 5;

    TreasureOnRing?[] m_Treasures = [];
    List<int> shownTreasures = [];
    float turned, targetAngle;
    bool isTurning;

    /// <summary>Called when another treasure has come to the front, and when the front treasure was clicked.</summary>
    internal Action<int>? OnFrontChanged, OnFrontClicked;
    internal int FrontTreasure => shownTreasures.ElementAtOrDefault(FrontIndex);

    float Step => 360f / Math.Max(shownTreasures.Count, MinPlaces);
    bool IsRound => shownTreasures.Count >= MinPlaces;
    int FrontIndex => shownTreasures.Count == 0 ? 0
        : ((int)MathF.Round(-turned / Step) % shownTreasures.Count + shownTreasures.Count) % shownTreasures.Count;

    internal void Show(List<int> treasures, int wanted)
    {
        shownTreasures = treasures;
        for (int i = 0; i < m_Treasures.Length; i++)
        {
            int at = i;
            m_Treasures[i].SetActive(i < shownTreasures.Count);
            if (i < shownTreasures.Count) m_Treasures[i].OrNullIfDestroyed()?.Display(shownTreasures[i], () => OnTreasureClick(at));
        }
        (turned, isTurning) = (-Step * Math.Max(0, shownTreasures.IndexOf(wanted)), false);
        Place();
    }

    /// <summary>Turns the treasure to the front. If it is there already, opens it.</summary>
    void OnTreasureClick(int at)
    {
        if (at == FrontIndex) { OnFrontClicked?.Invoke(shownTreasures[at]); return; }
        float way = -at * Step - turned;
        (targetAngle, isTurning) = (turned + (IsRound ? way - 360 * MathF.Round(way / 360) : way), true);
    }

    internal void StopTurning() => isTurning = false;

    internal void TurnByDrag(float moved)
    {
        turned += moved / ScreenSpace.Width * DegreesPerScreenWidth;
        if (!IsRound) turned = Math.Clamp(turned, -Step * Math.Max(0, shownTreasures.Count - 1), 0);
        Place();
    }

    internal void TurnToNearest() => (targetAngle, isTurning) = (MathF.Round(turned / Step) * Step, true);

    /// <summary>Plays the unlock animation of a treasure.</summary>
    internal void PlayUnlock(int treasure) { if (shownTreasures.IndexOf(treasure) is >= 0 and var at) m_Treasures.ElementAtOrDefault(at).OrNullIfDestroyed()?.PlayUnlock(); }

    protected override void OnLateStep()
    {
        if (!isTurning) return;
        turned += (targetAngle - turned) * Math.Min(1, Clocks.Step / TurnSeconds * 2);
        if (MathF.Abs(targetAngle - turned) < 0.2f) (turned, isTurning) = (targetAngle, false);
        Place();
    }

    void Place()
    {
        foreach (int i in Enumerable.Range(0, Math.Min(shownTreasures.Count, m_Treasures.Length)).OrderBy(i => GetNearness(i)))
        {
            if (m_Treasures[i].OrNullIfDestroyed() is not { } ring) continue;
            float angle = (i * Step + turned) * MathF.PI / 180, near = GetNearness(i);
            ring.At.LocalPosition = new(MathF.Sin(angle) * HorizontalRadius, (1 - near) * BackHeight, 0);
            ring.At.Scale = new(MinScale + (1 - MinScale) * near);
            ring.At.MoveLast();
            ring.Light(near);
        }
        if (FrontTreasure != 0) OnFrontChanged?.Invoke(FrontTreasure);

        float GetNearness(int i) => (MathF.Cos((i * Step + turned) * MathF.PI / 180) + 1) / 2;
    }
}

/// <summary>One treasure of the ring. Locked treasures show a lock.</summary>
public class TreasureOnRing : Component
{
    const float UnlockSeconds = 1.5f;

    ModelView m_Figure;
    PressButton m_Press;
    Picture m_Lock;
    UIEffect m_UnlockEffect;
    bool isLocked;
    float unlockSecondsLeft;

    internal void Display(int treasure, Action pressed)
    {
        if (TreasureConfig.Get(treasure) is not { } row) return;
        m_Figure.OrNullIfDestroyed()?.Show(row.Model);
        isLocked = TreasureModel.Instance.TryGetTreasure(treasure, out var own) && own.state == TreasureState.Locked;
        m_Lock.SetActive(isLocked);
        m_Press.SetListener(pressed);
    }

    internal void Light(float near)
    {
        float light = (isLocked ? 0.35f : 0.55f) + (isLocked ? 0.25f : 0.45f) * near;
        if (m_Figure.OrNullIfDestroyed() is { } view) view.Colour = new(light, light, light, 1);
    }

    internal void PlayUnlock()
    {
        unlockSecondsLeft = UnlockSeconds;
        m_Lock.SetActive(true);
        m_UnlockEffect.OrNullIfDestroyed()?.Play();
    }

    protected override void OnLateStep()
    {
        if (unlockSecondsLeft <= 0 || (unlockSecondsLeft -= Clocks.Step) > 0) return;
        m_Lock.SetActive(isLocked);
    }
}
