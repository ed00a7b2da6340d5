/// <summary>Records about the ladder that this client neither hears nor sends.</summary>
public static class SilentRecords1B
{
    public class C1B03_tagCMPlayerRecaptureBourseItem : GameNetPackBasic
    {
        [Chars(40)] public string ItemGUID;
    }
}
