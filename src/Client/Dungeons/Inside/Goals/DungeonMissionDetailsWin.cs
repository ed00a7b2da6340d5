namespace Vexal.UI;

/// <summary>One goal with its progress bar.</summary>
public class MissionBar : Component
{
    public Label title, progress;
    public SlideBar? share;
}

/// <summary>Replaces the quest list in a dungeon: the dungeon's name, what to do in this stage, and the stage's goals.</summary>
public class DungeonMissionDetailsWin : Window
{
    List<MissionBar> m_Missions = [];
    TreeObject m_ContainerHint, m_ContainerMainLineTask;
    RichText m_Hint;
    Label m_MainLineTask;
    /// <summary>The stage whose texts are shown.</summary>
    int dungeonStep;

    static DungeonModel Model => DungeonModel.Instance;
    static int MapId => PlayerDatas.Instance.baseData.MapID;

    protected override void AddListeners() => ListenWhileOpen(Model, nameof(DungeonModel.updateMissionEvent), DrawMissions);

    protected override void OnPreOpen()
    {
        dungeonStep = -1;
        ShowDungeonName();
        DrawMissions();
    }

    void ShowDungeonName()
    {
        var mission = Model.mission;
        if (DungeonGoal.GetHint(MapId, mission.lineID) is null) return;
        m_ContainerMainLineTask.Active = true;
        int map = Model.GetDataMapIdByMapId(MapId);
        m_MainLineTask.Text = mission.missionID >= 1 ? TASKINFOConfig.Get(PyTaskConfig.Get(mission.missionID)?.name ?? "")?.show_writing ?? ""
            : DungeonConfig.Get(Model.GetDungeonId(map, mission.lineID))?.FBName ?? "";
    }

    protected virtual void DrawMissions()
    {
        int step = Model.mission.step;
        var hint = DungeonGoal.GetHint(MapId, Model.mission.lineID);
        var goals = hint is null ? [] : DungeonGoal.GetGoals(hint, lastStays: true).ToArray();
        bool isNewStage = step != dungeonStep;
        if (isNewStage) m_Hint.Text = DungeonGoal.GetForStage(hint?.Info, DungeonGoal.Stage, lastStays: true) ?? "";
        for (int i = 0; i < m_Missions.Count; i++)
        {
            var bar = m_Missions[i];
            bar.SetActive(i < goals.Length);
            if (i >= goals.Length) continue;
            if (isNewStage) bar.title.Text = goals[i].Text;
            if (isNewStage && goals[i].HasUnknownNpc) DebugEx.LogErrorFormat("不存在该Npc {0}", goals[i].Npc);
            string count = UIHelper.ReplaceLargeNum(goals[i].Count);
            bar.progress.Text = goals[i].Value != 0 ? $"{count}/{goals[i].Value}" : count + goals[i].FullExpNote;
            if (bar.share.IfAlive() is { } share) share.Value = goals[i].Progress;
        }
        dungeonStep = step;
    }
}
