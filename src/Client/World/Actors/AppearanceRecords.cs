/// <summary>Places actors that have just come into view.</summary>
static class ActorArrival
{
    /// <summary>
    /// While the scene loads there is no walk map, so the actor is placed later. While the hero is on another server, or in a dungeon that this
    /// client simulates, actors of the main server are hidden.
    /// </summary>
    internal static void PlaceLater(GActor actor, GameNetPackBasic record)
    {
        bool hidden = AdventureStage.IsInAdventureStage
            || record.socketType == ServerType.Main && (CrossServerUtility.IsCrossServer() || ClientDungeonStageUtility.isClientDungeon);
        if (hidden) actor.Pos = Constants.Special_Hide_Position;
        if (hidden || StageLoad.Instance.isLoadingScene) GAMgr.Instance.AddReJustPosActor(actor);
    }
}

/// <summary>Another player comes into view. The record has everything needed to draw that player.</summary>
public class H0434_tagAreaPlayerAppearEx : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
    [BYTE] public byte IsAlive;
    [WORD] public ushort PosX, PosY, Speed, ReincarnationLv, LV;
    [BYTE] public byte Job, TeamLV;
    [DWORD] public uint TeamID, HP, MaxHP;
    /// <summary>1: sits in meditation. 2: rides.</summary>
    [BYTE] public byte PlayerState;
    [BYTE] public byte IsHideMask, Country;
    [DWORD] public uint FamilyID;
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
    [BYTE] public byte BuffCount;
    [Many(nameof(BuffCount))] public tagAreaPlayerBuff[] BuffList;
    [BYTE] public byte EquipCount;
    [Many(nameof(EquipCount))] public tagEquipInfo[] EquipInfo;
    [BYTE] public byte IsVisible;
    [DWORD] public uint EquipShowSwitch;
    [BYTE] public byte FamilyMemberLV, Faction, OfficialRank;
    [DWORD] public uint CurDienstgradID, ModelMark;
    [WORD] public ushort PKValue;
    [BYTE] public byte GMLevel;
    [DWORD] public uint AtkInterval, ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5, ServerID;
    /// <summary>1: the player is offline, and the server controls the character.</summary>
    [BYTE] public byte State;
    [DWORD] public uint ExAttr15, ExAttr16, ExAttr17, ExAttr18, ExAttr19, ExAttr20;

    public class tagAreaPlayerBuff
    {
        [BYTE] public byte BuffType;
        [WORD] public ushort SkillID;
        [DWORD] public uint RemainTime, OwnerID;
        [BYTE] public byte OwnerType;
    }

    public class tagEquipInfo
    {
        [DWORD] public uint ItemID;
    }
}

public class DTC0434_tagAreaPlayerAppearEx : DtcBasic<H0434_tagAreaPlayerAppearEx>
{
    const byte Alive = 1, Seated = 1, Offline = 1;

    public override void Done(H0434_tagAreaPlayerAppearEx record)
    {
        var actors = GAMgr.Instance;
        if (actors.GetBySID(record.PlayerID) is not null) return;
        OpponentInformation.Instance.GetOpponentInformation0434(record);
        BattleEffectPlayRule.Instance.AddPlayer(record.PlayerID);
        if (record.State == Offline) actors.AddOffLinePlayer(record.PlayerID);
        var player = actors.RequestPlayer<GA_Player>(record.PlayerID, E_ActorGroup.Player, record);
        player.SwitchSuit();
        player.ShowCompanions();
        ActorArrival.PlaceLater(player, record);
        ApplyState(player, record);
        if (SystemSetting.GetPlayerSyncCount() != 0) actors.OnPlayerSyncCountChange(); else player.ShowOrHideModel(false);
        foreach (var buff in record.BuffList ?? [])
            StatusMgr.Instance.Request(new()
            {
                ObjType = (byte)GameObjType.gotPlayer, ObjID = record.PlayerID, BuffType = buff.BuffType, SkillID = buff.SkillID,
                LastTime = buff.RemainTime, OwnerID = buff.OwnerID, OwnerType = buff.OwnerType,
            });
    }

    static void ApplyState(GA_Player player, H0434_tagAreaPlayerAppearEx record)
    {
        if (record.IsAlive != Alive)
        {
            player.ActorInfo.serverDie = true;
            player.Die();
        }
        else if (record.PlayerState == Seated) player.Dazuo();
        else
        {
            PlayerSitHandler.Instance.OnPlayerAppearedStanding(record.PlayerID);
            player.IdleImmediate();
        }
    }
}

public class H0405_tagPlayerDisappear : GameNetPackBasic
{
    [BYTE] public byte PlayerCount;
    [DWORD(nameof(PlayerCount))] public uint[] Players;
}

public class DTC0405_tagPlayerDisappear : DtcBasic<H0405_tagPlayerDisappear>
{
    public override void Done(H0405_tagPlayerDisappear record)
    {
        foreach (uint id in record.Players ?? [])
        {
            BattleEffectPlayRule.Instance.RemovePlayer(id);
            if (GAMgr.Instance.GetBySID(id) is not { } player) { DebugEx.LogFormat("DTC0405_tagPlayerDisappear => 找不到{0}.", id); continue; }
            GAMgr.Instance.ServerDie(id);
            GAMgr.Instance.Release(player);
            GAMgr.Instance.RemoveOffLinePlayer(id);
        }
    }
}

/// <summary>An NPC comes into view. Its health has two parts: NPCHP, and NPCHPEx, which counts units of 100 million.</summary>
public class H0406_tagNPCAppear : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID, NPCHP, NPCHPEx, MaxHP, MaxHPEx;
    [WORD] public ushort CurLV, PosX, PosY, Speed;
}

/// <summary>Creates the actor for an NPC that comes into view. The NPC's type in the table decides which class of actor it gets.</summary>
public class DTC0406_tagNPCAppear : DtcBasic<H0406_tagNPCAppear>
{
    const int HeroCountry = 1;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public override void Done(H0406_tagNPCAppear record)
    {
        if (GAMgr.Instance.GetBySID(record.ObjID) is not null) return;
        int id = (int)record.NPCID;
        if (NPCConfig.Get(id) is not { } npc)
        {
            DebugEx.LogErrorFormat("DTC0406_tagNPCAppear => 想要创建的 NpcID: {0} 在配置表中不存在. ", record.NPCID);
            return;
        }
        if (npc.NPCType is 23 or 24) { PersonalEnemy.Bind(record); return; }
        if (BossInfoConfig.IsStone(id)) BossFakeLineUtility.Instance.RecordSawStone(id, Hero.FBID);
        if (GA_PlayerXMZZ.xmzzDict.ContainsKey(id))
        {
            GAMgr.Instance.RequestPlayer<GA_PlayerXMZZ>(record.ObjID, E_ActorGroup.Player, record);
            return;
        }
        if (WorldBossConfig.Has(id)) BossFakeLineUtility.Instance.RecordSawBoss(id, Hero.FBID);
        if (CreateActor(record, npc) is { } actor and not GActorPlayerBase) ActorArrival.PlaceLater(actor, record);
    }

    static GActor? CreateActor(H0406_tagNPCAppear record, NPCConfig npc)
    {
        var side = npc.Country == HeroCountry ? E_ActorGroup.User : E_ActorGroup.Enemy;
        switch (npc.NPCType)
        {
            case 0 or 1 or 99: return CreatePeacefulNpc<GA_NpcFunc>(record, E_ActorGroup.FuncNpc);
            case 2 or 18 or 22 when npc.IsBoss >= 2:
                var boss = CreateFighter<GA_NpcFightBoss>(record, side);
                BossShowModel.Instance.OnNpcAppear(npc.NPCID);
                return boss;
            case 2 or 18 or 22 or 3 or 4: return CreateFighter<GA_NpcFightNorm>(record, side);
            case 8: return CreateFighter<GA_NpcFightVirtualPlayer>(record, E_ActorGroup.User);
            case 9 or 14: return CreatePeacefulNpc<GA_NpcCollect>(record, E_ActorGroup.Collect);
            case 17: return CreatePeacefulNpc<GA_NpcTouchKilled>(record, E_ActorGroup.Collect);
            case 20: return CreateCompanion(record);
            case 21: return GAMgr.Instance.RequestPlayer<GA_NpcFightSgzcZZ>(record.ObjID, E_ActorGroup.Player, record);
            default: return null;
        }
    }

    static T CreateFighter<T>(H0406_tagNPCAppear record, E_ActorGroup group) where T : GActorNpcFight, new() =>
        GAMgr.Instance.RequestNPCFight<T>(record.ObjID, record.NPCID, group, record);
    static T CreatePeacefulNpc<T>(H0406_tagNPCAppear record, E_ActorGroup group) where T : GActorNpcNoFight, new() =>
        GAMgr.Instance.RequestNpcNoFight<T>(record.ObjID, record.NPCID, group, record);

    /// <summary>Creates a companion that looks like a player. If the companion's looks are not known yet, a later record brings them.</summary>
    static GA_NpcFightZZPlayer CreateCompanion(H0406_tagNPCAppear record)
    {
        var waiting = GA_NpcFightZZPlayer.s_UnCreateObjIDList;
        bool known = PlayerDatas.Instance.assistModel.GetAssistPlayerInfos().Exists(one => one.ObjID == record.ObjID)
            || LocalSave.GetString("GA_NpcFightZZPlayer_" + record.ObjID) != "";
        if (!known && waiting.Contains(record.ObjID)) DebugEx.LogErrorFormat("不应该存在出现目标再次出现的时候未创建列表中还存在该目标的现象: {0}", record.ObjID);
        else if (!known) waiting.Add(record.ObjID);
        return GAMgr.Instance.RequestPlayer<GA_NpcFightZZPlayer>(record.ObjID, E_ActorGroup.Player, record);
    }
}

public class H0407_tagNPCDisappear : GameNetPackBasic
{
    [WORD] public ushort Count;
    [DWORD(nameof(Count))] public uint[] NPCID;
}

public class DTC0407_tagNPCDisappear : DtcBasic<H0407_tagNPCDisappear>
{
    public override void Done(H0407_tagNPCDisappear record)
    {
        foreach (uint id in record.NPCID ?? [])
        {
            if (GAMgr.Instance.GetBySID(PersonalEnemy.ToClientId(id)) is not { } actor)
            {
                DebugEx.LogWarningFormat("H0407_tagNPCDisappear => Npc找不到: {0}", id);
                continue;
            }
            if (actor is GActorNpcFight { NpcConfig: { } npc } && WorldBossConfig.Has(npc.NPCID))
                BossFakeLineUtility.Instance.RecordSawBoss(npc.NPCID, PlayerDatas.Instance.baseData.FBID);
            GAMgr.Instance.Release(actor);
            GAMgr.Instance.ServerDie(id);
            if (PlayerDatas.Instance.hero is { } hero && hero.petSid == id) hero.petSid = 0;
        }
    }
}

/// <summary>An NPC that a player has summoned comes into view.</summary>
public class H0408_tagPlayerSummonNPCAppear : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Country;
    [DWORD] public uint ObjID, NPCID;
    [WORD] public ushort PosX, PosY;
    [DWORD] public uint HP, HPEx, MaxHP, MaxHPEx;
    [WORD] public ushort Speed, LV;
    [BYTE] public byte OwnerNameLen;
    [Chars(nameof(OwnerNameLen))] public string OwnerName;
}

public class DTC0408_tagPlayerSummonNPCAppear : DtcBasic<H0408_tagPlayerSummonNPCAppear>
{
    public override void Done(H0408_tagPlayerSummonNPCAppear record)
    {
        var actors = GAMgr.Instance;
        if (actors.GetBySID(record.ObjID) is not null || NPCConfig.Get((int)record.NPCID) is not { } npc) return;
        if (npc.NPCType == 23) { PersonalEnemy.Bind(record); return; }
        GActor summoned = npc.NPCType == 14
            ? actors.RequestNpcNoFight<GA_NpcSummonFunc>(record.ObjID, record.NPCID, E_ActorGroup.FuncNpc, record)
            : actors.RequestNPCFight<GA_NpcSummonFight>(record.ObjID, record.NPCID,
            actors.GetBySID(record.PlayerID)?.Group ?? E_ActorGroup.Neutral, record);
        // In a dungeon that this client simulates, the helper already stands beside the hero.
        if (summoned is not GA_NpcSummonFight || !ClientDungeonStageUtility.isClientDungeon) ActorArrival.PlaceLater(summoned, record);
    }
}

public class H0435_tagPetAppear : GameNetPackBasic
{
    [DWORD] public uint PetID, NPCID, PlayerID, PosX, PosY;
    [BYTE] public byte Rank;
}

public class DTC0435_tagPetAppear : DtcBasic<H0435_tagPetAppear>
{
    public override void Done(H0435_tagPetAppear record)
    {
        var actors = GAMgr.Instance;
        if (actors.GetBySID(record.PetID) is GA_Pet oldPet)
        {
            actors.ServerDie(record.PetID);
            actors.Release(oldPet);
        }
        var master = actors.GetBySID(record.PlayerID) as GActorPlayerBase;
        if (master is not null) master.petSid = record.PetID;
        ActorArrival.PlaceLater(actors.RequestNPCFight<GA_Pet>(record.PetID, record.NPCID, master?.Group ?? E_ActorGroup.Neutral, record), record);
    }
}
