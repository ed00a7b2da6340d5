using Vexal.UI;

/// <summary>An NPC to talk to that exists only on this client. The current stage decides what happens when the player clicks on it.</summary>
public partial class GA_NpcClientFunc : GActorNpcNoFight
{
    /// <summary>Squared distances. From farther away than the first the hero walks to the NPC. Within the second the NPC answers a click.</summary>
    const float WalkRangeSquared = 2, TalkRangeSquared = 4;
    /// <summary>NPC ids of an object that has another model for each job.</summary>
    const int JobObject = 10804101, FighterObject = 10404100, MageObject = 10404101, Fighter = 1;
    /// <summary>NPC ids of the guide and of a stranger in the prologue, the id whose name the stranger shows, and the dialogues of both.</summary>
    const int Stranger = 1006, StrangerNameId = 1007, Guide = 10104001, GuideDialogId = 1007, StrangerDialogId = 1009;

    private protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    private protected int NpcId => NpcConfig?.NPCID ?? 0;
    int ModelNpcId => NpcId != JobObject ? NpcId : PlayerDatas.Instance.baseData.Job == Fighter ? FighterObject : MageObject;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (NpcConfig is not { } npc) return;
        (ActorType, ActorInfo.PlayerName) = (GameObjType.gotNPC, npc.charName);
        NpcFigure.PrepareRoot(this, npc, CanBeSelected());
        if (GAStaticDefine.TryGetMapNPCLocation(npc.NPCID, out var location) && Root is { } root)
            root.Rotation = MathUtility.GetClientRotationFromAngle(location.face);
        else TurnRandomly();
        RequestShadow();
        if (npc.NPCEffect != 0) m_AppearEffect = SFXPlayUtility.Instance.PlayBattleEffect(npc.NPCEffect, this, 1);
        InitPerformance(ClientInstID, ModelNpcId);
    }

    protected override void OnPrefabLoadFinished(bool result, LiveObject? asset)
    {
        var row = NpcConfig;
        NpcConfig = NPCConfig.Get(ModelNpcId) ?? row;
        base.OnPrefabLoadFinished(result, asset);
        NpcConfig = row;
    }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is not null) ShowName(HeadUpName.Pattern.FunctionNPC)?.SetNPCName(NpcId == Stranger ? StrangerNameId : ModelNpcId);
    }

    public override void OnSelect()
    {
        float scale = Root?.Scale.X is > 0 and var size ? size : 1;
        SelectionManager.Request(SelectionManager.E_Type.Green, this, Radius * 2 / scale);
        FaceEachOther();
    }

    private protected void FaceEachOther()
    {
        if (Hero is not { } hero) return;
        var direction = MathUtility.ForwardXZ(Pos, hero.Pos);
        if (direction == default) return;
        hero.Forward = hero.destForward = direction;
        if (NpcConfig is { AutomaticFace: 1 }) Forward = -direction;
    }

    public override void OnClick()
    {
        if (GA_Hero.s_MapSwitching || Hero is not { } hero || NpcConfig is null) return;
        hero.LockTarget = hero.SelectTarget = this;
        float distance = MathUtility.DistanceSqrtXZ(hero.Pos, Pos);
        if (distance > WalkRangeSquared) MapTransferUtility.Instance.MoveToNPC(NpcId, (int)ServerInstID, false);
        if (distance >= TalkRangeSquared) return;
        if (!PreFightMission.Instance.IsFinished()) OpenPrologueDialog();
        else if (AdventureStage.IsInAdventureStage || ClientDungeonStageUtility.isClientDungeon)
            NPCInteractProcessor.InvokeEvent(E_NpcType.Func, NpcId, ServerInstID);
    }

    void OpenPrologueDialog()
    {
        const string windowName = "GuideDialogueWin";
        if (NpcId is not (Guide or Stranger) || WindowCenter.Instance.IsOpen(windowName)) return;
        var talk = GuideDialogueModel.Instance;
        (talk.dialogID, talk.onClose) = (NpcId == Guide ? GuideDialogId : StrangerDialogId, null);
        WindowCenter.Instance.Open(windowName);
    }
}
