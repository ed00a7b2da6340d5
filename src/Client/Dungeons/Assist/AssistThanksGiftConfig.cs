/// <summary>One assist thank-you gift item.</summary>
public class AssistThanksGiftConfig : TableRow<AssistThanksGiftConfig>
{
    public int GiftID;
    /// <summary>Item and count for the one who asked for help, and for the one who helped.</summary>
    public string RequestPlayerAward, AssistPlayerAward;
    public int AssistAwardCount;

    public Item? RequestReward => ReadItem(RequestPlayerAward);
    public Item? AssistReward => ReadItem(AssistPlayerAward);

    static Item? ReadItem(string cell) =>
        cell.Split('|') is [var item, var count] ? new Item(Numbers.ReadOr(item, 0), Numbers.ReadOr(count, 0)) : null;
}
