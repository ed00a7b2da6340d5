namespace Vexal.UI;

/// <summary>Shows each item that the hero has gathered in a dungeon, one after another.</summary>
public class DungeonCollectItemSuccWin : Window
{
    const double ShowSeconds = 2;

    TreeObject m_Container;
    Label m_GainRemind;

    readonly Queue<Item> displayItems = [];
    Clock? clock;

    protected override void OnPreOpen()
    {
        m_Container.Active = false;
        displayItems.Clear();
        DTCA718_tagMCCollectAwardItemInfo.onCollectSucc += OnItemsCollected;
    }

    protected override void OnPreClose()
    {
        DTCA718_tagMCCollectAwardItemInfo.onCollectSucc -= OnItemsCollected;
        Clock.Stop(clock);
    }

    void OnItemsCollected(HA718_tagMCCollectAwardItemInfo gained)
    {
        foreach (var item in gained.AwardItemList ?? []) displayItems.Enqueue(new((int)item.ItemID, item.Count));
        if (!m_Container.Active) ShowNext();
    }

    void ShowNext()
    {
        Clock.Stop(clock);
        m_Container.Active = displayItems.TryDequeue(out var item);
        if (!m_Container.Active) return;
        if (ItemConfig.Get(item.id) is { } row) m_GainRemind.Text = Language.Get("DungeonCollectSucc", item.count, row.ItemName);
        clock = Clock.AlarmAfter(ShowSeconds, ShowNext);
    }
}
