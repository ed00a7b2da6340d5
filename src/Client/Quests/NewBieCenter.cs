/// <summary>Leads new players through their first steps.</summary>
public partial class NewBieCenter : Singleton<NewBieCenter>
{
    public bool inGuiding => false;
}
