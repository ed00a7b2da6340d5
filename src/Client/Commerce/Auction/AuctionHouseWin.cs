namespace Vexal.UI;

/// <summary>
/// The auction house. Its pages show listings for the whole server, listings of the guild, the hero's own listings, and watched items.
/// </summary>
public class AuctionHouseWin : OneLevelWin
{
    internal const int All = 0, Guild = 1, Mine = 2, Watched = 3;

    TreeObject m_ActionButtons;
    PressButton m_AttentionButton, m_TransactionRecordButton;

    protected override void BindController()
    {
        base.BindController();
        // Moves the buttons to the front: the window frame is created after them and would cover them.
        m_ActionButtons.At.MoveLast();
    }

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
        m_AttentionButton.AddListener(static () => WindowCenter.Instance.Open<AttentionWin>());
        m_TransactionRecordButton.AddListener(static () => WindowCenter.Instance.Open<TransactionRecordWin>());
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        AuctionInquiry.Instance.SendQueryAttentionAuctionItem();
        AuctionModel.Instance.SetDayRemind();
    }
}
