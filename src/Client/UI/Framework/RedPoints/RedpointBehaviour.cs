namespace Vexal.UI;

/// <summary>Shows a notification dot on a widget. It is also updated while the window is closed.</summary>
public class RedpointBehaviour : Component
{
    int m_RedpointId;
    TreeObject? m_SimpleRedpoint, m_QuantityRedpoint, m_FullRedpoint, m_GetRewardRedpoint;
    Label? m_Quantity;
    bool m_Show = true;

    public TreeObject? simpleRedpoint => m_SimpleRedpoint;
    public TreeObject? quantityRedpoint => m_QuantityRedpoint;
    public Label? quantityText => m_Quantity;

    public int redpointId
    {
        get => m_RedpointId;
        set
        {
            m_RedpointId = value;
            UpdateRedpoint(value);
        }
    }

    public bool show
    {
        get => m_Show;
        set
        {
            if (m_Show == value) return;
            Owner.Active = m_Show = value;
        }
    }

    protected override void OnCreated()
    {
        UpdateRedpoint(redpointId);
        RedpointCenter.Instance.redpointValueChangeEvent += UpdateRedpoint;
    }

    protected override void OnDestroyed() => RedpointCenter.Instance.redpointValueChangeEvent -= UpdateRedpoint;

    public void UpdateRedpoint(int id)
    {
        if (id != redpointId) return;
        var state = RedpointCenter.Instance.GetRedpointState(id);
        Show(m_SimpleRedpoint, RedPointState.Simple);
        Show(m_QuantityRedpoint, RedPointState.Quantity);
        Show(m_Quantity.IfAlive()?.Owner, RedPointState.Quantity);
        Show(m_FullRedpoint, RedPointState.Full);
        Show(m_GetRewardRedpoint, RedPointState.GetReward);
        if (state != RedPointState.Quantity || m_Quantity.IfAlive() is not { } text) return;
        int count = RedpointCenter.Instance.GetRedpointCount(id);
        // "N" stands for ten or more.
        text.Text = count < 1 ? "" : count < 10 ? count.ToString() : "N";

        void Show(TreeObject? dot, RedPointState shownState) { if (dot.IfAlive() is { } live) live.Active = state == shownState; }
    }
}
