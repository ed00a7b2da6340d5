using System.Globalization;

namespace Vexal.UI;

/// <summary>Where the hero is, and the time of the server.</summary>
public partial class PlaceAndTime : Component, IMainInterfacePart
{
    Label m_Place, m_Time;

    void IMainInterfacePart.Init()
    {
        m_Place.Text = MapConfig.Get((int)PlayerDatas.Instance.baseData.MapID)?.Name ?? "";
        GlobalTimeEvent.Instance.secondEvent += Show;
        Show();
    }

    void IMainInterfacePart.UnInit() => GlobalTimeEvent.Instance.secondEvent -= Show;

    void Show() => m_Time.Text = TimeUtility.ServerNow.ToString("HH:mm", CultureInfo.InvariantCulture);
}
