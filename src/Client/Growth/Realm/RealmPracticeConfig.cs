/// <summary>Lessons of the realms, which deeds count for.</summary>
public class RealmPracticeConfig : TableRow<RealmPracticeConfig>
{
    public int ID;
}
