namespace Vexal.UI;

/// <summary>One of the two alliance bosses: opening time or health, possible rewards, and the button that leads to the fight.</summary>
public class AllianceBossBehaviour : Component
{
    const int NotOpen = 0, Fighting = 1, Over = 2;
    const int LevelTooLow = 1, OnCrossServer = 3, BossDefeated = 4, EventClosed = 5, NoGuild = 6;

    Label m_BossName, m_BossState, m_GotoLabel;
    ModelView m_RawBoss;
    CommonItemBaisc[] m_Items = [];
    PressButton m_Goto;
    int index, m_State = -1;
    float timer;

    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static AllianceBossModel Model => GetModel<AllianceBossModel>();
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>Each boss has a model stage of its own, so that both can be shown at the same time.</summary>
    UI3DModelExhibition Stage => index == 0 ? UI3DModelExhibition.Instance : UI3DModelExhibition.InstanceClone1;

    public int state
    {
        get => m_State;
        private set
        {
            if (m_State == value) return;
            m_State = value;
            DisplayState();
        }
    }

    public void Display(int index)
    {
        this.index = index;
        m_BossName.Text = NPCConfig.Get(Model.GetBossNpcId(index))?.charName ?? "";
        DisplayBossModel();
        m_Items.ShowItems(Model.TryGetItems(index, out var items) ? items! : []);
        RefreshState();
        DisplayState();
        m_Goto.SetListener(Goto);
        Model.allianceBossStateRefresh += RefreshState;
        Model.allianceBossLineRefresh += DisplayNpcHp;
        WindowCenter.Instance.windowBeforeCloseEvent += WindowBeforeCloseEvent;
    }

    public void Dispose()
    {
        Model.allianceBossStateRefresh -= RefreshState;
        Model.allianceBossLineRefresh -= DisplayNpcHp;
        WindowCenter.Instance.windowBeforeCloseEvent -= WindowBeforeCloseEvent;
        Stage.StopShow();
    }

    void DisplayBossModel() => Stage.ShowNPC(m_RawBoss, new() { npcId = Model.GetBossNpcId(index) });

    /// <summary>Tips of mounts and pets use the same stage, so the boss is shown again after such a tip closes.</summary>
    void WindowBeforeCloseEvent(Window window) { if (window is PetMountTipWin) DisplayBossModel(); }

    protected override void OnLateStep()
    {
        if ((timer += Clocks.Step) < 1) return;
        timer = 0;
        RefreshState();
    }

    static DailyQuestOpenTime? OpenTime => GetModel<DailyQuestModel>().TryGetOpenTime(DailyQuestType.AllianceBoss, out var hours) ? hours : null;

    void RefreshState()
    {
        if (OpenTime is not { } hours) return;
        if (!hours.InOpenTime()) state = NotOpen;
        else if (hours.GetNormalHourMinutes() is { } periods && index < periods.Count)
            state = !periods[index].InOpenTime() ? NotOpen : Model.isActivityOver ? Over : Fighting;
    }

    void DisplayState()
    {
        m_Goto.SetInteractable(m_GotoLabel, state is Fighting or Over);
        if (state == Fighting) DisplayNpcHp();
        else if (state == Over) m_BossState.Text = Language.Get("AllianceBoss_1");
        else if (OpenTime?.GetNormalHourMinutes() is { } periods && index < periods.Count)
            m_BossState.Text = Language.Get("ActivityTime") + UIHelper.AppendColor(TextColType.Red, periods[index].ToOpenTime());
        m_BossState.Colour = UIHelper.GetUIColor(state == Over ? TextColType.Red : TextColType.White);
    }

    void DisplayNpcHp()
    {
        if (state == Fighting) m_BossState.Text = Language.Get("RidingPetBossRemainHP", Model.TryGetBossLine(index, out var line) ? line.hp : 100);
    }

    void Goto()
    {
        if (GetEnterError() is var error && error != 0) SysNotifyMgr.Instance.ShowTip(GetErrorTip(error));
        else GetModel<DungeonModel>().SingleChallenge(AllianceBossModel.DATAMAPID, index);
    }

    int GetEnterError()
    {
        if (Hero.FamilyId == 0) return NoGuild;
        var row = DungeonConfig.Get(GetModel<DungeonModel>().GetDungeonId(AllianceBossModel.DATAMAPID, index));
        if (row is not null && Hero.LV < row.LVLimitMin) return LevelTooLow;
        if (CrossServerUtility.IsCrossServerBoss()) return OnCrossServer;
        if (Model.isActivityOver) return BossDefeated;
        return GetModel<DailyQuestModel>().GetQuestState(DailyQuestType.AllianceBoss) == DailyQuestModel.DailyQuestState.Normal ? 0 : EventClosed;
    }

    static string GetErrorTip(int error) => error switch
    {
        LevelTooLow => "DemonJar_Text2", OnCrossServer => "CrossMap10", BossDefeated => "AllianceBossDead", NoGuild => "DailyQuestwinUnionLimit",
        _ => "Hunt_Closed",
    };
}
