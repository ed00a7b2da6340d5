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
        if (dungeonInfo.mapId == 0 || DungeonAim.GetHint(dungeonInfo.mapId, dungeonInfo.lineId) is not { } hint) return;
        var aims = DungeonAim.GetAims(hint, lastStays: false).ToArray();
        for (int i = 0; i < m_TargetDescs.Count; i++)
        {
            m_TargetDescs[i].SetActive(i < aims.Length);
            m_TargetNums[i].SetActive(i < aims.Length);
            if (i < aims.Length) (m_TargetDescs[i].Text, m_TargetNums[i].Text) = (aims[i].Text, Progress(aims[i]));
        }
        int map = Model.GetDataMapIdByMapId(dungeonInfo.mapId);
        int stage = map == MapIds.SoulsDungeon ? Math.Max(Model.mission.wheel, 1) - 1 : DungeonAim.Stage;
        descText.Text = DungeonAim.GetForStage(hint.Info, stage, lastStays: false) ?? "";
    }

    static string Progress(DungeonAim aim)
    {
        if (aim.Type is DungeonTargetType.NPCDialogue or DungeonTargetType.VictorySumCnt or DungeonTargetType.StageVictoryCnt) return "";
        bool exp = aim.Type == DungeonTargetType.Exp;
        string Write(long number) => exp ? UIHelper.ReplaceLargeNum(number) : number.ToString();
        string count = Write(aim.Count);
        if (aim.Value < 1) return count + aim.FullExpNote;
        if (aim.Type is DungeonTargetType.Collect or DungeonTargetType.AttackCount)
            count = UIHelper.AppendColor(aim.Count < aim.Value ? TextColType.Green : TextColType.LightYellow, count);
        return $"{count}/{Write(aim.Value)}";
    }
}
