namespace Vexal.UI;

// Talks: the hero asks somebody, the server answers, and where it offers quests the client chooses the one in hand.
public partial class TaskModel
{
    /// <summary>He is spoken to without a word.</summary>
    const int Silent = 32504001;

    string _conversationA = "";
    /// <summary>The hero has answered; the next word opens the quest.</summary>
    bool _bool;

    /// <summary>With whom the hero talks, and what is said: a key of the quest texts.</summary>
    public int NPCid { get; private set; }
    public string _conversation { get; private set; } = "";
    /// <summary>The quest that is talked about, and the one that the hero works on.</summary>
    public int _TaskNow { get; set; }
    public int GetNowTaskID { get; set; }

    /// <summary>Somebody else is talked to while the talk goes on.</summary>
    public event Action<int>? talkNpcIdUpdate;
    /// <summary>The quest that the talk has come to.</summary>
    public event Action<int>? eventTalkEvent;

    public override void Init() => NPCInteractProcessor.s_NpcInteractEvent += NpcInterac;
    public override void UnInit() => NPCInteractProcessor.s_NpcInteractEvent -= NpcInterac;

    public void NpcInterac(E_NpcType npcType, int npcId, uint serverId)
    {
        if (BossInfoConfig.IsStone(npcId) || PlayerDatas.Instance.hero is not { } hero) return;
        // From the world's beginning, not from the map's: so the server wants it.
        var (x, y) = ((ushort)(int)(hero.Pos.X * 2), (ushort)(int)(hero.Pos.Z * 2));
        GameNetSystem.Instance.SendInfo(CrossServerUtility.IsCrossServer()
            ? new CC106_tagCMCrossNPCTalk { ObjID = serverId, NPCID = (uint)npcId, PosX = x, PosY = y }
            : new C0801_tagCNPCTalk { NPCID = serverId, PosX = x, PosY = y });
    }

    public void EventTalk(H0801_tagEventTalk talk)
    {
        NPCid = (int)talk.NPCID;
        if (talk.Msg is { MsgLen: > 0, Msg: var said }) _conversationA = said;
        _conversation = _conversationA;
        if (_bool && talk.MissionID != 0)
        {
            (_TaskNow, _bool) = ((int)talk.MissionID, false);
            OnEventTalkEvent(_TaskNow);
            return;
        }
        if (talk.Answer is not { Length: > 0 } answers) return;
        string[] quests = [.. from one in answers let parts = (one.Msg ?? "").Split('_') where parts.Length > 1 select parts[^1]];
        _bool = (answers[0].Msg ?? "").Contains('_');
        if (_bool) RequestGetTaskAward(quests.FirstOrDefault(one => Numbers.TryRead(one, out int id) && id == GetNowTaskID, quests[0]), 0);
        else if (talk.NPCID != Silent) DefaultDialogue();
    }

    void OnEventTalkEvent(int questId)
    {
        Signals.RaiseEach(eventTalkEvent, questId);
        if (!NewBieCenter.Instance.inGuiding && !WindowCenter.Instance.IsOpen<TaskBoxBGMWin>()) WindowCenter.Instance.Open<TaskBoxBGMWin>();
    }

    /// <summary>The answer "OK", or a quest's number.</summary>
    public void RequestGetTaskAward(string answer, int questId) => GameNetSystem.Instance.SendInfo(new C0802_tagCNPCAnswer { Answer = answer });

    void DefaultDialogue()
    {
        if (WindowCenter.Instance.IsOpen(nameof(DefaultDialogueBoxWin))) Signals.RaiseEach(talkNpcIdUpdate, NPCid);
        else WindowCenter.Instance.Open<DefaultDialogueBoxWin>();
    }
}
