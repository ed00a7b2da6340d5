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

    protected override void OnPreOpen()
    {
        dungeonStep = -1;
        ShowDungeonName();
        DrawMissions();
    }

    protected override void OnAfterOpen() => Model.updateMissionEvent += DrawMissions;
    protected override void OnPreClose() => Model.updateMissionEvent -= DrawMissions;

    void ShowDungeonName()
    {
        var mission = Model.mission;
        if (DungeonAim.GetHint(MapId, mission.lineID) is null) return;
        m_ContainerMainLineTask.Active = true;
        int map = Model.GetDataMapIdByMapId(MapId);
        m_MainLineTask.Text = mission.missionID >= 1 ? TASKINFOConfig.Get(PyTaskConfig.Get(mission.missionID)?.name ?? "")?.show_writing ?? ""
            : DungeonConfig.Get(Model.GetDungeonId(map, mission.lineID))?.FBName ?? "";
    }

    protected virtual void DrawMissions()
    {
        int step = Model.mission.step;
        var hint = DungeonAim.GetHint(MapId, Model.mission.lineID);
        var aims = hint is null ? [] : DungeonAim.GetAims(hint, lastStays: true).ToArray();
        bool fresh = step != dungeonStep;
        if (fresh) m_Hint.Text = DungeonAim.GetForStage(hint?.Info, DungeonAim.Stage, lastStays: true) ?? "";
        for (int i = 0; i < m_Missions.Count; i++)
        {
            var bar = m_Missions[i];
            bar.SetActive(i < aims.Length);
            if (i >= aims.Length) continue;
            if (fresh) bar.title.Text = aims[i].Text;
            if (fresh && aims[i].HasUnknownNpc) DebugEx.LogErrorFormat("不存在该Npc {0}", aims[i].Npc);
            string count = UIHelper.ReplaceLargeNum(aims[i].Count);
            bar.progress.Text = aims[i].Value != 0 ? $"{count}/{aims[i].Value}" : count + aims[i].FullExpNote;
            if (bar.share.OrNullIfDestroyed() is { } share) share.Value = aims[i].Progress;
        }
        dungeonStep = step;
    }
}
