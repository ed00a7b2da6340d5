namespace Vexal.UI;

/// <summary>The maps as the player knows them, and the lines of the one where he is.</summary>
public partial class MapModel : Model
{
    /// <summary>Whoever changes lines wants to see what he comes to: the hero stops fighting by himself.</summary>
    public void RequestSelectedLine(int lineId)
    {
        var data = PlayerDatas.Instance;
        data.hero?.Behaviour.StopHandupAI();
        data.hero?.Behaviour.StopKillUntilDieAI();
        if (lineId != data.baseData.FBID) GameNetSystem.Instance.SendInfo(new C010B_tagCChangeLine { Line = (short)lineId });
    }

    public override void Init() { }
    public override void UnInit() { }
}
