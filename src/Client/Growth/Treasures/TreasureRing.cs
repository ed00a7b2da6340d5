namespace Vexal.UI;

/// <summary>Treasures arranged in a ring. The front one is the largest, those behind are smaller and darker.</summary>
public class TreasureRing : Component
{
    const float DegreesAWidth = 90, Glide = 0.2f, Breadth = 430, Rise = 96, Smallest = 0.5f;
    /// <summary>
    /// Minimum number of places on the ring. With fewer treasures, some places stay empty and the ring can't be turned all the way round.
    /// </summary>
    const int Fewest = 5;

    TreasureOnRing?[] m_Treasures = [];
    List<int> shown = [];
    float turned, goal;
    bool glides;

    /// <summary>Called when another treasure has come to the front, and when the front treasure was clicked.</summary>
    internal Action<int>? Turned, Chosen;
    internal int Front => shown.ElementAtOrDefault(Nearest);

    float Step => 360f / Math.Max(shown.Count, Fewest);
    bool IsRound => shown.Count >= Fewest;
    int Nearest => shown.Count == 0 ? 0 : ((int)MathF.Round(-turned / Step) % shown.Count + shown.Count) % shown.Count;

    internal void Show(List<int> treasures, int wanted)
    {
        shown = treasures;
        for (int i = 0; i < m_Treasures.Length; i++)
        {
            int at = i;
            m_Treasures[i].SetActive(i < shown.Count);
            if (i < shown.Count) m_Treasures[i].Live()?.Display(shown[i], () => Press(at));
        }
        (turned, glides) = (-Step * Math.Max(0, shown.IndexOf(wanted)), false);
        Place();
    }

    /// <summary>Turns the treasure to the front. If it is there already, opens it.</summary>
    void Press(int at)
    {
        if (at == Nearest) { Chosen?.Invoke(shown[at]); return; }
        float way = -at * Step - turned;
        (goal, glides) = (turned + (IsRound ? way - 360 * MathF.Round(way / 360) : way), true);
    }

    internal void Hold() => glides = false;

    internal void Turn(float moved)
    {
        turned += moved / ScreenSpace.Width * DegreesAWidth;
        if (!IsRound) turned = Math.Clamp(turned, -Step * Math.Max(0, shown.Count - 1), 0);
        Place();
    }

    internal void Settle() => (goal, glides) = (MathF.Round(turned / Step) * Step, true);

    /// <summary>Plays the unlock animation of a treasure.</summary>
    internal void Wake(int treasure) { if (shown.IndexOf(treasure) is >= 0 and var at) m_Treasures.ElementAtOrDefault(at).Live()?.Wake(); }

    protected override void OnLateStep()
    {
        if (!glides) return;
        turned += (goal - turned) * Math.Min(1, Clocks.Step / Glide * 2);
        if (MathF.Abs(goal - turned) < 0.2f) (turned, glides) = (goal, false);
        Place();
    }

    void Place()
    {
        foreach (int i in Enumerable.Range(0, Math.Min(shown.Count, m_Treasures.Length)).OrderBy(i => Near(i)))
        {
            if (m_Treasures[i].Live() is not { } one) continue;
            float angle = (i * Step + turned) * MathF.PI / 180, near = Near(i);
            one.At.LocalPosition = new(MathF.Sin(angle) * Breadth, (1 - near) * Rise, 0);
            one.At.Scale = new(Smallest + (1 - Smallest) * near);
            one.At.MoveLast();
            one.Light(near);
        }
        if (Front != 0) Turned?.Invoke(Front);

        float Near(int i) => (MathF.Cos((i * Step + turned) * MathF.PI / 180) + 1) / 2;
    }
}

/// <summary>One treasure of the ring. Locked treasures show a lock.</summary>
public class TreasureOnRing : Component
{
    const float Opens = 1.5f;

    ModelView m_Figure;
    PressButton m_Press;
    Picture m_Lock;
    UIEffect m_Wakes;
    bool closed;
    float opens;

    internal void Display(int treasure, Action pressed)
    {
        if (TreasureConfig.Get(treasure) is not { } row) return;
        m_Figure.Live()?.Show(row.Model);
        closed = TreasureModel.Instance.TryGetTreasure(treasure, out var own) && own.state == TreasureState.Locked;
        m_Lock.SetActive(closed);
        m_Press.SetListener(pressed);
    }

    internal void Light(float near)
    {
        float light = (closed ? 0.35f : 0.55f) + (closed ? 0.25f : 0.45f) * near;
        if (m_Figure.Live() is { } view) view.Colour = new(light, light, light, 1);
    }

    internal void Wake()
    {
        opens = Opens;
        m_Lock.SetActive(true);
        m_Wakes.Live()?.Play();
    }

    protected override void OnLateStep()
    {
        if (opens <= 0 || (opens -= Clocks.Step) > 0) return;
        m_Lock.SetActive(closed);
    }
}
