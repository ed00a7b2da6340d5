using Brindle;

/// <summary>Watches whether the hero is in one of the map's rooms. How high he stands makes no difference.</summary>
public class TriggerHandler(MapTrigger trigger)
{
    readonly MapTrigger m_Trigger = trigger;
    bool m_InOrOut;

    /// <summary>With the number of the room.</summary>
    public static event Action<int>? OnEnter, OnExit;

    /// <summary>Whoever stands on the edge stays what he was.</summary>
    public void Update()
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        float x = MathF.Abs(hero.Pos.X - m_Trigger.position.X) - m_Trigger.size.X / 2, z = MathF.Abs(hero.Pos.Z - m_Trigger.position.Z) - m_Trigger.size.Z / 2;
        if (!m_InOrOut && x < 0 && z < 0)
        {
            m_InOrOut = true;
            Signals.RaiseEach(OnEnter, m_Trigger.id);
        }
        else if (m_InOrOut && (x > 0 || z > 0))
        {
            m_InOrOut = false;
            Signals.RaiseEach(OnExit, m_Trigger.id);
        }
    }
}
