using Newtonsoft.Json.Linq;

/// <summary>A companion in a dungeon: the copy of a real player, or a robot that looks like a player.</summary>
public partial class GA_NpcFightZZPlayer : GActorNpcPlayer
{
    const string SaveKeyPrefix = "GA_NpcFightZZPlayer_";
    /// <summary>Player ids up to this one stand for robots.</summary>
    const uint LastRobotId = 100;
    static readonly int[] visibleEquipSlots = [4, 1, 2, 13];

    /// <summary>Companions who appeared before the client knew whom they represent.</summary>
    public static readonly List<uint> s_UnCreateObjIDList = [];

    /// <summary>Looks of the player whom the companion represents, as the server has stored them.</summary>
    PlayerLooks? m_ViewPlayerData;

    /// <summary>Id and job of the player whom the companion represents; 0 if not known yet.</summary>
    (uint Player, byte Job) RepresentedPlayer => LocalSave.GetString(SaveKeyPrefix + ServerInstID)?.Split('|') is [var player, var job, ..]
        ? (Numbers.ReadOr<uint>(player), Numbers.ReadOr<byte>(job)) : default;

    private protected override void InitAppearance(H0406_tagNPCAppear record)
    {
        if (!s_UnCreateObjIDList.Contains(ServerInstID) && RepresentedPlayer.Player is > 0 and var player) SyncHelpBattle(player);
    }

    protected override void OnUnit()
    {
        DTCA705_tagSCQueryPlayerCacheResult.OnRevPackage -= OnRevA705;
        m_ViewPlayerData = null;
        base.OnUnit();
    }

    /// <summary>Gives the companion the looks of that player. The server is asked for them once.</summary>
    public void SyncHelpBattle(uint playerID)
    {
        if (playerID <= LastRobotId || m_ViewPlayerData is not null) { SyncHelpPlayerInfo(); return; }
        DTCA705_tagSCQueryPlayerCacheResult.OnRevPackage -= OnRevA705;
        DTCA705_tagSCQueryPlayerCacheResult.OnRevPackage += OnRevA705;
        GameNetSystem.Instance.SendInfo(new CA212_tagCMViewPlayerInfo { PlayerID = playerID });
    }

    void OnRevA705(HA705_tagSCQueryPlayerCacheResult record)
    {
        if (record.PlayerID != RepresentedPlayer.Player) return;
        DTCA705_tagSCQueryPlayerCacheResult.OnRevPackage -= OnRevA705;
        m_ViewPlayerData = PlayerLooks.Read(record.PropData);
        SyncHelpPlayerInfo();
    }

    public void SyncHelpPlayerInfo()
    {
        if (m_H0406 is not { } record) return;
        var (player, job) = RepresentedPlayer;
        if (player is > 0 and <= LastRobotId) InitRobot(record, job);
        else if (m_ViewPlayerData is { } looks)
        {
            CopyInfo(new() { job = looks.Job, level = looks.LV, name = looks.Name ?? "", FamilyID = looks.FamilyID, FamilyName = looks.FamilyName
                ?? "", hp = record.NPCHP, maxHp = record.MaxHP });
            ActorInfo.realm = (uint)looks.RealmLV;
            PutOnItems(looks.GetItems(visibleEquipSlots));
        }
        else
        {
            // Without stored looks the companion appears with basic equipment.
            DebugEx.LogErrorFormat("异常!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!: {0}", player);
            CopyInfo(new() { job = job, level = record.CurLV, name = NPCConfig.Get((int)record.NPCID)?.charName ?? "", hp = record.NPCHP,
                maxHp = record.MaxHP });
            PutOnItems(Array.Empty<int>());
        }
        IdleImmediate();
    }

    void InitRobot(H0406_tagNPCAppear record, byte job)
    {
        var row = DungeonHelpBattleConfig.Get(RobotConfigId);
        CopyInfo(new() { job = job, level = (ushort)(row?.RobotLV ?? record.CurLV), name = NPCConfig.Get((int)record.NPCID)?.charName
            ?? "", hp = record.NPCHP, maxHp = record.MaxHP });
        ActorInfo.realm = (uint)(row?.RobotRealmLV ?? 0);
        PutOnItems(RecordReading.TryParse(row?.RobotCloth) is JObject cloth && cloth[$"{job}"] is JArray pieces
            ? pieces.Values<int>().Take(visibleEquipSlots.Length) : []);
    }

    /// <summary>
    /// Row with the robot's level and equipment. In the realm fight it depends on the hero's realm, elsewhere on the dungeon's line.
    /// </summary>
    static int RobotConfigId
    {
        get
        {
            var hero = PlayerDatas.Instance.baseData;
            return hero.MapID * 10 + (hero.MapID == MapIds.RealmFight ? hero.realmLevel : hero.dungeonLineId);
        }
    }
}
