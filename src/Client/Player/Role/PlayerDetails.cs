namespace Vexal.UI;

/// <summary>The player whose name was clicked, and the menu that opens beside the click.</summary>
public static class PlayerDetails
{
    public enum OpenType { Default, Fairy, Friend, CrossPlayer, Assist }

    public enum DetailType
    {
        PrivateChat, ViewEquip, AddFriend, DeleteFriend, AddBlack, AddTeam, FairyLv, KickFairy, Kill, ApplyTeam, InviteTeam, RemoveBlack, LookFight,
        InviteFairy,
    }

    const string MenuWindow = "PlayerDetailWin";

    /// <summary>Position of the menu on the canvas of tips.</summary>
    public static Vector2 targetPos { get; private set; }
    public static OpenType openType { get; private set; }
    /// <summary>Callback of the window that opened the menu last.</summary>
    public static event Action<DetailType>? onClickFuncEvent;

    /// <summary>For windows that listen to the menu as long as they are open.</summary>
    public static event Action<DetailType>? updateDetailTypeEvent;

    /// <summary>In the damage ranking of a boss this may be the id of a team.</summary>
    public static int PlayerID { get; private set; }
    public static string PlayerName { get; private set; } = "";
    public static int Job { get; private set; } = 1;
    public static int LV { get; private set; }
    public static int RealmLV { get; private set; }
    public static int OnlineType { get; private set; }
    public static int IsInTeam { get; private set; }
    public static int ServerGroupId { get; private set; }

    /// <summary>The player whose short record was requested. The menu opens when it arrives.</summary>
    static int requestedPlayerId;
    static double requestTime;

    public static bool IsCrossServerPlayer => ServerGroupId != 0 && ServerGroupId != PlayerDatas.Instance.baseData.ServerGroupId;

    public static void ShowPlayerDetails(int playerId, Action<DetailType>? func = null, OpenType type = OpenType.Default)
    {
        Prepare(type, func);
        RequestShortInfo(playerId, static record => GameNetSystem.Instance.SendInfo(record));
    }

    /// <summary>Opens the menu for a player on the same map.</summary>
    public static void ShowAreaPlayer(int playerId)
    {
        Prepare(OpenType.Default, null);
        RequestShortInfo(playerId, static record => GameNetSystem.Instance.SendToHeroServer(record));
    }

    public static void ShowCrossServerPlayer(int playerId, int level, string name, int serverGroupId) =>
        Show(OpenType.CrossPlayer, playerId, name, level, 1, serverGroupId);

    public static void ShowCrossServerChatPlayer(ChatUeseData data) =>
        Show(OpenType.CrossPlayer, data.player, data.name, data.level, data.job, data.serverGroupId);

    /// <param name="inTeam">1 if the entry of the ranking belongs to a team.</param>
    public static void ShowBossHurtPlayer(int playerId, string name, int inTeam) => Show(OpenType.Assist, playerId, name, 0, 1, 0, inTeam);

    static void Show(OpenType type, int player, string name, int level, int job, int serverGroup, int inTeam = 0)
    {
        Prepare(type, onClickFuncEvent);
        requestedPlayerId = 0;
        (PlayerID, PlayerName, LV) = (player, name, level);
        (Job, RealmLV, OnlineType) = (job, 0, 0);
        (IsInTeam, ServerGroupId) = (inTeam, serverGroup);
        Open();
    }

    static void Prepare(OpenType type, Action<DetailType>? func)
    {
        (openType, onClickFuncEvent) = (type, func);
        var root = WindowCenter.Instance.uiRoot;
        if (root.tipsCanvas.IfAlive() is { } canvas && canvas.ToLocal(Input.Position, root.uicamera, out var local)) targetPos = local;
    }

    static void RequestShortInfo(int player, Action<GameNetPackBasic> send)
    {
        (requestedPlayerId, requestTime) = (player, Clocks.Game);
        DTCB309_tagGCAnswerPlayerShortInfo.OnPlayerShortInfoEvent -= OnPlayerShortInfoEvent;
        DTCB309_tagGCAnswerPlayerShortInfo.OnPlayerShortInfoEvent += OnPlayerShortInfoEvent;
        send(new CB306_tagCGViewPlayerShortInfo { PlayerID = (uint)player });
    }

    /// <summary>Other features request short records too, so replies for other players are ignored.</summary>
    static void OnPlayerShortInfoEvent(HB309_tagGCAnswerPlayerShortInfo record)
    {
        if (record.PlayerID != (uint)requestedPlayerId) return;
        DTCB309_tagGCAnswerPlayerShortInfo.OnPlayerShortInfoEvent -= OnPlayerShortInfoEvent;
        if (!WindowCenter.Instance.IsPlayerWaitingSince(requestTime)) return;
        (PlayerID, PlayerName, Job) = ((int)record.PlayerID, record.PlayerName, record.Job);
        (LV, RealmLV, OnlineType) = (record.LV, record.RealmLV, record.OnlineType);
        (IsInTeam, ServerGroupId) = (record.IsInTeam, (int)record.ServerGroupID);
        Open();
    }

    static void Open() { if (!WindowCenter.Instance.IsOpen(MenuWindow)) MainScreenButton.OpenWindow(MenuWindow); }

    public static void OnClickFunc(DetailType type)
    {
        Signals.RaiseEach(onClickFuncEvent, type);
        Signals.RaiseEach(updateDetailTypeEvent, type);
    }
}
