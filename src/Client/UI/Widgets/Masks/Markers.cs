namespace Vexal.UI
{
    /// <summary>The parts of a place in a grid that its list needs.</summary>
    public class ChildNodes : Component
    {
        public TreeObject? _ItemIcon, _Elect;
        public ButtonExtend? _ItemButton;
    }

    /// <summary>Which one of several it is.</summary>
    public class PositionIndex : Component
    {
        int INDEX;
        public int Index => INDEX;
    }

    /// <summary>Decides whether the object is there when it is shown for the first time.</summary>
    public class GameObjectDefaultActive : Component
    {
        bool m_DefaultActive = true;
        public bool defaultActive => m_DefaultActive;
        protected override void OnCreated() => Owner.Active = defaultActive;
    }
}

/// <summary>Follows another thing over the ground and keeps its own height.</summary>
public class SyncTargetPos : Component
{
    public Placement? target;

    protected override void OnStep()
    {
        if (target is { Owner.Gone: false }) At.Position = target.Position with { Y = At.Position.Y };
    }
}
