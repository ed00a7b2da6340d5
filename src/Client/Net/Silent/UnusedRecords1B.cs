/// <summary>
/// Records with the commands 0x1B00 to 0x1BFF, about the exchange. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords1B
{
    public class C1B03_tagCMPlayerRecaptureBourseItem : GameNetPackBasic
    {
        [Chars(40)] public string ItemGUID;
    }
}
