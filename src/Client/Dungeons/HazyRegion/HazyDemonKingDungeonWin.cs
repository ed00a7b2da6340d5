namespace Vexal.UI;

/// <summary>Health bar of a demon king, whether he is invulnerable, and the players who are attacking the hero.</summary>
public class HazyDemonKingDungeonWin : Window
{
    const int BossType = 2;

    BossLifeBar m_BossLifeBar;
    TreeObject m_Invincible;
    AttackerRow[] m_Attackers = [];

    uint kingId;
    readonly List<uint> attackers = [];

    protected override void AddListeners()
    {
        ListenWhileOpen(typeof(GA_NpcFightBoss), nameof(GA_NpcFightBoss.s_HpRefresh), OnHealth);
        ListenWhileOpen(typeof(GA_NpcClientFightBoss), nameof(GA_NpcClientFightBoss.s_HpRefresh), OnHealth);
        ListenWhileOpen(typeof(GA_Hero), nameof(GA_Hero.OnStartBeAttacked), OnAttacked);
        ListenWhileOpen(typeof(GA_Hero), nameof(GA_Hero.OnStopBeAttacked), OnAttackStopped);
        ListenWhileOpen(DungeonModel.Instance, nameof(DungeonModel.onDungeonResultEvent), CloseClick);
    }

    protected override void OnPreOpen()
    {
        (kingId, m_Invincible.Active) = (0, false);
        m_BossLifeBar.SetActive(false);
        attackers.Clear();
        DrawAttackers();
    }

    /// <summary>Keeps this window behind the others.</summary>
    protected override void OnActived()
    {
        base.OnActived();
        At.MoveFirst();
    }

    void OnHealth(uint id, int npc, ulong health, ulong maxHealth)
    {
        if (NPCConfig.Get(npc) is not { IsBoss: BossType }) return;
        if (id != kingId) ShowBossHealth(id, npc, health, maxHealth); else m_BossLifeBar.Show(health, maxHealth);
    }

    void ShowBossHealth(uint id, int npc, ulong health, ulong maxHealth)
    {
        kingId = id;
        m_BossLifeBar.SetActive(true);
        m_BossLifeBar.SetBaseInfo(npc, health, maxHealth, GAMgr.Instance.GetBySID(id)?.ActorInfo.LV ?? 0);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!HazyDemonKingModel.IsInDungeon) { CloseImmediately(); return; }
        if (GAMgr.Instance.GetBySID(kingId) is null && FindKing() is { } found)
            ShowBossHealth(found.ServerInstID, found.NpcConfig!.NPCID, found.ActorInfo.RealHp, found.ActorInfo.RealMaxHp);
        m_Invincible.Active = kingId != 0 && StatusMgr.Instance.Get(kingId, HazyDemonKingModel.Instance.invincibleBuff) is not null;
    }

    /// <summary>Finds the demon king before anybody has damaged him.</summary>
    static GActorNpcFight? FindKing() => GAMgr.Instance.GetAll().OfType<GActorNpcFight>()
        .FirstOrDefault(static one => one is { NpcConfig.IsBoss: BossType, ActorInfo.serverDie: false });

    void OnAttacked(uint id)
    {
        if (GAMgr.Instance.GetBySID(id) is GA_Player && !attackers.Contains(id)) attackers.Add(id);
        DrawAttackers();
    }

    void OnAttackStopped(uint id)
    {
        attackers.Remove(id);
        DrawAttackers();
    }

    void DrawAttackers()
    {
        for (int i = 0; i < m_Attackers.Length; i++)
        {
            m_Attackers[i].SetActive(i < attackers.Count);
            if (i < attackers.Count) m_Attackers[i].Display(attackers[i]);
        }
    }
}

/// <summary>A player who is attacking the hero. A click selects this player as the hero's target.</summary>
public class AttackerRow : Component
{
    PressButton m_Button;
    Label m_Name;

    public void Display(uint id)
    {
        m_Name.Text = GAMgr.Instance.GetBySID(id) is GA_Player player ? player.ActorInfo.PlayerName : "";
        m_Button.SetListener(() => SelectAttacker(id));
    }

    static void SelectAttacker(uint id)
    {
        if (PlayerDatas.Instance.hero is { } hero && GAMgr.Instance.GetBySID(id) is GA_Player player) hero.SelectTarget = player;
    }
}

/// <summary>Base of the result windows of the hazy region.</summary>
public abstract class HazyResultWin : DungeonVictoryWin;

/// <summary>The demon king fight has ended. Shows to whom his drops belong.</summary>
public class HazyDemonKingVictoryWin : HazyResultWin
{
    Label m_Owner;

    protected override void Display()
    {
        base.Display();
        m_Owner.Text = string.IsNullOrEmpty(Result.ownerName) ? "" : Language.Get("Hazy_Owner", UIHelper.FormatPlayerText(Result.ownerName));
    }

    protected override void ExitDungeon() => HazyDemonKingModel.Instance.RequestExitDungeon();
}
