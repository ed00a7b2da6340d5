using Vexal.UI;

// How the hero looks to his own player.
public partial class GA_Hero
{
    /// <summary>Maps with rules of their own: a dark battlefield, a guild war without coloured names, a hunt with a fixed goal.</summary>
    const int DarkBattlefield = 31160, GuildWar = 31220, Hunt = 31230;
    const int Arrow = 1052;
    static readonly Vector3 huntGoal = new(5.877f, 7.73f, 20.243f);

    readonly List<SFXController> m_SuitEffectList = [];
    TreeObject? m_Light;
    SFXController? m_ArrowEffect;

    private protected override EquipModel.EquipAppearance Look =>
        m_EquipDict.Count > 0 ? base.Look : ModelCenter.Instance.GetModel<EquipModel>().GetAppearance();
    private protected override int JobNumber => PlayerDatas.Instance.baseData.Job;
    private protected override int FigureLayer => LayerUtility.Hero;
    private protected override HeadUpName.Pattern NameKind => HeadUpName.Pattern.Hero;

    public override void SwitchSuit()
    {
        base.SwitchSuit();
        ShineThroughWalls();
        SyncSuitEffect(true);
    }

    /// <summary>His player never loses him behind roofs and trees.</summary>
    void ShineThroughWalls()
    {
        foreach (var part in Body?.AllBelow<ModelRenderer>() ?? []) MaterialUtility.SwitchXrayShader(part.Material, true);
    }

    /// <summary>His shadow has his shape.</summary>
    public override void RequestShadow() => Root?.Owner.GetOrAdd<ActorShadowCaster>().Cast(Body);
    public override void ReleaseShadow() => Root?.Owner.Get<ActorShadowCaster>()?.Cast(null);

    /// <summary>The shine of a whole set, if he wants to show it.</summary>
    public override void SyncSuitEffect(bool onOrOff)
    {
        RlsSuitEffect();
        if (Data.baseData.equipShowSwitch % 10 != 0) SuitShine.Play(Body, Look.clothes, m_SuitEffectList);
    }

    void RlsSuitEffect() => SuitShine.End(m_SuitEffectList);

    public override void RequestName()
    {
        ReleaseName();
        var data = Data.baseData;
        (ActorInfo.PlayerName, ActorInfo.familyName) = (data.PlayerName, data.FamilyId != 0 ? data.FamilyName : "");
        if (!ShowOrHide || HangName(NameKind) is not { } name) return;
        name.SetPlayerInfo(new()
        {
            name = data.PlayerName, alliance = ActorInfo.familyName, title = Title, realm = (uint)data.realmLevel,
        });
        SetFairyLeagueHeadUp(data.MapID == GuildWar);
    }

    /// <summary>The one that he wears; in the dark nobody shows his.</summary>
    static uint Title => Data.baseData.MapID != DarkBattlefield && ModelCenter.Instance.GetModel<TitleModel>().GetTitleEquip() is { } worn ? (uint)worn.id : 0;

    public override void SwitchRedName(bool on) { if (Data.baseData.MapID != GuildWar) base.SwitchRedName(on); }

    /// <summary>Some places are so dark that he carries a light.</summary>
    public void RequestLight()
    {
        ReleaseLight();
        if (Data.baseData.MapID != DarkBattlefield || MP_Name is not { } above) return;
        m_Light = new TreeObject("Zhujiao_Pointlight", above);
        m_Light.Add<SceneLight>(light => (light.Colour, light.Reach, light.Power) = (Tint.FromBytes(255, 226, 178), 9, 1.2f));
    }

    public void ReleaseLight()
    {
        m_Light.Live()?.Destroy();
        m_Light = null;
    }

    /// <summary>Points to where the mission wants him.</summary>
    public void ShowArrow(bool showOrHide)
    {
        if (!showOrHide)
        {
            m_ArrowEffect.Live()?.Owner.Get<FaceTargetXZ>()?.Destroy();
            SFXPlayUtility.Instance.Release(m_ArrowEffect);
            m_ArrowEffect = null;
            return;
        }
        if (m_ArrowEffect.Live() is not null) return;
        m_ArrowEffect = SFXPlayUtility.Instance.PlayBattleEffect(Arrow, this, 1);
        if (Data.baseData.MapID == Hunt) m_ArrowEffect?.Owner.GetOrAdd<FaceTargetXZ>().targetPos = huntGoal;
    }
}
