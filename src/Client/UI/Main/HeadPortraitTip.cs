namespace Vexal.UI;

/// <summary>The hero's status: portrait, name, level, health, power, buffs, and the mark of the attack mode.</summary>
public partial class HeadPortraitTip : Component, IMainInterfacePart
{
    const int MaxVisibleBuffs = 4;

    PressButton m_Head, m_VIPBtn, m_OnPromoteBtn, m_BuffBtn;
    Label m_Name, m_Level, m_HealthText, m_Power, m_Vip;
    SmoothSlider m_Health;
    /// <summary>Fills once for every level gained.</summary>
    IntensifySmoothSlider m_Experience;
    ImageEx m_Realm;
    ImageEx[] m_Buffs = [];
    TreeObject m_EmperorMark;
    /// <summary>
    /// The hero's level when last shown. It is kept while a dialogue hides this part, because the hero may gain a level by handing in a quest.
    /// </summary>
    int lastLevel;
    /// <summary>Id of the hero to whom <see cref="lastLevel"/> belongs.</summary>
    uint lastPlayerId;
    /// <summary>True if the hero has gained a level and the level-up window hasn't been shown yet.</summary>
    bool hasLevelUpToShow;
    /// <summary>Seconds for which the mark of the emperor buff is shown.</summary>
    const float EmperorMarkSeconds = 30;
    float emperorMarkEndTime;

    static PlayerDatas Hero => PlayerDatas.Instance;

    protected override void OnCreated()
    {
        m_Head.AddListener(static () => RoleModel.Instance.OpenRolePanel());
        m_VIPBtn.AddListener(static () => VipModel.OpenVipPayUI(VipModel.VipWinType.Vip));
        m_OnPromoteBtn.AddListener(static () => MainScreenButton.OpenWindow("PromoteDetailsWin"));
        m_BuffBtn.AddListener(static () => MainScreenButton.OpenWindow("BuffInfoWin"));
    }

    void IMainInterfacePart.Init()
    {
        Hero.playerDataRefreshEvent += Refresh;
        Hero.playerDataUpdateEvent += Show;
        BuffModel.Even_ObjAddBuf += ShowBuffs;
        BuffModel.Even_ObjDelBuff += ShowBuffs;
        PlayerMainDate.EmperorBuffEvent += ShowEmperor;
        bool isNew = lastPlayerId != Hero.PlayerId;
        Show();
        ShowBuffs();
        m_Health.ResetValue(HealthShare);
        // Experience gained while a dialogue hid this part isn't skipped: the bar fills up visibly now.
        if (!isNew) return;
        m_Experience.ResetStage();
        m_Experience.ResetValue(ExperienceShare);
    }

    void IMainInterfacePart.UnInit()
    {
        Hero.playerDataRefreshEvent -= Refresh;
        Hero.playerDataUpdateEvent -= Show;
        BuffModel.Even_ObjAddBuf -= ShowBuffs;
        BuffModel.Even_ObjDelBuff -= ShowBuffs;
        PlayerMainDate.EmperorBuffEvent -= ShowEmperor;
    }

    void Refresh(PlayerDataType type) => Show();

    void Show()
    {
        var hero = Hero.baseData;
        if (lastPlayerId != Hero.PlayerId) hasLevelUpToShow = false;
        else if (hero.LV > lastLevel && lastLevel > 0)
        {
            if (!hasLevelUpToShow) UpgradeWin.LevelBefore = lastLevel;
            hasLevelUpToShow = true;
            TaskModel.Instance.taskWait.Push(TaskModel.TaskWaitType.LevelUp);
        }
        (lastPlayerId, lastLevel) = (Hero.PlayerId, hero.LV);
        m_Head.Owner.Get<ImageEx>()!.SetSprite(GeneralDefine.GetJobHeadPortrait(hero.Job, 0));
        (m_Name.Text, m_Level.Text) = (UIHelper.FormatPlayerText(hero.PlayerName), Language.Get("Z1024", hero.LV));
        m_HealthText.Text = $"{hero.HP} / {Math.Max((int)hero.HP, Hero.extersion.MaxHP)}";
        (m_Power.Text, m_Vip.Text) = ($"{hero.FightPoint}", Language.Get("MainInterface_Vip", hero.VIPLv));
        (m_Health.value, m_Experience.stage, m_Experience.value) = (HealthShare, hero.LV, ExperienceShare);
        var realm = hero.realmLevel > 0 ? RealmConfig.Get(hero.realmLevel) : null;
        m_Realm.Owner.Active = realm is not null;
        if (realm is not null) m_Realm.SetSprite(realm.Img);
    }

    /// <summary>
    /// Opens the level-up window when its place is free, but not during the entrance of a boss. While a map is loading, it would be closed at once.
    /// If the result of a dungeon hides it, it opens again after the return.
    /// </summary>
    protected override void OnLateStep()
    {
        if (m_EmperorMark.Active && Clocks.Real > emperorMarkEndTime) m_EmperorMark.Active = false;
        var windows = WindowCenter.Instance;
        hasLevelUpToShow |= DungeonEndWin.IsResultVisible && windows.IsOpen<UpgradeWin>();
        if (!hasLevelUpToShow || !windows.IsOpen<MainInterfaceWin>() || BossShowModel.BossShowing || StageLoad.Instance.isLoading
            || UpgradeWin.IsPlaceTaken) return;
        hasLevelUpToShow = false;
        windows.Open<UpgradeWin>();
    }

    void ShowBuffs()
    {
        var buffs = BuffModel.Instance._BuffDic.Values;
        m_BuffBtn.SetActive(buffs.Count > 0);
        int shown = 0;
        foreach (var buff in buffs.TakeLast(MaxVisibleBuffs))
        {
            m_Buffs[shown].SetActive(true);
            m_Buffs[shown++].SetSprite(buff.ImagKey);
        }
        for (; shown < m_Buffs.Length; shown++) m_Buffs[shown].SetActive(false);
    }

    void ShowEmperor()
    {
        m_EmperorMark.Active = true;
        emperorMarkEndTime = Clocks.Real + EmperorMarkSeconds;
        PlayerMainDate.Instance.IsEmperor = false;
    }

    static float HealthShare => Hero.extersion.MaxHP > 0 ? Math.Clamp((float)Hero.baseData.HP / Hero.extersion.MaxHP, 0, 1) : 1;

    static float ExperienceShare => PlayerLVConfig.GetExpByPlayerLv(Hero.baseData.LV) is > 0 and var whole
        ? Math.Clamp((float)((Hero.baseData.ExpPoint * 1e8 + Hero.baseData.TotalExp) / whole), 0, 1) : 1;
}
