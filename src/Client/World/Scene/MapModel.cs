namespace Vexal.UI;

/// <summary>The maps as the player knows them, and the lines of the one where he is.</summary>
public partial class MapModel : Model
{
    const int GuildBattleMap = 31220;

    /// <summary>Whoever changes lines wants to see what he comes to: the hero stops fighting by himself.</summary>
    public void RequestSelectedLine(int lineId)
    {
        var data = PlayerDatas.Instance;
        data.hero?.Behaviour.StopHandupAI();
        data.hero?.Behaviour.StopKillUntilDieAI();
        if (lineId != data.baseData.FBID) GameNetSystem.Instance.SendInfo(new C010B_tagCChangeLine { Line = (short)lineId });
    }

    /// <summary>Not every place has been drawn, and in the battle of the guilds nobody reads maps.</summary>
    public bool CanOpenLocalMapWin(int mapId) =>
        mapId != GuildBattleMap && MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(mapId), MapUtility.GetLineId()) is { BigMap: not (null or "") };
}
