namespace Vexal.UI;

// Arranges the parts of a name: lines that are visible are stacked from the head upwards and centred.
public partial class HeadUpName
{
    const float PartGap = 4, Line = 24, SmallLineHeight = 18, TitleLineHeight = 34;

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
        float top = m_Lift, wide = 0;
        AddLine(Line, m_FairyFlag, m_Realm, m_PlayerName, m_AncientKing, m_AncientEnemy);
        AddLine(SmallLineHeight, m_FairyTitle, m_AllianceName);
        AddLine(SmallLineHeight, m_HangHint);
        AddLine(SmallLineHeight, m_RebornTime);
        AddLine(SmallLineHeight, m_NpcAppearTxt);
        AddLine(SmallLineHeight, m_FuncTxt);
        AddLine(SmallLineHeight, m_IceCrystalScore);
        AddLine(TitleLineHeight, m_PlayerTitle);
        AddLine(TitleLineHeight, m_BossDropout);
        occupiedArea = new(-wide / 2, m_Lift, wide, top - m_Lift);

        void AddLine(float high, params ReadOnlySpan<Component?> parts)
        {
            float all = -PartGap;
            foreach (var part in parts) if (Wide(part) is > 0 and var one) all += one + PartGap;
            if (all <= 0) return;
            float at = -all / 2;
            foreach (var part in parts)
            {
                if (Wide(part) is not (> 0 and var one) || part!.Get<UIRect>() is not { } box) continue;
                box.Anchored = new(at + one / 2, top);
                at += one + PartGap;
            }
            (top, wide) = (top + high, MathF.Max(wide, all));
        }
    }

    /// <summary>Returns the visible width. For a text that is the width of its words, not of its box.</summary>
    static float Wide(Component? part) =>
        part.OrNullIfDestroyed() is not { Owner.Active: true } component ? 0 : component is Label text ? text.PreferredWidth : component.Get<UIRect>()?.Width ?? 0;
}
