namespace Vexal.UI;

/// <summary>Up to three goals of a dungeon stage with their progress, and a text that says what to do. The window calls <see cref="Init"/>.</summary>
public class DungeonTargetBehaviour : Component
{
    Label descText;
    List<Label> m_TargetDescs = [], m_TargetNums = [];
    /// <summary>Nothing is shown while the map is 0.</summary>
    Dungeon dungeonInfo;

    static DungeonModel Model => DungeonModel.Instance;

    public void Init(int mapId, int lineId)
    {
        dungeonInfo = new(mapId, lineId);
        Draw();
    }

    protected override void OnEnabled()
    {
        Model.updateMissionEvent += Draw;
        Model.onCollectNpcInfoRefresh += Draw;
        Model.onAttackNpcInfoRefresh += Draw;
        Draw();
    }

    protected override void OnDisabled()
    {
        Model.updateMissionEvent -= Draw;
        Model.onCollectNpcInfoRefresh -= Draw;
        Model.onAttackNpcInfoRefresh -= Draw;
    }

    void Draw()
    {
        if (dungeonInfo.mapId == 0 || DungeonGoal.GetHint(dungeonInfo.mapId, dungeonInfo.lineId) is not { } hint) return;
        var goals = DungeonGoal.GetGoals(hint, lastStays: false).ToArray();
        for (int i = 0; i < m_TargetDescs.Count; i++)
        {
            m_TargetDescs[i].SetActive(i < goals.Length);
            m_TargetNums[i].SetActive(i < goals.Length);
            if (i < goals.Length) (m_TargetDescs[i].Text, m_TargetNums[i].Text) = (goals[i].Text, FormatProgress(goals[i]));
        }
        int map = Model.GetDataMapIdByMapId(dungeonInfo.mapId);
        int stage = map == MapIds.SoulsDungeon ? Math.Max(Model.mission.wheel, 1) - 1 : DungeonGoal.Stage;
        descText.Text = DungeonGoal.GetForStage(hint.Info, stage, lastStays: false) ?? "";
    }

    static string FormatProgress(DungeonGoal goal)
    {
        if (goal.Type is DungeonTargetType.NPCDialogue or DungeonTargetType.VictorySumCnt or DungeonTargetType.StageVictoryCnt) return "";
        bool isExp = goal.Type == DungeonTargetType.Exp;
        string Format(long number) => isExp ? UIHelper.ReplaceLargeNum(number) : number.ToString();
        string count = Format(goal.Count);
        if (goal.Value < 1) return count + goal.FullExpNote;
        if (goal.Type is DungeonTargetType.Collect or DungeonTargetType.AttackCount)
            count = UIHelper.AppendColor(goal.Count < goal.Value ? TextColType.Green : TextColType.LightYellow, count);
        return $"{count}/{Format(goal.Value)}";
    }
}
