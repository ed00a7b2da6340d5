namespace Vexal.UI;

/// <summary>Shows the roots whose quality has risen.</summary>
public class ReikiRootQualityPromoteWin : CelebrationWin
{
    ReikiQualityBehaviour?[] m_Roots = [];

    protected override void OnPreOpen()
    {
        var risen = ReikiRootModel.Instance.changes
            .Select(static one => (one.Key, Before: GetQuality(one.Key, one.Value.Before), After: GetQuality(one.Key, one.Value.After)))
            .Where(static one => one.After > one.Before).ToArray();
        for (int i = 0; i < m_Roots.Length; i++)
        {
            m_Roots[i].SetActive(i < risen.Length);
            if (i < risen.Length) m_Roots[i].IfAlive()?.Display(risen[i].Key, risen[i].Before, risen[i].After);
        }
    }

    static int GetQuality(int root, int points) => ReikiRootConfig.Get(root)?.GetQuality(points) ?? 0;
}

/// <summary>One root with its quality before and after.</summary>
public class ReikiQualityBehaviour : Component
{
    Picture m_Ground, m_Icon;
    Label m_Name, m_Before, m_After;
    UIEffect m_Effect;

    public void Display(int root, int before, int after)
    {
        m_Ground.SetSprite($"XT_LGDT_{root}");
        m_Icon.SetSprite($"XT_LG_{root}");
        m_Name.Write(TipText.GetName(root));
        m_Before.Write($"{before}");
        m_After.Write($"{after}");
        if (m_Effect.IfAlive() is not { } effect || ReikiRootEffectConfig.Get(root, after) is not { } row) return;
        effect.effect = row.effect;
        effect.Play();
    }
}
