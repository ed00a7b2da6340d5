/// <summary>Practice tasks of the realms, which count certain actions of the player.</summary>
public class RealmPracticeConfig : TableRow<RealmPracticeConfig>
{
    public int ID;
}
