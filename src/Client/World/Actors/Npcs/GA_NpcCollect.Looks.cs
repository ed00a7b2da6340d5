using Vexal.UI;

// Objects to gather that look different for each job, or that change their model.
public partial class GA_NpcCollect
{
    const int NoReplacement = -1, JobObject = 10404100, MageObject = 10404101, Mage = 2;
    const int FirstCrystalId = 30909001, CrystalCount = 5;

    /// <summary>NPC id whose model is shown instead of the object's own; -1 for none.</summary>
    int m_ReplaceNpcID = NoReplacement;
    /// <summary>The camp that holds the crystal.</summary>
    FairyCampType belongType;
    NPCConfig? m_OwnConfig;

    static FairyLeagueModel League => FairyLeagueModel.Instance;
    static bool IsCrystal(int npcID) =>
        npcID is >= FirstCrystalId and < FirstCrystalId + CrystalCount && PlayerDatas.Instance.baseData.MapID == MapIds.GuildWar;

    /// <summary>True if the hero's own camp holds this crystal. He can't gather it then.</summary>
    bool IsOwnCrystal => IsCrystal(NpcId) && (int)belongType == (int)PlayerDatas.Instance.baseData.faction;

    /// <summary>
    /// How a camp's crystal looks: the offset from the crystal's NPC id to that of the camp's model, and the effect that plays when the camp
    /// takes it.
    /// </summary>
    static (int Offset, int Effect) GetCampLook(FairyCampType camp) => camp switch
    {
        FairyCampType.Red => (13, 3030),
        FairyCampType.Blue => (8, 3029),
        _ => (0, 0),
    };

    protected override void HandleNpcConfig(int npcID)
    {
        base.HandleNpcConfig(npcID);
        (m_OwnConfig, m_ReplaceNpcID) = (NpcConfig, NoReplacement);
        if (npcID == JobObject && PlayerDatas.Instance.baseData.Job == Mage) m_ReplaceNpcID = MageObject;
        if (!IsCrystal(npcID)) return;
        League.CrystalBelongChangeEvent += CrystalBelongChangeEvent;
        belongType = League.fairyLeagueHelp.GetCrystalBelongCamp(npcID);
        if (GetCampLook(belongType).Offset is not 0 and var offset) m_ReplaceNpcID = npcID + offset;
    }

    void CrystalBelongChangeEvent()
    {
        var camp = League.fairyLeagueHelp.GetCrystalBelongCamp(NpcId);
        if (camp == belongType) return;
        var (offset, effect) = GetCampLook(camp);
        if (effect != 0 && SFXPlayUtility.Instance.PlayBattleEffect(effect, this, 1) is { } played) m_EffectList.Add(played);
        (belongType, m_ReplaceNpcID) = (camp, NpcId + offset);
        if (NPCConfig.Has(m_ReplaceNpcID)) OnInited();
        CheckCanCollect();
    }

    /// <summary>
    /// Runs an action while <see cref="GActorNpcNoFight.NpcConfig"/> is the row of the model that is shown, because the base class loads the
    /// model by this row.
    /// </summary>
    void RunWithModelConfig(Action action)
    {
        if (NPCConfig.Get(m_ReplaceNpcID) is { } other) NpcConfig = other;
        action();
        NpcConfig = m_OwnConfig;
    }

    private protected override void OnInited() => RunWithModelConfig(() => base.OnInited());
    protected override void OnPrefabLoadFinished(bool result, LiveObject? asset) =>
        RunWithModelConfig(() => base.OnPrefabLoadFinished(result, asset));

    protected override void OnMainModelLoaded()
    {
        NpcConfig = m_OwnConfig;
        base.OnMainModelLoaded();
    }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is { } npc) ShowNpcName(NPCConfig.Has(m_ReplaceNpcID) ? m_ReplaceNpcID : npc.NPCID);
    }
}
