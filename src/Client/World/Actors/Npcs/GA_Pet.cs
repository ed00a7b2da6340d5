using Vexal.UI;

/// <summary>A pet that follows its owner. It can't be selected or attacked, and only the hero's own pet speaks.</summary>
public partial class GA_Pet : GActorNpcFight
{
    /// <summary>Text in the table's bone list that stands for the whole model.</summary>
    const string WholeBody = "null";
    const int PetIdFactor = 10;

    byte m_Rank;

    private protected override InstanceResourcesLoader.Default FallbackModel => InstanceResourcesLoader.Default.Pet;

    bool IsOwn => ActorInfo.ownerSID == PlayerDatas.Instance.PlayerId;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        m_Rank = 0;
        if (package is not H0435_tagPetAppear record) return;
        m_Rank = record.Rank;
        PlaceForOwner(record.PlayerID, (ushort)record.PosX, (ushort)record.PosY);
    }

    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        if (ServerInstID / PetIdFactor == PlayerDatas.Instance.PlayerId) ShowEffect(); else if (!IsInView()) ShowOrHideModel(false);
        ShowRankEffect();
    }

    /// <summary>True if the pet is drawn. In a crowd only the pets of the nearest players are.</summary>
    bool IsInView()
    {
        uint ownerId = ServerInstID / PetIdFactor;
        var rule = BattleEffectPlayRule.Instance;
        return GAMgr.Instance.GetBySID(ownerId) is GA_Player { ShowOrHide: true }
            && rule.GetIndex(ownerId) is >= 0 and var index && index < rule.petLimit;
    }

    /// <summary>Pets with a rank have an additional effect.</summary>
    void ShowRankEffect()
    {
        if (m_Rank == 0 || NpcConfig is not { } npc || Root is not { } root) return;
        var pets = PetModel.Instance;
        if (pets.GetPetHorseEffect(npc.NPCID, m_Rank) is > 0 and var effect) PlayEffect(effect, pets.GetPetHorseEffectNode(npc.NPCID, m_Rank), root);
    }

    void PlayEffect(int effect, string node, Transform root)
    {
        var parent = node == "" ? root : Body?.FindDeep(node)?.At ?? root;
        if (SFXPlayUtility.Instance.PlayBattleEffect(effect, parent, 1) is { } played) m_EffectList.Add(played);
    }

    public override void ShowOrHideModel(bool show)
    {
        base.ShowOrHideModel(show);
        if (show) ShowEffect(); else HideEffect();
    }

    /// <summary>Shows the effects on parts of the pet's model.</summary>
    public override void ShowEffect()
    {
        HideEffect();
        if (NpcConfig is not { } npc || Body is not { } body || ModelResConfig.GetPetConfig(npc.MODE) is null) return;
        if (ModelResConfig.GetBoneList(npc.MODE) is not { } bones || ModelResConfig.GetEffectList(npc.MODE) is not { } effects) return;
        for (int i = 0; i < Math.Min(bones.Count, effects.Count); i++) PlayEffect(effects[i], bones[i] == WholeBody ? "" : bones[i], body.At);
    }

    protected override void OnUpdate() { }
    protected override void OnFixedUpdate() { if (IsOwn) UpdateTimeDialogueBubble(); }

    public override void RequestName() { }
    public override void RequestLifeBar() { }
    protected override void RefreshLifeBar(ulong hp) { }

    public override bool CanHurted() => false;
    public override bool CanPushedBack() => false;
    public override bool CanDieFly() => false;
    public override bool CanAtkedRotate() => false;
    public override bool CanAtked() => false;
    public override bool CanBeSelected() => false;
    public override void OnSelect() { }
    public override void OnUnSelect() { }
    public override void OnClick() { }
}
