namespace Vexal.UI;

/// <summary>Treasures arranged in a ring. The front one is the largest, those behind are smaller and darker.</summary>
public class TreasureRing : Component
{
    const float DegreesPerScreenWidth = 90, TurnSeconds = 0.2f, HorizontalRadius = 460, BackHeight = 200, MinScale = 0.4f;
    /// <summary>
    /// Minimum number of places on the ring. With fewer treasures, some places stay empty and the ring can't be turned all the way round.
    /// </summary>
    const int MinPlaces = 5;

    TreasureOnRing?[] m_Treasures = [];
    List<int> shownTreasures = [];
    float currentAngle, targetAngle;
    bool isTurning;

    /// <summary>Called when another treasure has come to the front, and when the front treasure was clicked.</summary>
    internal Action<int>? OnFrontChanged, OnFrontClicked;
    internal int FrontTreasure => shownTreasures.ElementAtOrDefault(FrontIndex);

    float DegreesPerTreasure => 360f / Math.Max(shownTreasures.Count, MinPlaces);
    bool IsRound => shownTreasures.Count >= MinPlaces;
    int FrontIndex => shownTreasures.Count == 0 ? 0
        : ((int)MathF.Round(-currentAngle / DegreesPerTreasure) % shownTreasures.Count + shownTreasures.Count) % shownTreasures.Count;

    internal void Show(List<int> treasures, int frontTreasure)
    {
        shownTreasures = treasures;
        for (int i = 0; i < m_Treasures.Length; i++)
        {
            int index = i;
            m_Treasures[i].SetActive(i < shownTreasures.Count);
            if (i < shownTreasures.Count) m_Treasures[i].IfAlive()?.Display(shownTreasures[i], () => OnTreasureClick(index));
        }
        (currentAngle, isTurning) = (-DegreesPerTreasure * Math.Max(0, shownTreasures.IndexOf(frontTreasure)), false);
        UpdatePositions();
    }

    /// <summary>Turns the treasure to the front. If it is there already, opens it.</summary>
    void OnTreasureClick(int index)
    {
        if (index == FrontIndex) { OnFrontClicked?.Invoke(shownTreasures[index]); return; }
        float angleToFront = -index * DegreesPerTreasure - currentAngle;
        (targetAngle, isTurning) = (currentAngle + (IsRound ? angleToFront - 360 * MathF.Round(angleToFront / 360) : angleToFront), true);
    }

    internal void StopTurning() => isTurning = false;

    internal void TurnByDrag(float moved)
    {
        currentAngle += moved / ScreenSpace.Width * DegreesPerScreenWidth;
        if (!IsRound) currentAngle = Math.Clamp(currentAngle, -DegreesPerTreasure * Math.Max(0, shownTreasures.Count - 1), 0);
        UpdatePositions();
    }

    internal void TurnToNearest() => (targetAngle, isTurning) = (MathF.Round(currentAngle / DegreesPerTreasure) * DegreesPerTreasure, true);

    /// <summary>Plays the unlock animation of a treasure.</summary>
    internal void PlayUnlock(int treasure)
    {
        if (shownTreasures.IndexOf(treasure) is >= 0 and var index) m_Treasures.ElementAtOrDefault(index).IfAlive()?.PlayUnlock();
    }

    protected override void OnLateStep()
    {
        if (!isTurning) return;
        currentAngle += (targetAngle - currentAngle) * Math.Min(1, Clocks.Step / TurnSeconds * 2);
        if (MathF.Abs(targetAngle - currentAngle) < 0.2f) (currentAngle, isTurning) = (targetAngle, false);
        UpdatePositions();
    }

    void UpdatePositions()
    {
        foreach (int i in Enumerable.Range(0, Math.Min(shownTreasures.Count, m_Treasures.Length)).OrderBy(i => GetNearness(i)))
        {
            if (m_Treasures[i].IfAlive() is not { } treasure) continue;
            float angle = (i * DegreesPerTreasure + currentAngle) * MathF.PI / 180, nearness = GetNearness(i);
            treasure.At.LocalPosition = new(MathF.Sin(angle) * HorizontalRadius, (1 - nearness) * BackHeight, 0);
            treasure.At.Scale = new(MinScale + (1 - MinScale) * nearness);
            treasure.At.MoveLast();
            treasure.SetBrightness(nearness);
        }
        if (FrontTreasure != 0) OnFrontChanged?.Invoke(FrontTreasure);

        float GetNearness(int i) => (MathF.Cos((i * DegreesPerTreasure + currentAngle) * MathF.PI / 180) + 1) / 2;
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
    RedpointBehaviour m_Redpoint;
    bool isLocked;
    float unlockSecondsLeft;

    internal void Display(int treasure, Action onPressed)
    {
        if (TreasureConfig.Get(treasure) is not { } row) return;
        m_Figure.IfAlive()?.Show(row.Model);
        isLocked = TreasureModel.Instance.TryGetTreasure(treasure, out var data) && data.state == TreasureState.Locked;
        m_Lock.SetActive(isLocked);
        if (m_Redpoint.IfAlive() is { } dot) dot.redpointId = TreasureModel.Instance.GetRedpointId(treasure);
        m_Press.SetListener(onPressed);
    }

    internal void SetBrightness(float nearness)
    {
        float brightness = (isLocked ? 0.35f : 0.55f) + (isLocked ? 0.25f : 0.45f) * nearness;
        if (m_Figure.IfAlive() is { } view) view.Colour = new(brightness, brightness, brightness, 1);
    }

    internal void PlayUnlock()
    {
        unlockSecondsLeft = UnlockSeconds;
        m_Lock.SetActive(true);
        m_UnlockEffect.IfAlive()?.Play();
    }

    protected override void OnLateStep()
    {
        if (unlockSecondsLeft <= 0 || (unlockSecondsLeft -= Clocks.Step) > 0) return;
        m_Lock.SetActive(isLocked);
    }
}
