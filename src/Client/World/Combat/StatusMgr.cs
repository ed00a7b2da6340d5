/// <summary>The blessings and curses on all actors.</summary>
public partial class StatusMgr : SingletonMonobehaviour<StatusMgr>
{
    /// <summary>The status of those who killed other players.</summary>
    public int redNameBuffID;

    public bool IsExist(uint sid, int buffID) => false;
    /// <summary>Ends all that is on an actor.</summary>
    public void ReleaseActor(uint sid) { }
    /// <summary>Adds the skill ids of all that is on an actor.</summary>
    public void GetBuffIds(uint sid, List<int>? buffList) { }
}
