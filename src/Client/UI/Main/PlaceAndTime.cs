using System.Globalization;

namespace Vexal.UI;

/// <summary>Shows the name of the map and the server's time. Some adventure maps have their own text for the time.</summary>
public partial class PlaceAndTime : Component, IMainInterfacePart
{
    /// <summary>Width of the plate. Long names get more of it in dungeons, where the buttons beside it are hidden.</summary>
    const float Width = 148, MaxWidth = 260, Padding = 16;

    Label m_Place, m_Time;

    string? fixedTime;

    void IMainInterfacePart.Init()
    {
        bool hasTimeText = AdventureStage.IsInAdventureStage || HazyRegionModel.Instance.IsIncidentDungeon();
        string[] parts = hasTimeText ? MapName.Split(", ", 2) : [MapName];
        (m_Place.Text, fixedTime) = (parts[0], parts.ElementAtOrDefault(1));
        Owner.GetOrAdd<UIRect>().Width = MainInterfaceWin.IsOutside ? Width : Math.Clamp(m_Place.PreferredWidth + Padding, Width, MaxWidth);
        GlobalTimeEvent.Instance.secondEvent += Show;
        Show();
    }

    /// <summary>Name of the map. It can differ between the lines (parallel copies) of a map.</summary>
    internal static string MapName => AdventureStage.IsInAdventureStage ? Language.Get("Hazy_Place") : DemonJarName ??
        (MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(), MapUtility.GetLineId()) is { Name.Length: > 0 } row
            && row.LineID == MapUtility.GetLineId()
        ? row.Name : MapConfig.Get(PlayerDatas.Instance.baseData.MapID)?.Name ?? "");

    /// <summary>All demon jars (boss rooms) share one map, so the name of the jar is shown instead.</summary>
    static string? DemonJarName => MapUtility.GetDataMapId() == MapIds.DemonJar && PlayerDatas.Instance.baseData.dungeonLineId is > 0 and var jar
        ? DungeonConfig.Get(DungeonModel.Instance.GetDungeonId(new(MapIds.DemonJar, jar)))?.FBName : null;

    void IMainInterfacePart.UnInit() => GlobalTimeEvent.Instance.secondEvent -= Show;

    void Show() => m_Time.Text = fixedTime ?? TimeUtility.ServerNow.ToString("HH:mm", CultureInfo.InvariantCulture);
}
