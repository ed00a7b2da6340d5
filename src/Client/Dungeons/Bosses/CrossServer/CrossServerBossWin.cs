namespace Vexal.UI;

/// <summary>
/// The cross-server boss window: chests, elite monsters and bosses, how many the hero can still take today, and the button that leads there.
/// </summary>
public class CrossServerBossWin : BossListWin
{
    UIRect m_ContainerBoxCollectWeary, m_ContainerBossKillWeary;
    Label? m_BoxCollectWearyValue, m_BossKillWearyValue;
    PressButton m_AddTimes;
    CrossServerBossBoxBehaviour m_BoxBehaviour;
    CrossServerBossEliteMonsterBehaviour m_EliteMonsterBehaviour;

    static CrossServerBossModel Model => CrossServerBossModel.Instance;
    protected override BossListModel ListModel => Model;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_AddTimes.AddListener(AddTimes);
        ListenWhileOpen(Model, nameof(CrossServerBossModel.bossWearyValueChangeEvent), DisplayTimes);
        ListenWhileOpen(Model, nameof(CrossServerBossModel.bigBoxCollectCountChangeEvent), DisplayTimes);
    }

    protected override void OnActived()
    {
        base.OnActived();
        ShowBosses(Model.GetNpcIds(), Model.GetRecommendNpc());
        DisplayTimes();
        Model.RequestBoxAndEliteSurplusInfo();
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        DisplayMonsterGroup(0);
    }

    static int GetMonsterType(int npc) => CrossServerBossConfig.Get(npc)?.MonsterType ?? 0;
    static bool IsBox(int npc) => GetMonsterType(npc) is CrossServerBossModel.BigBox or CrossServerBossModel.SmallBox;
    protected override bool IsBoss(int npc) => GetMonsterType(npc) == CrossServerBossModel.Boss;

    protected override void DisplayMonsterGroup(int npc)
    {
        bool box = IsBox(npc), elite = GetMonsterType(npc) == CrossServerBossModel.Elite;
        // Both detail panels use the same model stage, so the old one must release it first.
        if (!box) m_BoxBehaviour.IfAlive()?.Dispose();
        if (!elite) m_EliteMonsterBehaviour.IfAlive()?.Dispose();
        if (box) m_BoxBehaviour.IfAlive()?.Display(npc);
        if (elite) m_EliteMonsterBehaviour.IfAlive()?.Display(npc);
        DisplayTimes();
    }

    void DisplayTimes()
    {
        bool box = IsBox(Model.selectedBoss);
        m_ContainerBoxCollectWeary.SetActive(box);
        m_ContainerBossKillWeary.SetActive(!box);
        int found = Model.bigBoxCollectCount, limit = GeneralDefine.dogzBoxLimit;
        m_BoxCollectWearyValue.Write($"{found} / {limit}", GetCountColour(found < limit));
        m_BossKillWearyValue.Write($"{Model.KillsLeft} / {CrossServerBossModel.KillLimit}", GetCountColour(Model.KillsLeft > 0));
        m_AddTimes.ShowPriceOfOne(Model.buyCnt < Model.AddBossTimesCosts.Count ? Model.AddBossTimesCosts[Model.buyCnt] : null,
            Model.KillsLeft < CrossServerBossModel.KillLimit);
    }

    static Tint GetCountColour(bool hasMore) => UIHelper.GetUIColor(hasMore ? TextColType.DarkGreen : TextColType.Red, true);

    /// <summary>
    /// Additional kills are sold only after the hero has used one of today's free kills. Otherwise this shows a tip and returns true.
    /// </summary>
    internal static bool IsBuyingTooEarly()
    {
        if (Model.KillsLeft < CrossServerBossModel.KillLimit) return false;
        ServerTipDetails.DisplayNormalTip(Language.Get("CrossBoss_Early"));
        return true;
    }

    static void AddTimes()
    {
        if (IsBuyingTooEarly()) return;
        if (Model.buyCnt < Model.AddBossTimesCosts.Count) WindowCenter.Instance.Open<CrossBuyTimesWin>();
        else ServerTipDetails.DisplayNormalTip(Language.Get("FairyLand_Func15"));
    }

    protected override (int Map, int Line) GetDungeon(int npc) => (CrossServerBossModel.DATA_MAPID, 0);

    protected override void GotoKillBoss(int npc)
    {
        if (Hero.MapID == CrossServerBossModel.DATA_MAPID) WalkToBoss(npc);
        else if (Model.CanEnter(out int error)) Model.RequestEnter();
        else Model.ProcessEnterError(error);
    }

    /// <summary>The hero is already on the cross-server map, so he walks to the boss.</summary>
    void WalkToBoss(int npc)
    {
        if (IsLocked(npc)) return;
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.Close<CrossServerWin>();
        WindowCenter.Instance.Open<MainInterfaceWin>();
        if (IsBoss(npc)) MapTransferUtility.Instance.MoveToNPC(npc, 0, false);
    }
}
