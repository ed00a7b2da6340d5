using Vexal.UI;

/// <summary>Banners of the old battlefield: the leading player, an approaching enemy, and kills in a row.</summary>
public partial class BattleHint : Singleton<BattleHint>
{
    internal const int King = 1, Enemy = 2, Reminder = 3;
    const string EnemyNoticeKey = "AncientBattlefield_8";
    const float ReminderDelay = 0.3f;

    readonly List<int> battleHints = [];
    readonly Queue<string> evenKills = [];
    /// <summary>The leading player at the last update, and the map that was loaded before.</summary>
    int ancientKing, cacheMapId;

    public event Action? battleHintUpdate, evenKillUpdate;

    static PlayerDatas Data => PlayerDatas.Instance;
    static bool IsOnBattlefield => Data.baseData.MapID == MapIds.OldBattlefield;
    static int TopPlayer => (int)DungeonModel.Instance.mission.topPlayerID;
    static bool IsPlaying => StageLoad.Instance is { isLoading: false, currentStage: DungeonStage };
    /// <summary>The treasure windows cover the place of the banners.</summary>
    internal static bool CoversBanners(string window) => window is "TreasureBaseWin" or "TreasureSelectWin";
    static bool IsCovered => WindowCenter.Instance.IsOpen("TreasureBaseWin") || WindowCenter.Instance.IsOpen("TreasureSelectWin");

    public BattleHint() => SysNotifyMgr.Instance.OnSystemNotifyEvent += OnSystemNotifyEvent;

    public void OnStageLoadFinish()
    {
        Clear();
        int map = Data.baseData.MapID;
        if (cacheMapId != 0 && cacheMapId != map && IsOnBattlefield) VexalGame.Instance.StartRoutine(ShowReminder());
        (ancientKing, cacheMapId) = (IsOnBattlefield ? TopPlayer : 0, map);

        System.Collections.IEnumerator ShowReminder()
        {
            yield return Waits.Seconds(ReminderDelay);
            if (IsOnBattlefield) Receive(Reminder);
        }
    }

    /// <summary>Called when the mission's data have changed.</summary>
    public void UpdateDungeonHelp()
    {
        int top = TopPlayer;
        if (DTC0403_tagPlayerLoginLoadOK.finishedLogin && IsOnBattlefield && top >= 0 && top == (int)Data.PlayerId && top != ancientKing)
            Receive(King);
        ancientKing = top;
    }

    void OnSystemNotifyEvent(string msg) { if (msg == EnemyNoticeKey && IsPlaying) Receive(Enemy); }

    /// <summary>Each kind of banner is queued only once.</summary>
    public void Receive(int ancientType)
    {
        if (battleHints.Contains(ancientType) || IsCovered) return;
        battleHints.Add(ancientType);
        UpdateWindow(battleHintUpdate);
    }

    /// <param name="parameters">The first one is the number of kills in a row.</param>
    public void ReceiveEvenKill(string message, IReadOnlyList<object?> parameters)
    {
        if (!IsOnBattlefield || !IsPlaying || IsCovered || parameters is not [var first, ..] || !Numbers.TryRead($"{first}", out int count)
            || count == 0) return;
        evenKills.Enqueue(message.Replace("%s0", $"{count}"));
        UpdateWindow(evenKillUpdate);
    }

    static void UpdateWindow(Action? updateEvent)
    {
        if (WindowCenter.Instance.IsOpen<BattleHintWin>()) Signals.RaiseEach(updateEvent);
        else WindowCenter.Instance.Open<BattleHintWin>();
    }

    public bool TryGetBattleHint(out int ancientType)
    {
        ancientType = battleHints.Count > 0 ? battleHints[0] : 0;
        if (ancientType != 0) battleHints.RemoveAt(0);
        return ancientType != 0;
    }

    public bool TryGetEvenKill(out string message)
    {
        bool found = evenKills.TryDequeue(out var next);
        message = next ?? "";
        return found;
    }

    public void Clear()
    {
        battleHints.Clear();
        evenKills.Clear();
    }
}
