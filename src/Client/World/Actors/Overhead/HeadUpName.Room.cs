namespace Vexal.UI;

// Arranges the parts of a name: lines that are visible are stacked from the head upwards and centred.
public partial class HeadUpName
{
    const float PartGap = 4, LineHeight = 24, SmallLineHeight = 18, TitleLineHeight = 34;

    /// <summary>Space below the name, for actors with a health bar.</summary>
    float m_Lift;
    bool needsArranging = true;
    Extent occupiedArea;

    private protected override Extent CoveredArea => occupiedArea;
    private protected override OverheadRank Rank => pattern switch
    {
        Pattern.Hero => OverheadRank.Hero,
        Pattern.Player => OverheadRank.Player,
        Pattern.Monster => OverheadRank.SelectedMonster,
        _ => OverheadRank.Npc,
    };

    protected override void OnLateStep()
    {
        if (needsArranging) ArrangeLines();
        base.OnLateStep();
    }

    void ArrangeLines()
    {
        needsArranging = false;
        float top = m_Lift, width = 0;
        AddLine(LineHeight, m_FairyFlag, m_Realm, m_PlayerName, m_AncientKing, m_AncientEnemy);
        AddLine(SmallLineHeight, m_FairyTitle, m_AllianceName);
        AddLine(SmallLineHeight, m_HangHint);
        AddLine(SmallLineHeight, m_RebornTime);
        AddLine(SmallLineHeight, m_NpcAppearTxt);
        AddLine(SmallLineHeight, m_FuncTxt);
        AddLine(SmallLineHeight, m_IceCrystalScore);
        AddLine(TitleLineHeight, m_PlayerTitle);
        AddLine(TitleLineHeight, m_BossDropout);
        occupiedArea = new(-width / 2, m_Lift, width, top - m_Lift);

        void AddLine(float height, params ReadOnlySpan<Component?> parts)
        {
            float lineWidth = -PartGap;
            foreach (var part in parts) if (GetWidth(part) is > 0 and var partWidth) lineWidth += partWidth + PartGap;
            if (lineWidth <= 0) return;
            float x = -lineWidth / 2;
            foreach (var part in parts)
            {
                if (GetWidth(part) is not (> 0 and var partWidth) || part!.Get<UIRect>() is not { } box) continue;
                box.Anchored = new(x + partWidth / 2, top);
                x += partWidth + PartGap;
            }
            (top, width) = (top + height, MathF.Max(width, lineWidth));
        }
    }

    /// <summary>Returns the visible width. For a text that is the width of its words, not of its box.</summary>
    static float GetWidth(Component? part) =>
        part.IfAlive() is not { Owner.Active: true } component ? 0 : component is Label text
        ? text.PreferredWidth : component.Get<UIRect>()?.Width ?? 0;
}
