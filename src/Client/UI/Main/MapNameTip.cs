namespace Vexal.UI;

/// <summary>Where the hero is, and the time of the server.</summary>
public partial class MapNameTip : Component, IMainInterfacePart
{
    Label m_MapName, m_Time;

    void IMainInterfacePart.Init()
    {
        m_MapName.Text = MapConfig.Get(PlayerDatas.Instance.baseData.MapID)?.Name ?? "";
        GlobalTimeEvent.Instance.secondEvent += Show;
        Show();
    }

    void IMainInterfacePart.UnInit() => GlobalTimeEvent.Instance.secondEvent -= Show;

    void Show() => m_Time.Text = TimeUtility.ServerNow.ToString("HH:mm", System.Globalization.CultureInfo.InvariantCulture);
}
