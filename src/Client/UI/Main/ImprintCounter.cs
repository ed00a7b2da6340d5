namespace Vexal.UI;

/// <summary>
/// Shown beside the skill buttons: the number of imprints ("YinJi"), which the hero's attacks build up and some skills use, and how long they last.
/// </summary>
public class ImprintCounter : Component
{
    UIRect m_Shown;
    Label m_Count;
    Picture m_Circle;
    ScaleTween? m_Change;
    /// <summary>Remaining seconds at which the circle is full.</summary>
    float m_Length = 10;

    static YinJiModel Model => YinJiModel.Instance;

    protected override void OnEnabled()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        Show();
    }

    protected override void OnDisabled() => PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;

    void OnPlayerDataRefresh(PlayerDataType type) { if (type == PlayerDataType.CDBPlayerRefresh_YinjiCount) Show(); }

    void Show()
    {
        int count = PlayerDatas.Instance.baseData.yinjiCount;
        if (count == 0 && m_Shown.Owner.IsActiveInTree) Pointer.IgnoreLatePress(m_Shown.Owner);
        m_Shown.SetActive(count > 0);
        m_Count.Write($"{count}");
        if (count > Model.yinjiCountBuf) m_Change.IfAlive()?.Play();
        Model.yinjiCountBuf = count;
    }

    protected override void OnLateStep()
    {
        if (Model.yinjiCountBuf > 0 && m_Circle.IfAlive() is { } circle)
            circle.Fill = Math.Clamp((Model.yinjiEndTime - Clocks.Game) / m_Length, 0, 1);
    }
}
