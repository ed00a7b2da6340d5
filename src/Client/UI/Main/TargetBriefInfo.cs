namespace Vexal.UI;

/// <summary>Shows the health of the boss or player that the hero has selected, at the top of the screen.</summary>
public static class TargetBriefInfo
{
    /// <summary>The selected boss.</summary>
    public record struct MonsterInfo(uint instanceId, int npcId, ulong hp, ulong maxHp, int level);


    public static MonsterInfo bossInfo { get; set; }
    /// <summary>Id of the selected player whose health is shown; 0 for none.</summary>
    internal static uint player { get; private set; }

    /// <summary>Called once at the start of the game.</summary>
    public static void Init()
    {
        GA_NpcFightBoss.s_OnSelect += OnBossSelected;
        GA_NpcFightBoss.s_HpRefresh += OnRefreshBossLifeBar;
        GA_NpcClientFightBoss.s_OnSelect += OnBossSelected;
        GA_NpcClientFightBoss.s_HpRefresh += OnRefreshBossLifeBar;
        GA_Player.s_OnSelected += OnPlayerSelected;
        GA_Player.s_OnRefreshLife += OnPlayerHealthChanged;
        GlobalTimeEvent.Instance.secondEvent += ClearLostTarget;
    }

    static bool IsInDemonJar => PlayerDatas.Instance.baseData.MapID == MapIds.SoloDemonJar;
    static TargetBriefInfoWin? Panel => WindowCenter.Instance.TryGetWindow<TargetBriefInfoWin>(out var window) && window.IsShown ? window : null;

    /// <summary>Takes the actor's own level first, because some bosses have the level of the hero who fights them.</summary>
    static int GetLevel(uint instance, int npc) =>
        GAMgr.Instance.GetBySID(instance)?.ActorInfo.LV is > 0 and var level ? level : NPCConfig.Get(npc)?.NPCLV ?? 0;

    static void OnBossSelected(uint instance, int npc, bool isSelected)
    {
        // Boss fights in the hazy region show the health in their own window.
        if (HazyDemonKingModel.IsInDungeon) return;
        if (!isSelected) { if (instance == bossInfo.instanceId) Clear(); return; }
        if (GAMgr.Instance.GetBySID(instance) is not { } actor) return;
        var info = actor.ActorInfo;
        (player, bossInfo) = (0, new(instance, npc, info.RealHp, info.RealMaxHp, GetLevel(instance, npc)));
        ShowBoss();
    }

    static void ShowBoss()
    {
        if (IsInDemonJar) OpenIfClosed("DemonJarBossLifeBarWin");
        else if (Panel is { } panel) panel.Show();
        else WindowCenter.Instance.Open<TargetBriefInfoWin>();
    }

    public static void OnRefreshBossLifeBar(uint instance, int npc, ulong hp, ulong maxHp)
    {
        if (IsInDemonJar) { bossInfo = new(instance, npc, hp, maxHp, GetLevel(instance, npc)); ShowBoss(); return; }
        if (instance != bossInfo.instanceId || instance == 0) return;
        bossInfo = bossInfo with { hp = hp, maxHp = maxHp };
        Panel?.Boss.Show(hp, maxHp);
    }

    static void OnPlayerSelected(uint instance, bool isSelected)
    {
        if (!isSelected) { if (instance == player) Clear(); return; }
        // Duels show the health of both players anyway.
        if (CrossServerUtility.IsCrossServerOneVsOne()) return;
        if (IsInDemonJar) WindowCenter.Instance.Close("DemonJarBossLifeBarWin");
        (player, bossInfo) = (instance, default);
        if (Panel is { } panel) panel.Show(); else WindowCenter.Instance.Open<TargetBriefInfoWin>();
    }

    static void OnPlayerHealthChanged(uint instance, ulong hp, ulong maxHp) { if (instance == player && player != 0) Panel?.Player.Show(hp, maxHp); }

    static void ClearLostTarget()
    {
        uint shown = player != 0 ? player : IsInDemonJar ? 0 : bossInfo.instanceId;
        if (shown != 0 && GAMgr.Instance.GetBySID(shown) is null or { ActorInfo.serverDie: true }) Clear();
    }

    static void Clear()
    {
        (player, bossInfo) = (0, default);
        // Updated directly and not through a close command, which would also close the window for a target that is selected in the same frame.
        if (!IsInDemonJar) Panel?.Show();
    }

    static void OpenIfClosed(string window) { if (!WindowCenter.Instance.IsOpen(window)) WindowCenter.Instance.Open(window); }
}

/// <summary>The window with the health bar. It closes itself when no target is selected.</summary>
public partial class TargetBriefInfoWin : Window
{
    BossLifeBar m_Boss;
    PlayerLifeBar m_Player;
    ElderGodAngerBehaviour m_Anger;

    internal BossLifeBar Boss => m_Boss;
    internal PlayerLifeBar Player => m_Player;

    protected override void OnActived() => Show();

    internal void Show()
    {
        var (boss, player) = (TargetBriefInfo.bossInfo, TargetBriefInfo.player == 0 ? null : GAMgr.Instance.GetBySID(TargetBriefInfo.player));
        if (boss.instanceId == 0 && player is null) { CloseImmediately(); return; }
        (m_Boss.Owner.Active, m_Player.Owner.Active) = (player is null, player is not null);
        m_Anger.Display(player is null ? boss.npcId : 0);
        if (player is null) m_Boss.SetBaseInfo(boss.npcId, boss.hp, boss.maxHp, boss.level);
        else if (player.ActorInfo is var info)
        {
            m_Player.SetBaseInfo((int)TargetBriefInfo.player, (player as GActorPlayerBase)?.JobSetup?.Job
                ?? 1, 0, info.PlayerName, info.LV, info.RealHp, info.RealMaxHp);
            m_Player.Show(info.RealHp, info.RealMaxHp);
        }
    }
}
