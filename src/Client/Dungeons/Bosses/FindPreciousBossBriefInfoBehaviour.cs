using Vexal.UI;

/// <summary>
/// Base of the rows in all boss lists: who the boss is, whether the hero can fight it, and when it respawns. The row updates when the server
/// sends news of its boss, and when the hero gets a new level or realm.
/// </summary>
public abstract class FindPreciousBossBriefInfoBehaviour : AutoSelectScrollItem
{
    public enum InteractorableState { NormalSelected, NormalUnSelected, DieOrLockedSelected, DieOrLockedUnSelected }

    static readonly Tint deadTint = new(0.45f, 0.47f, 0.5f);

    PressButton? m_Select;
    Picture? m_Portrait, m_Attention, m_Realm;
    UIRect? m_Selected, m_RefreshAtOnce, m_UnLockCondition;
    Label? m_BossName, m_BossLevel, m_Place, m_UnLockRealm, m_UnlockLevel;
    TimerBehaviour? m_CoolDown;

    protected static FindPreciousModel Model => FindPreciousModel.Instance;

    public int bossId { get; private set; }
    public virtual int selectedBossId { get; set; }
    public virtual bool isUnLocked => Model.IsBossUnlock(bossId);
    /// <summary>True if the hero's realm is too low for the boss. If it is false and the boss is locked, his level is too low.</summary>
    protected virtual bool isRealmTooLow => !Model.IsBossUnlock(bossId);
    /// <summary>The realm that the hero needs for the boss.</summary>
    protected virtual int UnlockRealm => Model.GetBossUnLockRealm(bossId);

    /// <summary>The respawn time is over, but the server hasn't reported yet that the boss is alive.</summary>
    public virtual bool isRebornRightNow =>
        isUnLocked && Model.TryGetBossInfo(bossId, out var info) && !Model.IsBossAlive(bossId) && TimeUtility.ServerNow > info.refreshTime;

    public virtual InteractorableState interactorableState => (selectedBossId == bossId, isUnLocked && Model.IsBossAlive(bossId)) switch
    {
        (true, true) => InteractorableState.NormalSelected, (false, true) => InteractorableState.NormalUnSelected,
        (true, false) => InteractorableState.DieOrLockedSelected, _ => InteractorableState.DieOrLockedUnSelected,
    };

    protected override void OnCreated() => m_Select.AddListener(SelectBoss);
    public void SelectBoss() => selectedBossId = bossId;

    public override void Display(object _data)
    {
        base.Display(_data);
        bossId = (int)_data;
        if (m_RefreshAtOnce.IfAlive() is { } marker) marker.Owner.GetOrAdd<RebornRightNowBossInfoQuery>().bossId = bossId;
        Model.bossSubscribeChangeEvent -= OnSubscribe;
        Model.bossSubscribeChangeEvent += OnSubscribe;
        Model.bossInfoUpdateEvent -= OnBossInfoUpdate;
        Model.bossInfoUpdateEvent += OnBossInfoUpdate;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroChanged;
        OnSubscribe(bossId);
    }

    public override void Dispose()
    {
        base.Dispose();
        Model.bossSubscribeChangeEvent -= OnSubscribe;
        Model.bossInfoUpdateEvent -= OnBossInfoUpdate;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroChanged;
    }

    protected override void OnDestroyed() => Dispose();

    /// <summary>A new level or realm unlocks bosses.</summary>
    void OnHeroChanged(PlayerDataType type) { if (type is PlayerDataType.LV or PlayerDataType.RealmLevel) Display(bossId); }

    /// <summary>Updates the whole row. Called when it gets another boss.</summary>
    protected void ShowBoss(string portrait)
    {
        var boss = NPCConfig.Get(bossId);
        DrawBossBaseInfo(portrait, boss?.charName ?? "", boss?.NPCLV ?? 0, boss?.Realm ?? 0);
        UpdateBossRebornCoolDown(isUnLocked);
        UpdateBossPortrait(interactorableState);
        OnSelected(bossId);
    }

    /// <summary>The player has selected another boss.</summary>
    protected void OnSelected(int _) => UpdateBossNameLevelFont(interactorableState);

    public virtual void DrawBossBaseInfo(string icon, string name, int level, int realm)
    {
        m_Portrait.SetSprite(icon);
        m_BossName.Write(name);
        m_BossLevel.Write(Language.Get("Z1024", level));
        m_BossLevel.SetActive(isUnLocked);
        bool hasRealm = isUnLocked && RealmConfig.Get(realm) is { Lv: > 0 };
        m_Realm.SetActive(hasRealm);
        if (hasRealm) m_Realm.SetSprite(RealmConfig.Get(realm)!.Img);
        m_UnLockCondition.SetActive(isRealmTooLow);
        m_UnLockRealm.Write(Language.Get("LockOff", UnlockRealm));
        m_UnlockLevel.Write(!isRealmTooLow && !isUnLocked ? Language.Get("DemonJarBossUnlockCondition2", level) : "");
    }

    /// <summary>Shows a row that stands for all common monsters of an area.</summary>
    protected void ShowMonsterGroup(string icon, string name)
    {
        m_Portrait.SetSprite(icon);
        m_BossName.Write(name);
        m_BossLevel.Write("");
        m_UnlockLevel.Write("");
        m_UnLockCondition.SetActive(false);
        m_Realm.SetActive(false);
    }

    /// <summary>Shows the map where the boss lives.</summary>
    protected void ShowMap(int map) => m_Place.Write(MapConfig.Get(map)?.Name ?? "");

    public virtual void OnSubscribe(int bossId) { if (bossId == this.bossId) m_Attention.SetActive(Model.IsBossSubscribed(bossId)); }

    public virtual void UpdateBossPortrait(InteractorableState state)
    {
        if (m_Portrait.IfAlive() is { } portrait)
            portrait.Colour = state is InteractorableState.DieOrLockedSelected or InteractorableState.DieOrLockedUnSelected ? deadTint : Tint.White;
    }

    /// <summary>When the boss respawns; null while it is alive.</summary>
    protected virtual DateTime? RespawnTime => Model.TryGetBossInfo(bossId, out var info) && !info.IsBossAlive() ? info.refreshTime : null;

    public virtual void UpdateBossRebornCoolDown(bool isUnLocked)
    {
        double left = isUnLocked && RespawnTime is { } time ? (time - TimeUtility.ServerNow).TotalSeconds : -1;
        bool isRespawning = left >= 0;
        // The countdown and the map's name share one place.
        m_Place.SetActive(!isRespawning);
        if (isRespawning) m_CoolDown.IfAlive()?.Begin((int)Math.Ceiling(left), OnBossCoolDownCompleted);
        else m_CoolDown.IfAlive()?.Stop();
    }

    public virtual void OnBossInfoUpdate(int bossId)
    {
        if (bossId != this.bossId) return;
        UpdateBossRebornCoolDown(isUnLocked);
        UpdateBossPortrait(interactorableState);
    }

    public virtual void OnBossCoolDownCompleted()
    {
        m_Place.SetActive(true);
        UpdateBossPortrait(interactorableState);
    }

    public void UpdateBossNameLevelFont(InteractorableState state) =>
        m_Selected.SetActive(state is InteractorableState.NormalSelected or InteractorableState.DieOrLockedSelected);

    protected override void OnLateStep()
    {
        if (m_RefreshAtOnce.IfAlive() is { } marker && marker.Owner.Active != isRebornRightNow) marker.Owner.Active = !marker.Owner.Active;
    }
}
