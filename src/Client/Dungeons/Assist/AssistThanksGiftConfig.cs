/// <summary>One assist thank-you gift item.</summary>
public class AssistThanksGiftConfig : TableRow<AssistThanksGiftConfig>
{
    public int GiftID;
    public string RequestPlayerAward, AssistPlayerAward;
    public int AssistAwardCount;
}
