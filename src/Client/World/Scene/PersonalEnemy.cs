/// <summary>Some objects of the server are played by this client: an enemy or a rival of its own stands for each of them.</summary>
public static partial class PersonalEnemy
{
    /// <summary>From the server's object to the one that stands for it.</summary>
    public static readonly Dictionary<uint, uint> m_SBindCDict = [];

    /// <summary>Whom a record about that object means here.</summary>
    internal static uint ClientSide(uint sid) => m_SBindCDict.GetValueOrDefault(sid, sid);
    /// <summary>The server's object behind one of the client; 0 for none.</summary>
    public static uint GetPersionEnemySID(uint clientSide) => m_SBindCDict.FirstOrDefault(bound => bound.Value == clientSide).Key;

    public static void Bind(H0406_tagNPCAppear seen) { }
    public static void Bind(H0408_tagPlayerSummonNPCAppear seen) { }
}
