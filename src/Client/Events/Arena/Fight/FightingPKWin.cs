namespace Vexal.UI;

/// <summary>Display during a duel: health, shield, buffs, rounds won, and the remaining time.</summary>
public class FightingPKWin : Window
{
    const float ItemHeight = 50, MaxHeight = 200, UpperAndLower = 20;
    const int FirstRound = 1;

    RoleInformation m_RoleInformation1, m_RoleInformation2;
    PressButton m_AutoBtn, m_Leave;
    TreeObject m_AutoImg;
    Label m_ScoreText1, m_ScoreText2, m_CountdownText;
    ScrollerController m_ScrollerController1, m_ScrollerController2;
    UIRect Viewport1, Viewport2;
    DateTime dungeonEndTime;
    int positionType = 1;

    static PlayerDatas Hero => PlayerDatas.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static CrossServerOneVsOne Match => CrossServerLogin.Instance.oneVsOnePlayerData;

    bool IsLeft => positionType == 1;
    RoleInformation OwnPanel => IsLeft ? m_RoleInformation1 : m_RoleInformation2;
    RoleInformation OtherPanel => IsLeft ? m_RoleInformation2 : m_RoleInformation1;

    protected override void AddListeners()
    {
        m_AutoBtn.AddListener(ToggleAutoFight);
        m_Leave.AddListener(static () => MapRules.AskToLeave(MapRules.Current.LeaveQuestion, MapRules.Current.Leave));
        m_RoleInformation1.BuffButton.AddListener(() => Viewport1.Owner.Active = !Viewport1.Owner.Active);
        m_RoleInformation2.BuffButton.AddListener(() => Viewport2.Owner.Active = !Viewport2.Owner.Active);
        m_ScrollerController1.OnRefreshCell += static (_, cell) => ((DuelBuffCell)cell).Show();
        m_ScrollerController2.OnRefreshCell += static (_, cell) => ((DuelBuffCell)cell).Show();
        ListenWhileOpen(Hero, nameof(PlayerDatas.playerDataRefreshEvent), (PlayerDataType type) =>
        {
            if (type is PlayerDataType.LV or PlayerDataType.MaxHP or PlayerDataType.HP or PlayerDataType.ExAttr4 or PlayerDataType.MaxProDef)
                ShowOwn();
        });
        ListenWhileOpen(typeof(GA_Player), nameof(GA_Player.s_OnRefreshLife),
            (uint playerId, ulong health, ulong maxHealth) => OtherPanel.SetHeroHP(maxHealth, health));
        ListenWhileOpen(OpponentInformation.Instance, nameof(OpponentInformation.ShieldUpdate), (uint playerId, uint shield) =>
        {
            if (playerId == (uint)Match.opponentPlayerId) OtherPanel.SetShieldNumber(Match.MaxProDef, (int)shield);
        });
        ListenWhileOpen(Dungeons, nameof(DungeonModel.dungeonCoolDownEvent),
            (DungeonCoolDownType type) => { if (type == DungeonCoolDownType.FightStart) ReadTime(); });
        ListenWhileOpen(Dungeons, nameof(DungeonModel.updateMissionEvent), SetScoreText);
        ListenWhileOpen(typeof(BuffModel), nameof(BuffModel.Even_ObjAddBuf), ShowBuffs);
        ListenWhileOpen(typeof(BuffModel), nameof(BuffModel.Even_ObjDelBuff), ShowBuffs);
        ListenWhileOpen(typeof(BuffModel), nameof(BuffModel.BuffUpdateEvent), (int playerId) => { if (playerId == OtherId) ShowBuffs(); });
    }

    /// <summary>
    /// Object id whose buffs belong to the opponent. For a simulated opponent it is the id of the server's object that represents him.
    /// </summary>
    static int OtherId => Match.isClient && GAMgr.Instance.GetTypeList(E_ActorClassType.PVPClientPlayer) is [var opponent, ..]
        && PersonalEnemy.GetPersionEnemySID(opponent.ServerInstID) is > 0 and var serverId ? (int)serverId : Match.opponentPlayerId;

    protected override void OnPreOpen()
    {
        positionType = Match.myBornPoint;
        CrossServerOneVsOneRewardModel.PkDanLvNow = CrossServerOneVsOnePlayerInfo.Instance.DanLV;
        (Viewport1.Owner.Active, Viewport2.Owner.Active) = (false, false);
        ReadTime();
        SetScoreText();
        ShowOwn();
        OwnPanel.SetHeroHead(Match.myJob);
        OtherPanel.SetHeroHead(Match.opponentJob);
        OtherPanel.SetHeroLvAndName(Match.opponentLevel, Match.opponentName);
        OtherPanel.SetHeroHP((ulong)Match.opponentMaxHp, (ulong)Match.opponentMaxHp);
        OtherPanel.SetShieldNumber(Match.MaxProDef, 0);
        ShowBuffs();
    }

    void ShowOwn()
    {
        var (own, fight) = (Hero.baseData, Hero.extersion);
        OwnPanel.SetHeroLvAndName(own.LV, Match.myName);
        OwnPanel.SetHeroHP((ulong)fight.MaxHP, own.HP);
        OwnPanel.SetShieldNumber(fight.MaxProDef, (int)own.shield);
    }

    void ReadTime() => dungeonEndTime = Dungeons.GetCoolDownEndTime(DungeonCoolDownType.FightStart);

    void SetScoreText()
    {
        int[] winners = Dungeons.mission.roundWinerIDList ?? [];
        int own = winners.Count(static id => id == (int)Hero.PlayerId), other = winners.Length - own;
        (m_ScoreText1.Text, m_ScoreText2.Text) = IsLeft ? ($"{own}", $"{other}") : ($"{other}", $"{own}");
    }

    protected override void LateUpdate()
    {
        m_AutoImg.Active = Hero.hero?.aiHandler.IsAuto() != true;
        if (WindowCenter.Instance.IsOpen<CrossServerSettlementWin>()) return;
        var left = dungeonEndTime - TimeUtility.ServerNow;
        m_CountdownText.Text = left > TimeSpan.Zero ? TimeUtility.SecondsToMS((int)Math.Ceiling(left.TotalSeconds))
            : TimeUtility.SecondsToMS(Dungeons.mission.roundNum == FirstRound ? DuelRules.MaxRoundSeconds : 0);
    }

    static void ToggleAutoFight()
    {
        if (Hero.hero is not { ActorInfo.serverDie: false } hero) return;
        if (hero.aiHandler.IsAuto()) hero.Behaviour.StopHandupAI(true); else hero.Behaviour.StartHandupAI();
    }

    void ShowBuffs()
    {
        var (own, other) = (BuffModel.Instance._BuffDic.Keys.ToList(), new List<int>());
        StatusMgr.Instance.GetBuffIds((uint)OtherId, other);
        Show(m_RoleInformation1, m_ScrollerController1, Viewport1, IsLeft ? own : other);
        Show(m_RoleInformation2, m_ScrollerController2, Viewport2, IsLeft ? other : own);
    }

    static void Show(RoleInformation side, ScrollerController list, UIRect viewport, List<int> buffs)
    {
        side.BuffButton.SetActive(buffs.Count > 0);
        side.BuffNumber.Text = Language.Get("Duel_Buffs", buffs.Count);
        if (buffs.Count == 0) { viewport.Owner.Active = false; return; }
        float height = ItemHeight * buffs.Count;
        list.vertical = height > MaxHeight;
        viewport.Height = MathF.Min(height, MaxHeight) + UpperAndLower;
        list.Refresh();
        foreach (int buff in buffs) list.AddCell(ScrollerDataType.Header, buff);
        list.Restart();
    }
}

/// <summary>One buff in the list of a duellist's buffs.</summary>
public class DuelBuffCell : CellView
{
    Picture m_Icon;
    Label m_Name, m_Words;

    internal void Show()
    {
        if (SkillConfig.Get(index) is not { } skill) return;
        m_Icon.SetSprite(skill.IconName);
        (m_Name.Text, m_Words.Text) = (skill.SkillName, skill.BuffDescription);
    }
}

/// <summary>Name, head, health and shield of one duellist.</summary>
public class RoleInformation : Component
{
    Picture m_Head;
    Label m_LVText, m_NameInformationText, m_HpNumber, m_BuffNumber;
    SlideBar m_HPSlider, m_Shield;
    PressButton m_BuffButton;

    public PressButton BuffButton => m_BuffButton;
    public Label BuffNumber => m_BuffNumber;

    public void SetHeroHead(int jobID) => m_Head.SetSprite(GeneralDefine.GetJobHeadPortrait(jobID, 0));
    public void SetHeroLvAndName(int Lv, string Name) => (m_LVText.Text, m_NameInformationText.Text) = (Language.Get("Z1024", Lv), UIHelper.FormatPlayerText(Name));

    public void SetHeroHP(ulong MaxHp, ulong NowHp)
    {
        m_HpNumber.Text = $"{NowHp} / {MaxHp}";
        m_HPSlider.Value = MaxHp < 1 ? 1 : Share(NowHp, MaxHp);
    }

    public void SetShieldNumber(int Max, int Now) => m_Shield.Value = Max == 0 ? 0 : Share((ulong)Math.Max(0, Now), (ulong)Max);
    static float Share(ulong now, ulong maximum) => (float)Math.Round((double)now / maximum, 2, MidpointRounding.AwayFromZero);
}

/// <summary>The panel of the player on the right side. Its layout is a mirror image of <see cref="RoleInformation"/>.</summary>
public class RoleInformationRight : RoleInformation;
