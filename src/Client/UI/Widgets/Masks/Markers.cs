namespace Vexal.UI
{
    /// <summary>References to the parts of a grid cell.</summary>
    [PublicApi] public class ChildNodes : Component
    {
        public TreeObject? _ItemIcon, _Elect;
        public ButtonExtend? _ItemButton;
    }

    /// <summary>The index of this object among several equal ones.</summary>
    [PublicApi] public class PositionIndex : Component
    {
        int INDEX;
        public int Index => INDEX;
    }

    /// <summary>Sets whether the object is active at the start.</summary>
    [PublicApi] public class GameObjectDefaultActive : Component
    {
        bool m_DefaultActive = true;
        public bool defaultActive => m_DefaultActive;
        protected override void OnCreated() => Owner.Active = defaultActive;
    }
}

/// <summary>Follows another object horizontally and keeps its own height.</summary>
[PublicApi] public class SyncTargetPos : Component
{
    public Transform? target;

    protected override void OnStep()
    {
        if (target is { Owner.IsDestroyed: false }) At.Position = target.Position with { Y = At.Position.Y };
    }
}
