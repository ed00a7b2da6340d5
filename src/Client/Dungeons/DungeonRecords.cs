using System.Text.Json;
using System.Text.Json.Nodes;
using Vexal.UI;

/// <summary>What there is to do in the dungeon.</summary>
public class DTC0319_tagFBHelp : DtcBasic<H0319_tagFBHelp>
{
    /// <summary>Here helpers fight who look like players; the server says of which job each is.</summary>
    const int CampBattleMap = 31160;

    public override void Done(H0319_tagFBHelp mission)
    {
        ModelCenter.Instance.GetModel<DungeonModel>().UpdateMission(mission.Msg);
        if (PlayerDatas.Instance.baseData.MapID != CampBattleMap) return;
        BattleHint.Instance.UpdateDungeonHelp();
        if (Jobs(mission.Msg) is { } jobs) GA_NpcFightSgzcZZ.objIdToJson = jobs;
        else DebugEx.Log("没有收到ObjID和职业对应的信息: " + mission.Msg);
    }

    static JsonNode? Jobs(string message)
    {
        try { return JsonNode.Parse(UIHelper.ServerStringTrim(message)) is JsonObject told ? told["robotJob"] : null; }
        catch (JsonException) { return null; }
    }
}

/// <summary>How the dungeon ended.</summary>
public class DTC0320_tagFBEnd : DtcBasic<H0320_tagFBEnd>
{
    public static event Action? UpdateFBEndEvent;

    public override void Done(H0320_tagFBEnd end)
    {
        ModelCenter.Instance.GetModel<DungeonModel>().ProcessResult(end.Msg);
        Signals.RaiseEach(UpdateFBEndEvent);
    }
}
