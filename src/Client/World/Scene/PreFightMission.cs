/// <summary>The scripted first fight of a new player.</summary>
public partial class PreFightMission : Singleton<PreFightMission>
{
    public bool IsFinished() => true;
}
