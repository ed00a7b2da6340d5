/// <summary>Runs callbacks after a delay in real time. Each belongs to an actor and is dropped if he dies or is removed.</summary>
public class AnyCountDownUtility : SingletonMonobehaviour<AnyCountDownUtility>
{
    public class CDItem
    {
        float m_Cd;
        Action? m_Callback;
        double m_StartTime;
        GActor? m_Target;

        public void Reset(float cd, GActor? target, Action? callback) =>
            (m_Cd, m_Target, m_Callback, m_StartTime) = (cd, target, callback, Clocks.ExactReal);

        bool IsOver => Clocks.ExactReal - m_StartTime > m_Cd;

        internal void InvokeIfOver()
        {
            if (!IsOver || m_Callback is not { } call) return;
            m_Callback = null;
            Signals.RaiseEach(call);
        }

        public bool IsFinished() => IsOver || m_Target?.ActorInfo is not { serverDie: false };
    }

    readonly Stack<CDItem> m_FreeStack = [];
    readonly List<CDItem> m_ActiveList = [], m_CacheRemoveList = [];

    public void Create(float cd, GActor? target, Action? callback)
    {
        if (!m_FreeStack.TryPop(out var item)) item = new();
        item.Reset(cd, target, callback);
        m_ActiveList.Add(item);
    }

    protected override void OnStep()
    {
        m_CacheRemoveList.Clear();
        for (int i = 0; i < m_ActiveList.Count; i++)
        {
            var item = m_ActiveList[i];
            item.InvokeIfOver();
            if (item.IsFinished()) m_CacheRemoveList.Add(item);
        }
        foreach (var item in m_CacheRemoveList)
        {
            item.Reset(0, null, null);
            m_ActiveList.Remove(item);
            m_FreeStack.Push(item);
        }
        m_CacheRemoveList.Clear();
    }
}
