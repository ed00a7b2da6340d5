using System.Text.Json.Nodes;
using Vexal.UI;

/// <summary>A robot on the old battlefield. It looks like a player, with equipment that fits its level.</summary>
public partial class GA_NpcFightSgzcZZ : GActorNpcPlayer
{
    /// <summary>Jobs of the robots by server id.</summary>
    public static JsonNode? objIdToJson;

    /// <summary>Items for robots. Each robot gets a random one of each kind.</summary>
    public class EquipRandomInfo
    {
        public int[]? randClothesItemIDs, randWeaponItemIDs, randSecondaryItemIDs, randWingItemIDs, godWeaponIDs;
    }

    private protected override void InitAppearance(H0406_tagNPCAppear record)
    {
        // The server treats robots as NPCs.
        ActorType = GameObjType.gotNPC;
        CopyInfo(new()
        {
            job = GetJob(record.ObjID), level = record.CurLV, hp = record.NPCHP, maxHp = record.MaxHP,
            name = ActivityModel.Instance.GetAncientRobotName((int)record.ObjID, (int)record.NPCID),
        });
        if (FindByLevel(GeneralDefine.SgzcRealm, record.CurLV) is > 0 and var realm) ActorInfo.realm = (uint)realm;
        SyncHelpPlayerInfo();
    }

    static byte GetJob(uint sid)
    {
        const byte warrior = 1;
        if (objIdToJson is null) DebugEx.LogErrorFormat("看到机器人的时候, 还没有收到id与职业对应的关系.....!!!");
        else if (objIdToJson is JsonObject jobs && jobs[$"{sid}"] is { } node && Numbers.TryRead($"{node}", out byte job)) return job;
        else DebugEx.LogErrorFormat("机器人信息中不包含ID: {0} 对应的职业.....!!!", sid);
        return warrior;
    }

    /// <summary>Returns the first entry whose level isn't below the robot's. The order is that of the table.</summary>
    static T? FindByLevel<T>(Dictionary<int, T> rows, int level)
    {
        foreach (var (maxLevel, value) in rows) if (maxLevel >= level) return value;
        return default;
    }

    public void SyncHelpPlayerInfo()
    {
        var wardrobe = GeneralDefine.SgzzRobotEquipDict.GetValueOrDefault(ActorInfo.Job) is { } rows ? FindByLevel(rows, ActorInfo.LV) : null;
        if (wardrobe is null) DebugEx.LogErrorFormat("无法确定装备信息...等级是否高于配置: {0}", ActorInfo.LV);
        PutOnItems([ChooseRandom(wardrobe?.randClothesItemIDs), ChooseRandom(wardrobe?.randWeaponItemIDs),
            ChooseRandom(wardrobe?.randSecondaryItemIDs),
            ChooseRandom(wardrobe?.randWingItemIDs)]);
        IdleImmediate();

        static int ChooseRandom(int[]? items) => items is { Length: > 0 } ? items[Chance.Int(0, items.Length)] : 0;
    }
}
