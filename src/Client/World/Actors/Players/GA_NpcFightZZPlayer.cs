using Newtonsoft.Json.Linq;

/// <summary>A player who was called to help in a dungeon, or somebody who does as if.</summary>
public partial class GA_NpcFightZZPlayer : GActorToldPlayer
{
    const string Stored = "GA_NpcFightZZPlayer_";
    /// <summary>Up to here they are no players.</summary>
    const uint LastRobot = 100;
    static readonly int[] shownPlaces = [4, 1, 2, 13];

    /// <summary>Helpers who came before anybody had said who they are.</summary>
    public static readonly List<uint> s_UnCreateObjIDList = [];

    /// <summary>What the server remembers of the player behind him.</summary>
    PlayerLooks? m_ViewPlayerData;

    /// <summary>The player behind him and that one's job; 0 for nobody yet.</summary>
    (uint Player, byte Job) Behind => LocalSave.GetString(Stored + ServerInstID)?.Split('|') is [var player, var job, ..]
        ? (Numbers.ReadOr<uint>(player), Numbers.ReadOr<byte>(job)) : default;

    private protected override void Appear(H0406_tagNPCAppear seen)
    {
        if (!s_UnCreateObjIDList.Contains(ServerInstID) && Behind.Player is > 0 and var player) SyncHelpBattle(player);
    }

    protected override void OnUnit()
    {
        DTCA705_tagSCQueryPlayerCacheResult.OnRevPackage -= OnRevA705;
        m_ViewPlayerData = null;
        base.OnUnit();
    }

    /// <summary>Takes the looks of that player; the server is asked for them once.</summary>
    public void SyncHelpBattle(uint playerID)
    {
        if (playerID <= LastRobot || m_ViewPlayerData is not null) { SyncHelpPlayerInfo(); return; }
        DTCA705_tagSCQueryPlayerCacheResult.OnRevPackage -= OnRevA705;
        DTCA705_tagSCQueryPlayerCacheResult.OnRevPackage += OnRevA705;
        GameNetSystem.Instance.SendInfo(new CA212_tagCMViewPlayerInfo { PlayerID = playerID });
    }

    void OnRevA705(HA705_tagSCQueryPlayerCacheResult record)
    {
        if (record.PlayerID != Behind.Player) return;
        DTCA705_tagSCQueryPlayerCacheResult.OnRevPackage -= OnRevA705;
        m_ViewPlayerData = PlayerLooks.Read(record.PropData);
        SyncHelpPlayerInfo();
    }

    public void SyncHelpPlayerInfo()
    {
        if (m_H0406 is not { } seen) return;
        var (player, job) = Behind;
        if (player is > 0 and <= LastRobot) BeRobot(seen, job);
        else if (m_ViewPlayerData is { } looks)
        {
            Read(new() { job = looks.Job, level = looks.LV, name = looks.Name ?? "", FamilyID = looks.FamilyID, FamilyName = looks.FamilyName ?? "", hp = seen.NPCHP, maxHp = seen.MaxHP });
            ActorInfo.realm = (uint)looks.RealmLV;
            Wear(looks.Places(shownPlaces));
        }
        else
        {
            // Whoever is remembered by nobody still helps.
            DebugEx.LogErrorFormat("异常!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!: {0}", player);
            Read(new() { job = job, level = seen.CurLV, name = NPCConfig.Get((int)seen.NPCID)?.charName ?? "", hp = seen.NPCHP, maxHp = seen.MaxHP });
            Wear(Array.Empty<int>());
        }
        IdleImmediate();
    }

    void BeRobot(H0406_tagNPCAppear seen, byte job)
    {
        var row = DungeonHelpBattleConfig.Get(RobotRow);
        Read(new() { job = job, level = (ushort)(row?.RobotLV ?? seen.CurLV), name = NPCConfig.Get((int)seen.NPCID)?.charName ?? "", hp = seen.NPCHP, maxHp = seen.MaxHP });
        ActorInfo.realm = (uint)(row?.RobotRealmLV ?? 0);
        Wear(RecordReading.TryParse(row?.RobotCloth) is JObject cloth && cloth[$"{job}"] is JArray pieces ? pieces.Values<int>().Take(shownPlaces.Length) : []);
    }

    /// <summary>What helpers of this place are like; in the guild's hall it follows the hero's realm.</summary>
    static int RobotRow
    {
        get
        {
            var hero = PlayerDatas.Instance.baseData;
            return hero.MapID * 10 + (hero.MapID == MapIds.RealmFight ? hero.realmLevel : hero.dungeonLineId);
        }
    }
}
