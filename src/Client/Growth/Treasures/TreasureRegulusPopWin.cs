namespace Vexal.UI;

/// <summary>Shows the new level of the treasure that raises damage against monsters.</summary>
public class TreasureRegulusPopWin : Window
{
    const float AutoCloseSeconds = 8;

    Label m_Level, m_Strike;
    float secondsLeft;

    protected override void OnActived()
    {
        base.OnActived();
        secondsLeft = AutoCloseSeconds;
        int level = TreasureModel.Instance.vipKillNPCTreasure.level;
        m_Level.Write(Language.Get("Treasure_StrikeLevel", level));
        if (VIPKillNPCConfig.Get(Math.Max(1, level)) is { } row) m_Strike.Write(Language.Get("Treasure_Strike", row.DamageText));
    }

    protected override void LateUpdate()
    {
        if (secondsLeft <= 0) return;
        secondsLeft -= Clocks.Step;
        if (WindowCenter.Instance.CanSteerHeroByKeys() && !DungeonEndWin.IsResultVisible && secondsLeft > 0) return;
        // It would cover the title of a window that has opened meanwhile, such as a victory. Then it comes back afterwards.
        if (secondsLeft > 0) TreasureModel.Instance.TryOpenRegulusPopWindow();
        secondsLeft = 0;
        CloseClick();
    }
}
