namespace Vexal.UI;

/// <summary>Somebody and how much he has done to a great beast; the ground shows it beside what the first has done.</summary>
public class HurtRankRow : Component
{
    Label m_FairyName, m_Hurt;
    SlideBar m_Share;

    /// <summary>The first of them in the order of the record; rows that are left over are not shown.</summary>
    internal static void Show(HurtRankRow[] rows, DungeonHurt[]? hurts)
    {
        long most = hurts is { Length: > 0 } ? Math.Max(1, hurts[0].totalHurt) : 1;
        for (int i = 0; i < rows.Length; i++)
        {
            bool used = i < (hurts?.Length ?? 0);
            rows[i].SetActive(used);
            if (used) rows[i].Display(hurts![i].playerName, hurts[i].totalHurt, (float)hurts[i].totalHurt / most);
        }
    }

    void Display(string? name, long hurt, float share)
    {
        (m_FairyName.Text, m_Hurt.Text) = (name ?? "", UIHelper.ReplaceLargeNum(hurt));
        if (m_Share.Live() is { } bar) bar.Value = share;
    }
}
