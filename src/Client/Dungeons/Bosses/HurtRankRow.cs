namespace Vexal.UI;

/// <summary>A row of a damage ranking. Its bar compares the damage with that of the first row.</summary>
public class HurtRankRow : Component
{
    Label m_FairyName, m_Hurt;
    SlideBar m_Share;

    /// <summary>Fills the rows in the order of the record and hides those that are left over.</summary>
    internal static void Show(HurtRankRow[] rows, DungeonHurt[]? ranking)
    {
        long highestDamage = ranking is { Length: > 0 } ? Math.Max(1, ranking[0].totalHurt) : 1;
        for (int i = 0; i < rows.Length; i++)
        {
            bool isUsed = i < (ranking?.Length ?? 0);
            rows[i].SetActive(isUsed);
            if (isUsed) rows[i].Display(ranking![i].playerName, ranking[i].totalHurt, (float)ranking[i].totalHurt / highestDamage);
        }
    }

    void Display(string? name, long hurt, float share)
    {
        (m_FairyName.Text, m_Hurt.Text) = (UIHelper.FormatPlayerText(name), UIHelper.ReplaceLargeNum(hurt));
        if (m_Share.IfAlive() is { } bar) bar.Value = share;
    }
}
