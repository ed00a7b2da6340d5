using Vexal.UI;

/// <summary>
/// Details of a row that stands for many monsters or chests: a model, how many are left, and their drops. The counts are requested again every 30
/// seconds.
/// </summary>
public abstract class MonsterGroupPanel : Component
{
    const float RequestSeconds = 30;

    ModelView? m_RawImage;
    FindPreciousItemBehaviour?[] m_Rewards = [];
    float timer;
    bool isShown;

    protected static CrossServerBossModel Model => CrossServerBossModel.Instance;

    protected abstract void ShowCounts();
    protected abstract void RequestCounts();

    public void Display(int npc)
    {
        (timer, isShown, Owner.Active) = (0, true, true);
        if (m_RawImage.IfAlive() is { } stage && NPCConfig.Get(npc) is { } row) UI3DModelExhibition.Instance.ShowNPC(npc, row.UIModelRotation, stage);
        var items = BossIntroduceBehaviour.GetItemsForJob(CrossServerBossConfig.Get(npc)?.RareItemID);
        for (int i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].SetActive(i < items.Count);
            if (i < items.Count) m_Rewards[i].IfAlive()?.Display(items[i], 1);
        }
        ShowCounts();
    }

    public void Dispose()
    {
        if (isShown) UI3DModelExhibition.Instance.StopShow();
        (isShown, Owner.Active) = (false, false);
    }

    protected override void OnStep()
    {
        if (!isShown || (timer += Clocks.Step) <= RequestSeconds) return;
        timer = 0;
        RequestCounts();
    }

    protected static void WriteCount(Label? text, int count) =>
        text.Write($"{count}", UIHelper.GetUIColor(count < 1 ? TextColType.Red : TextColType.White, true));
}

/// <summary>The chests of the cross-server map.</summary>
public class CrossServerBossBoxBehaviour : MonsterGroupPanel
{
    Label? m_BigBoxCount, m_SmallBoxCount;

    protected override void OnEnabled() => Model.boxSurplusChangeEvent += ShowCounts;
    protected override void OnDisabled() => Model.boxSurplusChangeEvent -= ShowCounts;

    protected override void ShowCounts()
    {
        WriteCount(m_BigBoxCount, Model.boxInfo.bigBoxSurplus);
        WriteCount(m_SmallBoxCount, Model.boxInfo.smallBoxSurplus);
    }

    protected override void RequestCounts() => Model.RequestBoxSurplusInfo();
}

/// <summary>The elite monsters of the cross-server map.</summary>
public class CrossServerBossEliteMonsterBehaviour : MonsterGroupPanel
{
    Label? m_Elite;

    protected override void OnEnabled() => Model.eliteSurplusChangeEvent += ShowCounts;
    protected override void OnDisabled() => Model.eliteSurplusChangeEvent -= ShowCounts;

    protected override void ShowCounts() => WriteCount(m_Elite, Model.eliteInfo.eliteSurplus);
    protected override void RequestCounts() => Model.RequestEliteSurplusInfo();
}
