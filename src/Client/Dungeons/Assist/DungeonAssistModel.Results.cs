using Vexal.UI;

// The texts that say what dungeon runs and helps have earned.
public partial class DungeonAssistModel
{
    public readonly List<AssistResult> assistResults = [];
    /// <summary>Each entry has four parts, joined by "$": date, text, whether it is new, and whether it is about the hero's own run.</summary>
    public List<string>? helpInfolist { get; set; }

    public event Action? UpdateResultEvent;

    public void UpdateAssistResultNotify(HB208_tagMCAddXianyuanCoinMsg record) => AddResult(new()
    {
        assistType = AssistResult.LiveResult, callPlayerId = (int)record.CallPlayerID,
        callPlayerName = UIHelper.FormatPlayerText(record.CallPlayerName),
        mapId = (int)record.MapID,
        funcLineId = record.FuncLineID, addXianyuanCoins = record.XianyuanCoinAdd, relatedToPlayer = (RelatedToPlayer)record.Relation,
        addCoins = record.RelationCoinAdd,
        vipLv = Hero.VIPLv, isSweep = record.IsSweep == 1, createTime = TimeUtility.ServerNow.ToString("yyyy-MM-dd HH:mm:ss"),
        noGetReason = record.Reason,
    });

    public void UpdateAssistResultNotify(HB211_tagMCHelpBattleRecordList record)
    {
        foreach (var one in record.RecordList ?? []) AddResult(new()
        {
            assistType = AssistResult.HistoryResult, callPlayerId = (int)one.CallPlayerID,
            callPlayerName = UIHelper.FormatPlayerText(one.CallPlayerName),
            mapId = (int)one.MapID,
            funcLineId = one.FuncLineID, addXianyuanCoins = one.XianyuanCoinAdd, relatedToPlayer = (RelatedToPlayer)one.Relation,
            vipLv = one.VIPLV, createTime = one.HelpTime, noGetReason = 2,
        });
    }

    void AddResult(AssistResult result)
    {
        bool hasText = result.SetNotifyResult(this);
        assistResults.Add(result);
        if (hasText) Signals.RaiseEach(UpdateResultEvent);
    }

    /// <summary>Player names in the text may contain "$", so only the first part and the last two are split off.</summary>
    public bool TryGetAssistResult(string info, out string date, out string result, out bool isNew, out bool isSelf)
    {
        var parts = info.Split('$');
        date = "";
        result = "";
        isNew = false;
        isSelf = false;
        if (parts.Length < 4) return false;
        (date, result) = (parts[0], string.Join('$', parts[1..^2]));
        _ = bool.TryParse(parts[^2], out isNew);
        _ = bool.TryParse(parts[^1], out isSelf);
        return true;
    }

    public void SetHelpInfoRead()
    {
        for (int i = 0; i < helpInfolist?.Count; i++)
            if (TryGetAssistResult(helpInfolist[i], out var date, out var result, out bool isNew, out bool isSelf) && isNew)
                helpInfolist[i] = $"{date}${result}${false}${isSelf}";
    }
}
