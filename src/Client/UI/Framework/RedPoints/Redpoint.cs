/// <summary>Appearance of a notification dot. A parent shows the highest value of its children.</summary>
public enum RedPointState { None, Simple, Quantity, Full, GetReward }

namespace Vexal.UI
{
    /// <summary>A notification dot. Its feature sets the state; parent dots show the highest state of their children.</summary>
    public class Redpoint
    {
        RedPointState m_State;
        int m_Count;

        public Redpoint(int id)
        {
            this.id = id;
            RedpointCenter.Instance.Register(this);
        }

        public Redpoint(int parent, int id)
        {
            if (parent < 1) { DebugEx.LogError("无效的父对象Id！"); return; }
            (this.parent, this.id) = (parent, id);
            RedpointCenter.Instance.Register(this);
        }

        public int id { get; set; }
        public int parent { get; set; }
        public int RedpoindId { get; set; }

        public RedPointState state
        {
            get => m_State;
            set
            {
                if (m_State == value) return;
                m_State = value;
                RedpointCenter.Instance.Report(this);
            }
        }

        /// <summary>True if the dot is shown. Setting it shows or hides a plain dot.</summary>
        public bool IsOn { get => state != RedPointState.None; set => state = value ? RedPointState.Simple : RedPointState.None; }

        public int count
        {
            get => m_Count;
            set
            {
                if (m_Count == value) return;
                m_Count = value;
                RedpointCenter.Instance.ReportWithoutParent(this);
            }
        }
    }

    /// <summary>All dots by id. A change is passed on to the parents until one of them doesn't change.</summary>
    public class RedpointCenter : Singleton<RedpointCenter>
    {
        public event Action<int>? redpointValueChangeEvent;
        readonly Dictionary<int, Redpoint> redpoints = [];
        readonly Dictionary<int, List<int>> parentChildren = [];

        public void Register(Redpoint redpoint)
        {
            if (redpoints.ContainsKey(redpoint.id)) DebugEx.LogErrorFormat("重复注册红点：id->{0}", redpoint.id);
            redpoints[redpoint.id] = redpoint;
            if (redpoint.parent < 1) return;
            if (!parentChildren.TryGetValue(redpoint.parent, out var children)) parentChildren[redpoint.parent] = children = [];
            if (!children.Contains(redpoint.id)) children.Add(redpoint.id);
        }

        public void Report(Redpoint redpoint)
        {
            Signals.RaiseEach(redpointValueChangeEvent, redpoint.id);
            if (redpoint.parent > 0) TestParentValue(redpoint.parent);
        }

        public void ReportWithoutParent(Redpoint redpoint) => Signals.RaiseEach(redpointValueChangeEvent, redpoint.id);

        void TestParentValue(int parentId)
        {
            if (!redpoints.TryGetValue(parentId, out var parent) || !parentChildren.TryGetValue(parentId, out var children)) return;
            var strongest = RedPointState.None;
            foreach (int id in children)
            {
                if (redpoints.TryGetValue(id, out var child) && child.state > strongest) strongest = child.state;
                if (strongest == RedPointState.Full) break;
            }
            parent.state = strongest;
        }

        internal bool Has(int id) => redpoints.ContainsKey(id);
        public RedPointState GetRedpointState(int id) => redpoints.TryGetValue(id, out var found) ? found.state : RedPointState.None;
        public int GetRedpointCount(int id) => redpoints.TryGetValue(id, out var found) ? found.count : 0;

        /// <summary>Clears all dots, before the data of another hero arrives.</summary>
        public void ResetAllRedpointState()
        {
            foreach (var redpoint in redpoints.Values.ToArray()) redpoint.state = RedPointState.None;
        }
    }
}
