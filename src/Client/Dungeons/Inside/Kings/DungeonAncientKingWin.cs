namespace Vexal.UI;

/// <summary>Rewards for the player with the highest score on the old battlefield.</summary>
public class DungeonAncientKingWin : OldBattlefieldPanel
{
    const float YWithoutKing = -83, YBelowKing = -127;

    UIRect m_ContainerBottom;
    List<ItemCell> m_Items = [];

    static DungeonModel Model => DungeonModel.Instance;

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        Model.updateMissionEvent += UpdatePosition;
        UpdatePosition();
        var rewards = GeneralDefine.ancientKingAwards;
        for (int i = 0; i < m_Items.Count; i++)
        {
            m_Items[i].SetActive(i < rewards.Count);
            if (i >= rewards.Count) continue;
            var (id, count, _) = rewards[i];
            m_Items[i].Init(new ItemCellModel(id, true, (ulong)count));
            m_Items[i].button.SetListener(() => ItemTipUtility.Show(id));
        }
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Model.updateMissionEvent -= UpdatePosition;
    }

    void UpdatePosition()
    {
        bool hasNoKing = string.IsNullOrEmpty(Model.mission.topName);
        m_ContainerBottom.Anchored = m_ContainerBottom.Anchored with { Y = hasNoKing ? YWithoutKing : YBelowKing };
    }
}
