using Vexal.UI;

// The hero's appearance on the player's own client.
public partial class GA_Hero
{
    /// <summary>Effect id of the arrow that shows the way.</summary>
    const int ArrowEffectId = 1052;
    /// <summary>The position to which the arrow points at the guild feast.</summary>
    static readonly Vector3 guildFeastGoal = new(5.877f, 7.73f, 20.243f);

    readonly List<SFXController> m_SuitEffectList = [];
    TreeObject? m_Light;
    SFXController? m_ArrowEffect;

    private protected override EquipModel.EquipAppearance Appearance => EquipModel.Instance.GetAppearance();
    private protected override int JobNumber => PlayerDatas.Instance.baseData.Job;
    private protected override int ModelLayer => LayerUtility.Hero;
    private protected override HeadUpName.Pattern NamePattern => HeadUpName.Pattern.Hero;

    /// <summary>New clothes mean a new model, so dashes and attacks end.</summary>
    protected override void OnPutonClothes(uint clothesItemID, TreeObject? clothes)
    {
        PrepareHeroModel(clothes);
        StopRush();
        Behaviour.StopKillUntilDieAI();
        OnReikiEffectRefresh();
        UpdateStoryHat();
    }

    /// <summary>Shows the aura for strengthened equipment that the player has chosen in the settings.</summary>
    void OnReikiEffectRefresh() =>
        ReqLingGenEffect((int)(Data.baseData.equipShowSwitch / 10 % 100), (int)(Data.baseData.equipShowSwitch / 1000 % 1000));

    protected override void OnPutonWeapon(uint weaponItemID, TreeObject? weapon) => PrepareHeroModel(weapon);
    protected override void OnPutonSecondary(uint secondaryItemID, TreeObject? secondary) => PrepareHeroModel(secondary);
    protected override void OnPutonWing(uint wingItemID, TreeObject? wing) => PrepareHeroModel(wing);
    protected override void OnSwitchHorse(uint horseID, TreeObject? horse) => PrepareHeroModel(horse);

    /// <summary>Makes a part of the hero's model visible behind walls, and keeps it when the map changes.</summary>
    static void PrepareHeroModel(TreeObject? piece)
    {
        if (piece.IfAlive() is not { } model) return;
        foreach (var part in model.FindAllBelow<ModelRenderer>()) MaterialUtility.SwitchXrayShader(part.Material, true);
        GameObjectPoolManager.Instance.AddDontDestroyGoInstID(model.Id);
    }

    /// <summary>Mounts or dismounts. Without a mount in his equipment the hero stays on foot.</summary>
    public override void OnHorse(bool upOrDown)
    {
        const int mountSlot = 5;
        if (!upOrDown) SwitchHorse(0);
        else if (PackModel.Instance.GetItemByIndex(PackType.Equip, mountSlot) is { } mount) SwitchHorse(mount.itemId);
    }

    /// <summary>Shows the material and effects of a complete suit if the player has switched them on, else the normal material.</summary>
    public override void SyncSuitEffect(bool onOrOff)
    {
        RlsSuitEffect();
        if (ItemConfig.Get((int)ClothesItemID) is not { ChangeOrd: var model } || ClothedModel is not { } body) return;
        bool showSuit = Data.baseData.equipShowSwitch % 10 != 0;
        if (SwitchMaterial(model, showSuit)) PrepareHeroModel(body);
        if (showSuit) ShowModelEffects(m_SuitEffectList, body, model);
    }

    void RlsSuitEffect() => ReleaseEffects(m_SuitEffectList);

    public override void RequestName()
    {
        ReleaseName();
        var data = Data.baseData;
        (ActorInfo.PlayerName, ActorInfo.familyName) = (data.PlayerName, data.FamilyId != 0 ? data.FamilyName : "");
        if (!ShowOrHide || ShowName(NamePattern) is not { } name) return;
        name.SetPlayerInfo(new()
        {
            name = data.PlayerName, alliance = ActorInfo.familyName, title = Title, realm = (uint)data.realmLevel,
        });
        SwitchHeadNameBindNode(MovingState == E_MovingState.Ride);
        ShowFightMarks();
        SetFairyLeagueHeadUp(data.MapID == MapIds.GuildWar);
        CheckAncientHeadUp();
    }

    /// <summary>The title that the hero wears. The old battlefield shows no titles.</summary>
    static uint Title => Data.baseData.MapID != MapIds.OldBattlefield && TitleModel.Instance.GetTitleEquip() is { } title ? (uint)title.id : 0;

    public override void SwitchRedName(bool on) { if (Data.baseData.MapID != MapIds.GuildWar) base.SwitchRedName(on); }
    public override void SwitchYellowName(bool on) { if (Data.baseData.MapID != MapIds.GuildWar) base.SwitchYellowName(on); }

    /// <summary>The old battlefield is so dark that the hero carries a light.</summary>
    public void RequestLight()
    {
        ReleaseLight();
        if (Data.baseData.MapID != MapIds.OldBattlefield || MP_Name is not { } parent) return;
        m_Light = new TreeObject("Zhujiao_Pointlight", parent);
        m_Light.Add<SceneLight>(light => (light.Colour, light.Reach, light.Power) = (Tint.FromBytes(255, 226, 178), 9, 1.2f));
    }

    public void ReleaseLight()
    {
        m_Light.IfAlive()?.Destroy();
        m_Light = null;
    }

    /// <summary>Shows or hides the arrow that points to the mission's goal.</summary>
    public void ShowArrow(bool showOrHide)
    {
        if (!showOrHide)
        {
            m_ArrowEffect.IfAlive()?.Owner.Get<FaceTargetXZ>()?.Destroy();
            SFXPlayUtility.Instance.Release(m_ArrowEffect);
            m_ArrowEffect = null;
            return;
        }
        if (m_ArrowEffect.IfAlive() is not null) return;
        m_ArrowEffect = SFXPlayUtility.Instance.PlayBattleEffect(ArrowEffectId, this, 1);
        if (Data.baseData.MapID == MapIds.GuildFeast) m_ArrowEffect?.Owner.GetOrAdd<FaceTargetXZ>().targetPos = guildFeastGoal;
    }
}
