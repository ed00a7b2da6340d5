namespace Vexal.UI;

// Names of respawn stones. A stone stands where a boss was killed. It shows when the boss returns, and the player can travel to the boss from
// there.
public partial class HeadUpName
{
    TimerToChsBehaviour? m_TimeBehaviour;
    Label? m_RebornTime, m_NpcAppearTxt, m_FuncTxt;
    RebornRightNowBossInfoQuery? m_BossInfoQuery;
    int npcId;

    static FindPreciousModel Bosses => FindPreciousModel.Instance;

    /// <param name="npcId">NPC id of the boss.</param>
    public void SetNpcReborn(int npcId)
    {
        NPCInteractProcessor.s_NpcInteractEvent -= OnClickNpcReborn;
        NPCInteractProcessor.s_NpcInteractEvent += OnClickNpcReborn;
        Bosses.bossInfoUpdateEvent -= UpdateNpcRebornTime;
        Bosses.bossInfoUpdateEvent += UpdateNpcRebornTime;
        this.npcId = npcId;
        SetNPCName(npcId);
        UpdateNpcRebornTime(npcId);
        if (m_FuncTxt.IfAlive() is { } label) label.Text = Language.Get("BossReborn_Transfer");
        Show(m_FuncTxt, CanTravelToBoss);
    }

    /// <summary>
    /// False on the boss's own line, because the hero is already there, and on the floors of BossHome, which have their own bosses.
    /// </summary>
    static bool CanTravelToBoss =>
        !CrossServerUtility.IsCrossServer() && PlayerDatas.Instance.baseData is { FBID: not 0, MapID: not MapIds.BossHome };

    void UpdateNpcRebornTime(int id)
    {
        if (id != npcId) return;
        if (m_BossInfoQuery.IfAlive() is { } query) query.bossId = id;
        bool isKnown = Bosses.TryGetBossInfo(id, out var info);
        Show(m_RebornTime, isKnown);
        Show(m_NpcAppearTxt, !isKnown);
        if (!isKnown || m_TimeBehaviour.IfAlive() is not { } timer) return;
        timer.addtionInfo = Language.Get("BossReborn_RefreshTime");
        timer.Begin((int)(info!.refreshTime - TimeUtility.ServerNow).TotalSeconds, () => Show(m_NpcAppearTxt, true));
        Show(m_NpcAppearTxt, !m_RebornTime!.Owner.Active);
        needsArranging = true;
    }

    void OnClickNpcReborn(E_NpcType type, int stone, uint serverId)
    {
        if (type != E_NpcType.Func || !CanTravelToBoss || BossFakeLineUtility.Instance.showFakeLine) return;
        if (BossInfoConfig.GetValues().Find(row => row.StoneNPCID == stone && row.NPCID == npcId) is not { } boss) return;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Supplement1001"), ok => { if (ok) MapTransferUtility.Instance.MoveToNPC(boss.NPCID, 0, false); });
    }
}
