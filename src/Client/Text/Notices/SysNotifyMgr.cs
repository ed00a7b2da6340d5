using System.Collections;

/// <summary>
/// Shows notices by their key in the table <see cref="SysInfoConfig"/>: <c>SysNotifyMgr.Instance.ShowTip("Map_Delivery")</c>. The table has the
/// text and where it is shown. The server sends keys of the same table.
/// </summary>
public class SysNotifyMgr : SingletonMonobehaviour<SysNotifyMgr>
{
    public const int FirstScriptKind = 100;

    public delegate bool NotifyCondition(string key, List<object?> arguments);

    /// <summary>Raised for every notice from the server, before its key is looked up or any condition is checked.</summary>
    public event Action<string, List<object?>>? sysNotifyEvent;
    /// <summary>Raised for notices from the server that no condition has blocked.</summary>
    public event Action<string>? OnSystemNotifyEvent;
    /// <summary>Raised for notices that scripts display.</summary>
    public static event Action<int, string, IReadOnlyList<object?>>? OnSysTipEvent;

    /// <summary>Arguments of the current notice. The list is reused, so listeners must copy it to keep it.</summary>
    readonly List<object?> tipInfoList = [];
    readonly Dictionary<string, NotifyCondition> notifyConditionDict = [];

    /// <summary>True for kinds of notices that are shown even during a new player's first fight.</summary>
    static bool IsAlwaysShown(int kind) => kind is 7 or 20 or 31 or 32 or 41;

    /// <summary>Does nothing if the table has no such key.</summary>
    public void ShowTip(string key, params IReadOnlyList<object?> arguments)
    {
        if (SysInfoConfig.Get(key) is not { } row) return;
        tipInfoList.Clear();
        tipInfoList.AddRange(arguments);
        AnalysisSysmsg(row);
    }

    public void ReceiveNotifyCode(H0212_tagNotifyCode? notice)
    {
        if (notice is null) return;
        tipInfoList.Clear();
        foreach (var str in notice.Pars ?? []) tipInfoList.Add(str.Len != 0 ? UIHelper.FormatPlayerText(str.Msg).Replace(" ", "") : str.MsgInt);
        Signals.RaiseEach(sysNotifyEvent, notice.Msg, tipInfoList);
        GetSysMsg(notice.Msg);
    }

    public void GetSysMsg(string key)
    {
        if (SysInfoConfig.Get(key) is not { } row) return;
        if (!string.IsNullOrEmpty(row.richText))
        {
            if (!IsAllowed(key)) return;
            AnalysisSysmsg(row);
        }
        Signals.RaiseEach(OnSystemNotifyEvent, key);
    }

    /// <summary>Registers a condition that can block a notice from the server. Only the first one for a key is used.</summary>
    public void RegisterCondition(string key, NotifyCondition condition) => notifyConditionDict.TryAdd(key, condition);

    bool IsAllowed(string key)
    {
        if (!notifyConditionDict.TryGetValue(key, out var condition)) return true;
        try { return condition(key, tipInfoList); }
        catch (Exception failure)
        {
            LogBook.Exception(failure, $"Notice {key}");
            return true;
        }
    }

    void AnalysisSysmsg(SysInfoConfig row)
    {
        SoundPlayer.Instance.PlayUIAudio(Owner.GetOrAdd<SoundSource>(), Numbers.ReadOr<int>(row.sound));
        SysNotifyRichText(row.type, row.richText ?? "", row.order);
    }

    public void SysNotifyRichText(int[]? kinds, string template, int order)
    {
        foreach (int kind in kinds ?? [])
            if (IsAlwaysShown(kind) || PreFightMission.Instance.IsFinished()) Show(kind, template, order);
    }

    void Show(int kind, string template, int order)
    {
        switch (kind)
        {
            case 1: ServerTipDetails.DisplayNormalTip(template, tipInfoList); break;
            case 2 or 11: ScrollTip.ShowTip(template, tipInfoList, order); break;
            case 4: ServerTipDetails.ShowServerTip(template, tipInfoList, order); break;
            case 5: ServerTipDetails.ShowMarquee(template, tipInfoList, order); break;
            case 7: BattleHint.Instance.ReceiveEvenKill(template, tipInfoList); break;
            case 20: ChatCtrl.Inst.RevChatInfo(template, tipInfoList, ChatInfoType.System); break;
            case 31: ChatCtrl.Inst.RevChatInfo(template, tipInfoList, ChatInfoType.FairyQuestion); break;
            case 32: ChatCtrl.Inst.RevChatInfo(template, tipInfoList, ChatInfoType.FairyTip); break;
            case 41: ChatCtrl.Inst.RevChatInfo(template, tipInfoList, ChatInfoType.TeamTip); break;
            case FirstScriptKind: OnSysTipEvent?.Invoke(kind, template, tipInfoList); break;
        }
    }

    /// <summary>Sorts queued notices: higher order first, then older ones.</summary>
    public static int Compare(SystemHintData x, SystemHintData y) =>
        x.order != y.order ? y.order.CompareTo(x.order) : x.appendTime.CompareTo(y.appendTime);

    protected override void OnCreated()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += OnBeforePlayerDataInitialize;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        StartRoutine(CreateBattleHint());

        // One frame later, because BattleHint subscribes to the events of this object and therefore needs its Instance.
        static IEnumerator CreateBattleHint()
        {
            yield return null;
            _ = BattleHint.Instance;
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= OnBeforePlayerDataInitialize;
        if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
    }

    static void OnBeforePlayerDataInitialize()
    {
        ScrollTip.Close();
        ServerTipDetails.ClearHint();
    }

    static void OnStageLoadFinish()
    {
        ServerTipDetails.OnStageLoadFinish();
        BattleHint.Instance.OnStageLoadFinish();
    }
}

/// <summary>The server shows a notice, by its key and its arguments.</summary>
public class H0212_tagNotifyCode : GameNetPackBasic
{
    [BYTE] public byte MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
    [BYTE] public byte ParCount;
    [Many(nameof(ParCount))] public tagNotifyStr[] Pars;

    /// <summary>An argument: the text, or the number if the text is empty.</summary>
    public class tagNotifyStr
    {
        [DWORD] public uint MsgInt;
        [BYTE] public byte Len;
        [Chars(nameof(Len))] public string Msg;
    }
}

public class DTC0212_tagNotifyCode : DtcBasic<H0212_tagNotifyCode>
{
    public override void Done(H0212_tagNotifyCode notice)
    {
        SysNotifyMgr.Instance.ReceiveNotifyCode(notice);
        DebugEx.Log(notice.Msg);
    }
}
