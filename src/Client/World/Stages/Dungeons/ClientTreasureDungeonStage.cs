using System.Collections;
using Vexal.UI;

/// <summary>The dungeon in which the hero gets his first treasure. After a dialogue with an NPC, five lights fly to the hero.</summary>
public partial class ClientTreasureDungeonStage : ClientDungeonStage
{
    internal const int FirstTreasure = 101;
    const int TimeLimit = 300, CompletedEffect = 20045, OrbEffect = 20046, OrbCount = 5;
    /// <summary>Squared distance at which the talk starts automatically.</summary>
    const float TalkRangeSquared = 15;
    const float NpcAngle = 100;

    static readonly Vector3 PlayerBornPosition = new(24.496f, 0.048f, 8.258f), NpcBornPosition = new(7.5f, 0.04f, 8.02239f);

    /// <summary>The dialogue is over, and the treasure has been requested.</summary>
    public static bool IsCompleteDialogue { get; private set; }

    static GA_NpcClientFunc? m_Npc;
    CustomDialogueInfo dialogueInfo;
    SFXController? m_CompleteSfx1;
    readonly List<SFXController> m_FlyControllers = [];

    protected override Vector3? StartPosition => PlayerBornPosition;

    public override void Initialize()
    {
        base.Initialize();
        dialogueInfo = ReadTalk(TreasureModel.Instance.IsReadyToGet(FirstTreasure) ? "ClientTreasureDungeon" : "ClientTreasureDungeonVisit");
        UnInitializeNpc();
        IsCompleteDialogue = false;
        NormalDialogueWin.onDialogueComplete += OnDialogueComplete;
        GlobalTimeEvent.Instance.secondEvent += PerSecond;
    }

    /// <summary>Reads a dialogue from the settings: the NPC, the speaker and sound of each line, and the texts.</summary>
    internal static CustomDialogueInfo ReadTalk(string key)
    {
        var row = FuncConfigConfig.Get(key);
        return new()
        {
            npcId = Numbers.ReadOr<int>(row?.Numerical1 ?? ""), speakTypes = ConfigParse.GetMultipleStr<int>(row?.Numerical2),
            dialogues = ConfigParse.GetMultipleStr<string>(row?.Numerical3), musics = ConfigParse.GetMultipleStr<int>(row?.Numerical4),
            autoSeconds = Numbers.ReadOr<int>(FuncConfigConfig.Get("TaskContinue")?.Numerical2 ?? "") is > 0 and var wait ? wait : 10,
        };
    }

    public override void UnInitialize()
    {
        base.UnInitialize();
        NormalDialogueWin.onDialogueComplete -= OnDialogueComplete;
        GlobalTimeEvent.Instance.secondEvent -= PerSecond;
        NPCInteractProcessor.s_NpcInteractEvent -= OnNpcTalkEvent;
        UnInitializeNpc();
    }

    protected override void Begin()
    {
        m_Npc = CreateNpc<GA_NpcClientFunc>(dialogueInfo.npcId, E_ActorGroup.FuncNpc, NpcBornPosition, NpcAngle);
        NPCInteractProcessor.s_NpcInteractEvent -= OnNpcTalkEvent;
        NPCInteractProcessor.s_NpcInteractEvent += OnNpcTalkEvent;
        if (!HeroControl.Instance.IsAutoOn)
        {
            // The player leads the hero to the NPC. That has no time limit.
            SysNotifyMgr.Instance.ShowTip("Gourd_Talk");
            return;
        }
        Dungeons.UpdateCoolDown(DungeonCoolDownType.FightStart, TimeLimit * 1000);
        Windows.Open("DungeonEndCoolDownWin");
        RunAfter(TimeLimit, static () =>
        {
            if (!IsCompleteDialogue && HeroControl.Instance.IsAutoOn) ClientDungeonStageUtility.ExitNormalClientDungeon();
        });
        // There is nobody to fight. It leads him to the NPC.
        Hero?.Behaviour.StartHandupAI();
    }

    static WindowCenter Windows => WindowCenter.Instance;

    void PerSecond() { if (!IsCompleteDialogue && m_Npc is { } npc && WalkToNpc(npc, TalkRangeSquared)) Talk(); }

    void OnNpcTalkEvent(E_NpcType kind, int npcId, uint id) => Talk();

    void Talk()
    {
        if (IsCompleteDialogue || Windows.IsOpen<NormalDialogueWin>()) return;
        Windows.Close<MainInterfaceWin>();
        NormalDialogueWin.customDialogueInfo = dialogueInfo;
        Windows.Open<NormalDialogueWin>();
    }

    void OnDialogueComplete()
    {
        if (IsCompleteDialogue) return;
        IsCompleteDialogue = true;
        Report(new CA50E_tagCMOpenMagicWeapon { MWID = FirstTreasure });
    }

    protected override void OnVictory()
    {
        UnInitializeSFX();
        m_CompleteSfx1 = SFXPlayUtility.Instance.PlayBattleEffect(CompletedEffect, GActor.SnapToGround(NpcBornPosition), Vector3.UnitZ, 1);
        if (m_Npc is { } npc) RemoveNpc(npc);
        m_Npc = null;
        StartRoutine(CoFly());
    }

    /// <summary>The lights fly along different curves from the NPC to the hero.</summary>
    IEnumerator CoFly()
    {
        yield return Waits.Seconds(0.8f);
        if (Hero is not { } hero) yield break;
        Vector3 from = NpcBornPosition with { Y = hero.Pos.Y }, to = hero.Pos + new Vector3(0, 0.5f, 0), direction = Vector3.Normalize(to - from);
        for (int i = 0; i < OrbCount; i++)
        {
            if (SFXPlayUtility.Instance.PlayBattleEffect(OrbEffect, from, Vector3.UnitZ, 1) is not { } orb) yield break;
            m_FlyControllers.Add(orb);
            orb.Owner.SetLayer(LayerUtility.DefaultLayer, true);
            var middle = (from + to) / 2 - 0.3f * direction;
            var rotation = Quaternion.CreateFromAxisAngle(direction, (i * 30 - 60) * MathF.PI / 180);
            var flight = orb.Owner.GetOrAdd<BezierMove>();
            flight.duration = 1;
            flight.Begin(from, middle + Vector3.Transform(new Vector3(0, 4, 0), rotation), to, null);
        }
    }

    static void UnInitializeNpc()
    {
        if (m_Npc is { ActorInfo.serverDie: false } npc && GAMgr.Instance.GetBySID(npc.ServerInstID) == npc) RemoveNpc(npc);
        m_Npc = null;
    }

    void UnInitializeSFX()
    {
        SFXPlayUtility.Instance.Release(m_CompleteSfx1);
        m_CompleteSfx1 = null;
        foreach (var orb in m_FlyControllers)
        {
            if (orb.IfAlive() is not { } flying) continue;
            flying.Owner.Get<BezierMove>()?.Destroy();
            SFXPlayUtility.Instance.Release(flying);
        }
        m_FlyControllers.Clear();
    }
}
