namespace Vexal.UI;

/// <summary>A window with a row of gift packages.</summary>
public abstract class GiftPackagePage : Window
{
    ScrollerController m_Packages;
    Label? timeLeftLabel;

    protected abstract int Count { get; }
    protected abstract void Show(GiftPackageCard card, int index);
    /// <summary>Remaining time for the banner.</summary>
    protected virtual string TimeLeftText => "";

    protected override void BindController() => timeLeftLabel = Owner.FindDeep("Until")?.Get<Label>();

    protected override void AddListeners()
    {
        m_Packages.OnRefreshCell += (_, cell) => Show((GiftPackageCard)cell, cell.index);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), OnSecond);
    }

    protected override void OnPreOpen() => Display();

    protected void Display()
    {
        m_Packages.Fill(Count);
        timeLeftLabel.Write(TimeLeftText);
    }

    protected virtual void OnSecond()
    {
        timeLeftLabel.Write(TimeLeftText);
        ForVisibleCards(static (card, _) => card.UpdateCooldown());
    }

    /// <summary>Runs an action for each visible package, with its index.</summary>
    protected void ForVisibleCards(Action<GiftPackageCard, int> act)
    {
        for (int i = 0; i < Count; i++)
            if (m_Packages.GetActiveCellView(i, ScrollerDataType.Normal) is GiftPackageCard card) act(card, i);
    }

    protected static string FormatTimeLeft(int seconds) => seconds > 0
        ? Language.Get("ActivityEndsIn", TimeUtility.SecondsToConsumeRebate(seconds)) : Language.Get("ActivityEnd");
}
