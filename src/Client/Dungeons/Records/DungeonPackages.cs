using System.Text.Json;
using System.Text.Json.Nodes;
using Vexal.UI;

/// <summary>State of the current dungeon, as JSON.</summary>
public class H0319_tagFBHelp : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Msg;
}

/// <summary>Updates the state of the current dungeon.</summary>
public class DTC0319_tagFBHelp : DtcBasic<H0319_tagFBHelp>
{
    /// <summary>On the old battlefield, NPCs fight that look like players. For them the text also has their jobs.</summary>

    public override void Done(H0319_tagFBHelp mission)
    {
        DungeonModel.Instance.UpdateMission(mission.Msg);
        if (PlayerDatas.Instance.baseData.MapID != MapIds.OldBattlefield) return;
        BattleHint.Instance.UpdateDungeonHelp();
        if (ReadRobotJobs(mission.Msg) is { } jobs) GA_NpcFightSgzcZZ.objIdToJson = jobs;
        else DebugEx.Log("没有收到ObjID和职业对应的信息: " + mission.Msg);
    }

    static JsonNode? ReadRobotJobs(string message)
    {
        try { return JsonNode.Parse(UIHelper.ServerStringTrim(message)) is JsonObject fields ? fields["robotJob"] : null; }
        catch (JsonException) { return null; }
    }
}

/// <summary>How the dungeon ended, as JSON.</summary>
public class H0320_tagFBEnd : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Msg;
}

/// <summary>How the dungeon ended.</summary>
public class DTC0320_tagFBEnd : DtcBasic<H0320_tagFBEnd>
{
    public static event Action? UpdateFBEndEvent;

    public override void Done(H0320_tagFBEnd end)
    {
        DungeonModel.Instance.ProcessResult(end.Msg);
        Signals.RaiseEach(UpdateFBEndEvent);
    }
}

/// <summary>A countdown of a dungeon, in milliseconds.</summary>
public class H0431_tagTimeTick : GameNetPackBasic
{
    [BYTE] public byte Type;
    [DWORD] public uint ID, Tick;
    [BYTE] public byte IsContinue;
}

/// <summary>Starts a countdown of the dungeon.</summary>
public class DTC0431_tagTimeTick : DtcBasic<H0431_tagTimeTick>
{
    const byte WaitStart = 1;
    const string Prepare = "BattlePrepareCoolDownWin", StartCountdown = "DungeonBeginCoolDownWin", FightCountdown = "DungeonEndCoolDownWin";

    public override void Done(H0431_tagTimeTick tick)
    {
        var dungeons = DungeonModel.Instance;
        dungeons.UpdateCoolDown(tick.Type, tick.Tick);
        int map = dungeons.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
        if (tick.Type == WaitStart && map == MapIds.HeavenBattle)
        {
            HeavenBattleModel.Instance.SetBattleStart();
            CloseCountdowns();
        }
        if (tick.Type == WaitStart && map is MapIds.Duel or MapIds.DuelClient or MapIds.HeavenBattle && !WindowCenter.Instance.IsOpen(Prepare))
            WindowCenter.Instance.Open(Prepare);
        if (map == MapIds.Duel) CloseCountdowns();
    }

    static void CloseCountdowns()
    {
        WindowCenter.Instance.Close(FightCountdown);
        WindowCenter.Instance.Close(StartCountdown);
    }
}
