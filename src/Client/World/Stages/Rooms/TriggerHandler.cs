using Brindle;

/// <summary>Raises events when the hero enters or leaves a room of the map. Heights are ignored.</summary>
public class TriggerHandler(MapTrigger trigger)
{
    readonly MapTrigger m_Trigger = trigger;
    bool m_InOrOut;

    /// <summary>Raised with the room's id.</summary>
    public static event Action<int>? OnEnter, OnExit;

    /// <summary>Exactly on the edge nothing changes.</summary>
    public void Update()
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        float x = MathF.Abs(hero.Pos.X - m_Trigger.position.X) - m_Trigger.size.X / 2,
            z = MathF.Abs(hero.Pos.Z - m_Trigger.position.Z) - m_Trigger.size.Z / 2;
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
