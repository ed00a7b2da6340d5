using Vexal.UI;

/// <summary>Text data about each member of the team. The type says which feature it belongs to.</summary>
public class HB912_tagGCTeamMemFuncDataList : GameNetPackBasic
{
    [BYTE] public byte TeamMemFuncType, MemCount;
    [Many(nameof(MemCount))] public tagMemFuncData[] MemFuncDataList;

    public class tagMemFuncData
    {
        [DWORD] public uint PlayerID;
        [WORD] public ushort DataLen;
        [Chars(nameof(DataLen))] public string MemFuncData;
    }
}

public class DTCB912_tagGCTeamMemFuncDataList : DtcBasic<HB912_tagGCTeamMemFuncDataList>
{
    public override void Done(HB912_tagGCTeamMemFuncDataList record) { if (record.TeamMemFuncType == 0) PlayerMainDate.Instance.IsSend = true; }
}

/// <summary>Requests the server's time. The answer is a changed value of the hero, not a message of its own.</summary>
[Wrapped(0x03FE)] public class CA102_tagCMWorldTick : GameNetPackBasic;

/// <summary>How much more experience the hero gains, by the reason for it.</summary>
public class HA104_tagMCPlayerExpRate : GameNetPackBasic
{
    [DWORD] public uint SysExpRate, VipExpRate, CaromExpRate, FightExpRate, ActionExpRate, WorldAverageExpRate, GameEventExpRate, WeiClientExpRate;
    [DWORD] public uint NobleExpRate, CommMapExpRate;
}

public class DTCA104_tagMCPlayerExpRate : DtcBasic;

/// <summary>Order to walk the hero to an NPC or to a map position.</summary>
public class HB106_tagMCNotifyPlayerMove : GameNetPackBasic
{
    [DWORD] public uint PosX, PosY, NPCID;
}

public class DTCB106_tagMCNotifyPlayerMove : DtcBasic<HB106_tagMCNotifyPlayerMove>
{
    public override void Done(HB106_tagMCNotifyPlayerMove record)
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        var travel = MapTransferUtility.Instance;
        travel.Clear();
        int npc = (int)record.NPCID;
        if (npc == 0) hero.MoveToPosition(GActor.ToWorld((ushort)record.PosX, (ushort)record.PosY), 0, false);
        else if (GAStaticDefine.TryGetMapNPCLocation(npc, out var npcLocation))
        {
            hero.MoveToPosition(new(npcLocation.position.X, hero.Pos.Y, npcLocation.position.Y), npcLocation.scope, false);
            (travel.MapTransferDoType, travel.NpcID) = (E_MapTransferDoType.Npc, npc);
        }
        else DebugEx.LogWarningFormat("找不到NPCID: {0} 在Npc刷新表中的配置", npc);
    }
}

/// <summary>Spend reiki-root points on root attributes.</summary>
[Wrapped(0x03FE)]
public class CB206_tagCMAddPoint : GameNetPackBasic
{
    [BYTE] public byte PointAttrIDCount;
    [BYTE(nameof(PointAttrIDCount))] public byte[] PointAttrIDList;
    [DWORD(nameof(PointAttrIDCount))] public uint[] PointValueList;
}

/// <summary>Reset the reiki-root points.</summary>
[Wrapped(0x03FE)] public class CB207_tagCMResetAttrPoint : GameNetPackBasic;

public class H0304_tagPlayerGetExpView : GameNetPackBasic
{
    [DWORD] public int Exp;
    [BYTE] public short Type;
}

/// <summary>The hero has gained experience.</summary>
public class DTC0304_tagPlayerGetExpView : DtcBasic<H0304_tagPlayerGetExpView>
{
    public static event Action<int>? ExpChangeEvent;

    public override void Done(H0304_tagPlayerGetExpView gain) => Signals.RaiseEach(ExpChangeEvent, gain.Exp);
}

public class H0330_tagCurExpRate : GameNetPackBasic
{
    [DWORD] public int CurExpRate;
}

public class DTC0330_tagCurExpRate : DtcBasic<H0330_tagCurExpRate>
{
    public override void Done(H0330_tagCurExpRate rate) => PlayerDatas.Instance.totalExpRate = rate.CurExpRate;
}
