namespace Vexal.UI;

// Dialogues: the client asks the server what an NPC says. If the answer offers quests, the client chooses the current one.
public partial class TaskModel
{
    /// <summary>Id of an NPC whose dialogue shows no window.</summary>
    const int NpcWithoutWindow = 32504001;

    /// <summary>The last text key that the server sent. It is used again if a dialogue has no text of its own.</summary>
    string _conversationA = "";
    /// <summary>True if the client has chosen a quest by itself. The next dialogue from the server then opens the quest window.</summary>
    bool _bool;

    /// <summary>Id of the NPC that the hero talks to.</summary>
    public int NPCid { get; private set; }
    /// <summary>Text key of the NPC's current line.</summary>
    public string _conversation { get; private set; } = "";
    /// <summary>Id of the quest that the dialogue is about.</summary>
    public int _TaskNow { get; set; }

    /// <summary>The hero has turned to another NPC while the dialogue was open.</summary>
    public event Action<int>? talkNpcIdUpdate;
    /// <summary>The hero has accepted a quest or handed it in.</summary>
    public static event Action? tryGetTaskAwardEvent;

    /// <summary>The NPC that the hero last talked to.</summary>
    (E_NpcType Type, int Npc, uint Id) m_Partner;
    /// <summary>True if a full-screen window came in between, so that the dialogue must start again later.</summary>
    bool m_MustRepeatTalk;
    float m_TalkRequestedAt = float.NegativeInfinity;

    /// <summary>True for two seconds after a request for a dialogue, until the server has replied.</summary>
    internal bool IsWaitingForTalk => Clocks.Real - m_TalkRequestedAt < 2;

    /// <summary>Maximum time in seconds between a request and the moment when the client notices that the connection is broken.</summary>
    const float MaxSilence = 30;
    bool m_IsTalkAnswered = true;
    /// <summary>Maximum time in seconds until an NPC answers on a slow connection. Some open a window instead.</summary>
    const float MaxAnswerSeconds = 6;

    /// <summary>True if the hero has asked a person who hasn't answered yet, or if he hasn't finished gathering an object.</summary>
    bool IsAnswerDue(float maxSeconds) => !m_IsTalkAnswered && Clocks.Real - m_TalkRequestedAt < maxSeconds;
    /// <summary>True if a person may soon answer the hero. Objects never do.</summary>
    internal bool IsWaitingForAnswer => IsAnswerDue(MaxAnswerSeconds) && !IsPartnerObject;
    /// <summary>The type in the request isn't always that of the object.</summary>
    bool IsPartnerObject => NPCConfig.Get(m_Partner.Npc) is { NPCType: (int)E_NpcType.Collect or (int)E_NpcType.Flag };

    /// <summary>The hero has finished gathering, or was interrupted.</summary>
    void OnPrepareEnd(int player, int result) => m_IsTalkAnswered |= IsPartnerObject && (uint)player == PlayerDatas.Instance.PlayerId;

    /// <summary>
    /// The person who hasn't answered the hero yet, or the object that he hasn't finished gathering. 0 for none, or if the player has done something
    /// else since.
    /// </summary>
    internal int UnansweredNpc => IsAnswerDue(MaxSilence) && Control.LastInputTime < m_TalkRequestedAt ? m_Partner.Npc : 0;

    /// <summary>
    /// The hero, the quest step that the player last answered in a dialogue, and when. If the connection was already broken, the answer was lost.
    /// </summary>
    (uint Hero, int Quest, int Step, float At) m_LastAnswer;

    static WindowCenter Windows => WindowCenter.Instance;
    /// <summary>During a guide and while a new treasure is shown, no dialogue opens and no trip starts.</summary>
    static bool IsDisturbed => NewBieCenter.Instance.inGuiding || TreasureModel.Instance.IsNewTreasureInFront;
    /// <summary>The hero can also have walked away, or set out for somebody else, before the answer came.</summary>
    bool CanTalk => !IsDisturbed && !TalkWin.HasHeroLeft()
        && !(MapTransferUtility.Instance is { IsOnTrip: true, NpcID: var destination } && destination != NPCid);

    public void NpcInterac(E_NpcType npcType, int npcId, uint serverId)
    {
        if (BossInfoConfig.IsStone(npcId) || PlayerDatas.Instance.hero is not { } hero) return;
        (m_Partner, m_MustRepeatTalk) = ((npcType, npcId, serverId), Windows.ExistAnyFullScreenOrMaskWin());
        if (m_MustRepeatTalk) return;
        (m_TalkRequestedAt, m_IsTalkAnswered) = (Clocks.Real, false);
        // The server expects positions in world coordinates, not relative to the map.
        var (x, y) = ((ushort)(int)(hero.Pos.X * 2), (ushort)(int)(hero.Pos.Z * 2));
        GameNetSystem.Instance.SendInfo(CrossServerUtility.IsCrossServer()
            ? new CC106_tagCMCrossNPCTalk { ObjID = serverId, NPCID = (uint)npcId, PosX = x, PosY = y }
            : new C0801_tagCNPCTalk { NPCID = serverId, PosX = x, PosY = y });
    }

    internal void RepeatTalkLater() => m_MustRepeatTalk = true;

    /// <summary>Restarts the interrupted dialogue when the main interface opens again, if the NPC is still near.</summary>
    void OnWindowOpened(Window window)
    {
        if (!m_MustRepeatTalk || window is not MainInterfaceWin) return;
        m_MustRepeatTalk = false;
        float maxDistance = GeneralDefine.FarawayNpcDist;
        if (PlayerDatas.Instance.hero is { } hero && GAMgr.Instance.GetBySID(m_Partner.Id) is { } npc
            && MathUtility.DistanceSqrtXZ(npc.Pos, hero.Pos) <= maxDistance * maxDistance)
            NpcInterac(m_Partner.Type, m_Partner.Npc, m_Partner.Id);
    }

    public void EventTalk(H0801_tagEventTalk talk)
    {
        // The hero has asked somebody else before this person has answered.
        if (IsAnswerDue(MaxAnswerSeconds) && m_Partner.Npc != talk.NPCID) return;
        (NPCid, m_IsTalkAnswered) = ((int)talk.NPCID, true);
        if (talk.Msg is { MsgLen: > 0, Msg: var text }) _conversationA = text;
        _conversation = _conversationA;
        if (_bool && talk.MissionID != 0)
        {
            (_TaskNow, _bool) = ((int)talk.MissionID, false);
            if (!TryRepeatAnswer(_TaskNow)) OnEventTalkEvent(_TaskNow);
            return;
        }
        if (talk.Answer is not { Length: > 0 } answers) return;
        string[] quests = [.. from one in answers let parts = (one.Msg ?? "").Split('_') where parts.Length > 1 select parts[^1]];
        _bool = (answers[0].Msg ?? "").Contains('_');
        // The text of a quest comes only with the next answer.
        m_IsTalkAnswered = !_bool;
        if (_bool) RequestGetTaskAward(ChooseQuestToDiscuss(quests), 0);
        else if (talk.NPCID != NpcWithoutWindow) DefaultDialogue();
    }

    /// <summary>The quest for which the hero has come, or else the one that the player has selected in the list.</summary>
    string ChooseQuestToDiscuss(string[] quests)
    {
        string followed = $"{(Control.AreQuestsPaused ? 0 : FollowedQuest)}", selected = $"{GetNowTaskID}";
        return quests.Contains(followed) ? followed : quests.Contains(selected) ? selected : quests[0];
    }

    public void OnEventTalkEvent(int questId)
    {
        if (!CanTalk || Windows.IsOpen("TreasureChapterWin") || (m_MustRepeatTalk = Windows.ExistAnyFullScreenOrMaskWin())) return;
        bool isMainInterfaceOpen = Windows.IsOpen<MainInterfaceWin>();
        if (TryGetCustomTaskState(questId, out int state) && StoryMissionsConfig.GetConfig(questId, state) is { } story && story.NpcID == NPCid)
        {
            if (!isMainInterfaceOpen || Windows.IsOpen<DialogueDuidanceWin>()) return;
            Windows.Close<MainInterfaceWin>();
            (DialogueDuidanceWin.storyMissionId, DialogueDuidanceWin.taskId) = (story.id, questId);
            Windows.Open<DialogueDuidanceWin>();
        }
        else if (isMainInterfaceOpen && !Windows.IsOpen<TaskBoxBGMWin>())
        {
            Windows.Close<MainInterfaceWin>();
            Windows.Open<TaskBoxBGMWin>();
        }
        else if ((BountyDic.ContainsKey(_TaskNow) || FairyAuDic.ContainsKey(_TaskNow)) && !TeamModel.Instance.teamPrepare.isPreparing)
            RequestGetTaskAward("OK", _TaskNow);
    }

    public void DefaultDialogue()
    {
        if (!CanTalk || (m_MustRepeatTalk = Windows.ExistAnyFullScreenOrMaskWin())) return;
        if (Windows.IsOpen<MainInterfaceWin>() && !Windows.IsOpen<DefaultDialogueBoxWin>())
        {
            Windows.Open<DefaultDialogueBoxWin>();
            Windows.Close<MainInterfaceWin>();
        }
        else Signals.RaiseEach(talkNpcIdUpdate, NPCid);
    }

    /// <param name="answer">"OK", or the id of a quest.</param>
    public void RequestGetTaskAward(string answer, int questId)
    {
        if (questId != 0 && questId == clientGuardDugeonTask)
        {
            ClientGuardDungeon.RequestEnter();
            return;
        }
        if (questId != 0 && TryGetTaskData(questId, out var task))
            m_LastAnswer = (PlayerDatas.Instance.PlayerId, questId, task.descIndex, Clocks.Real);
        GameNetSystem.Instance.SendInfo(new C0802_tagCNPCAnswer { Answer = answer });
        Signals.RaiseEach(tryGetTaskAwardEvent);
    }

    /// <summary>
    /// Called after a login. If the last answer was lost, it is sent again. Otherwise the player would have to go through the whole dialogue once
    /// more.
    /// </summary>
    void RepeatLostAnswer()
    {
        var (hero, quest, step, at) = m_LastAnswer;
        m_LastAnswer = default;
        if (hero == PlayerDatas.Instance.PlayerId && Clocks.Real - at < MaxSilence * 2 && TryGetTaskData(quest, out var task)
            && task.descIndex == step && task.MissionState != Done) RequestGetTaskAward("OK", quest);
    }

    /// <summary>
    /// On a slow connection the hero can ask an NPC twice. The server then forgets what the player has answered to the first dialogue. If the second
    /// one arrives after that, the answer is sent again. Otherwise the player would see the same text once more.
    /// </summary>
    bool TryRepeatAnswer(int questId)
    {
        var (hero, quest, step, at) = m_LastAnswer;
        if (quest != questId || hero != PlayerDatas.Instance.PlayerId || at < m_TalkRequestedAt || Clocks.Real - at > MaxAnswerSeconds
            || !TryGetTaskData(quest, out var task) || task.descIndex != step) return false;
        RequestGetTaskAward("OK", quest);
        return true;
    }

    /// <summary>Completes a quest at once: either the player pays for it, or it is already done.</summary>
    public void CompletionOfTask(int questId) => GameNetSystem.Instance.SendInfo(new CA206_tagCMQuickFinishMission { MissionID = (uint)questId });

    /// <summary>
    /// Pays for the quest that the player was asked about. If it has ended while the question was open, a notice says so, and this returns false.
    /// </summary>
    internal bool TryPayToComplete(int questId)
    {
        bool isInProgress = IsInProgress(questId);
        if (isInProgress) CompletionOfTask(questId); else SysNotifyMgr.Instance.ShowTip("Task_Ended");
        return isInProgress;
    }
}
