/// <summary>
/// Has texts of players examined by an outside service before the game server gets them, where a publisher demands it.
/// Everywhere else they pass at once.
/// </summary>
public partial class LanguageVerify : Singleton<LanguageVerify>
{
    /// <summary>With whom the hero talks in private.</summary>
    public static uint toPlayer;
    public static string toPlayerName = "";
    public static int toPlayerLevel;

    public void VerifyPlayerName(string verifyName, int playerId, string playerName, int level, int vipLv, Action<bool, string> callback) => callback(true, verifyName);
    public void VerifyFairy(string verifyContent, int op_type, string fairyName, int title, Action<bool, string> callback) => callback(true, verifyContent);
    public void VerifyChat(string content, ChatInfoType channelType, Action<bool, string> callback) => callback(true, content);
}
