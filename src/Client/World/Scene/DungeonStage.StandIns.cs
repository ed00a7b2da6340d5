// Turns that the stage gives to those who are still to come.
public partial class GAMgr
{
    [StandIn("the passes of all actors")] public void DoLateUpdate() { for (int i = m_AllList.Count - 1; i >= 0; i--) if (i < m_AllList.Count) m_AllList[i].LateStep(); }
    [StandIn("the passes of all actors")] public void DoFixedUpdate() { for (int i = m_AllList.Count - 1; i >= 0; i--) if (i < m_AllList.Count) m_AllList[i].FixedStep(); }
}

public partial class SFXPlayUtility
{
    [StandIn("effects of the world")] public void Unitialize() { }
}

public static partial class SelectionManager
{
    [StandIn("marks under the feet")] public static void Initiailze() { }
}
