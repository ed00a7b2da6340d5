using System.Globalization;

namespace Vexal.UI;

/// <summary>Shows the name of the map and the server's time. Some adventure maps have their own text for the time.</summary>
public partial class PlaceAndTime : Component, IMainInterfacePart
{
    Label m_Place, m_Time;

    string? fixedTime;

    void IMainInterfacePart.Init()
    {
        bool says = AdventureStage.IsInAdventureStage || HazyRegionModel.Instance.IsIncidentDungeon();
        string[] parts = says ? Place.Split(", ", 2) : [Place];
        (m_Place.Text, fixedTime) = (parts[0], parts.ElementAtOrDefault(1));
        GlobalTimeEvent.Instance.secondEvent += Show;
        Show();
    }

    /// <summary>Name of the map. It can differ between the lines (parallel copies) of a map.</summary>
    internal static string Place => AdventureStage.IsInAdventureStage ? Language.Get("Hazy_Place")
        : MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { Name.Length: > 0 } row
            && row.LineID == MapUtility.GetLineId()
        ? row.Name : MapConfig.Get(PlayerDatas.Instance.baseData.MapID)?.Name ?? "";

    void IMainInterfacePart.UnInit() => GlobalTimeEvent.Instance.secondEvent -= Show;

    void Show() => m_Time.Text = fixedTime ?? TimeUtility.ServerNow.ToString("HH:mm", CultureInfo.InvariantCulture);
}
