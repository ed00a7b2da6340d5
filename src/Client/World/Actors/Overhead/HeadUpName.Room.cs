namespace Vexal.UI;

// Arranges the parts of a name: lines that are visible are stacked from the head upwards and centred.
public partial class HeadUpName
{
    const float Gap = 4, Line = 24, SmallLine = 18, TitleLine = 34;

    /// <summary>Space below the name, for actors with a health bar.</summary>
    float m_Lift;
    bool stale = true;
    Extent room;

    private protected override Extent Room => room;
    private protected override OverheadRank Rank => pattern switch
    {
        Pattern.Hero => OverheadRank.Hero,
        Pattern.Player => OverheadRank.Player,
        Pattern.Monster => OverheadRank.Marked,
        _ => OverheadRank.Person,
    };

    protected override void OnLateStep()
    {
        if (stale) Stack();
        base.OnLateStep();
    }

    void Stack()
    {
        stale = false;
        float top = m_Lift, wide = 0;
        Put(Line, m_FairyFlag, m_Realm, m_PlayerName, m_AncientKing, m_AncientEnemy);
        Put(SmallLine, m_FairyTitle, m_AllianceName);
        Put(SmallLine, m_HangHint);
        Put(SmallLine, m_RebornTime);
        Put(SmallLine, m_NpcAppearTxt);
        Put(SmallLine, m_FuncTxt);
        Put(SmallLine, m_IceCrystalScore);
        Put(TitleLine, m_PlayerTitle);
        Put(TitleLine, m_BossDropout);
        room = new(-wide / 2, m_Lift, wide, top - m_Lift);

        void Put(float high, params ReadOnlySpan<Component?> parts)
        {
            float all = -Gap;
            foreach (var part in parts) if (Wide(part) is > 0 and var one) all += one + Gap;
            if (all <= 0) return;
            float at = -all / 2;
            foreach (var part in parts)
            {
                if (Wide(part) is not (> 0 and var one) || part!.Get<Box>() is not { } box) continue;
                box.Anchored = new(at + one / 2, top);
                at += one + Gap;
            }
            (top, wide) = (top + high, MathF.Max(wide, all));
        }
    }

    /// <summary>Returns the visible width. For a text that is the width of its words, not of its box.</summary>
    static float Wide(Component? part) =>
        part.Live() is not { Owner.Active: true } one ? 0 : one is Label text ? text.PreferredWidth : one.Get<Box>()?.Width ?? 0;
}
