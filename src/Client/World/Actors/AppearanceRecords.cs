/// <summary>Places actors that have just come into view.</summary>
static class ActorArrival
{
    /// <summary>
    /// While the scene loads there is no walk map, so the actor is placed later. While the hero is on another server, or in a dungeon that this
    /// client simulates, actors of the main server are hidden.
    /// </summary>
    internal static void PlaceLater(GActor actor, GameNetPackBasic record)
    {
        bool hidden = record.socketType == ServerType.Main && (CrossServerUtility.IsCrossServer() || ClientDungeonStageUtility.isClientDungeon);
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

    public override void Done(H0434_tagAreaPlayerAppearEx seen)
    {
        var actors = GAMgr.Instance;
        if (actors.GetBySID(seen.PlayerID) is not null) return;
        OpponentInformation.Instance.GetOpponentInformation0434(seen);
        BattleEffectPlayRule.Instance.AddPlayer(seen.PlayerID);
        if (seen.State == Offline) actors.AddOffLinePlayer(seen.PlayerID);
        var player = actors.RequestPlayer<GA_Player>(seen.PlayerID, E_ActorGroup.Player, seen);
        player.SwitchSuit();
        player.ShowCompanions();
        ActorArrival.PlaceLater(player, seen);
        ApplyState(player, seen);
        if (SystemSetting.GetPlayerSyncCount() != 0) actors.OnPlayerSyncCountChange(); else player.ShowOrHideModel(false);
        foreach (var buff in seen.BuffList ?? [])
            StatusMgr.Instance.Request(new()
            {
                ObjType = (byte)GameObjType.gotPlayer, ObjID = seen.PlayerID, BuffType = buff.BuffType, SkillID = buff.SkillID,
                LastTime = buff.RemainTime, OwnerID = buff.OwnerID, OwnerType = buff.OwnerType,
            });
    }

    static void ApplyState(GA_Player player, H0434_tagAreaPlayerAppearEx seen)
    {
        if (seen.IsAlive != Alive)
        {
            player.ActorInfo.serverDie = true;
            player.Die();
        }
        else if (seen.PlayerState == Seated) player.Dazuo();
        else
        {
            PlayerSitHandler.Instance.OnPlayerAppearedStanding(seen.PlayerID);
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
    public override void Done(H0405_tagPlayerDisappear gone)
    {
        foreach (uint id in gone.Players ?? [])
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

    public override void Done(H0406_tagNPCAppear seen)
    {
        if (GAMgr.Instance.GetBySID(seen.ObjID) is not null) return;
        int id = (int)seen.NPCID;
        if (NPCConfig.Get(id) is not { } npc)
        {
            DebugEx.LogErrorFormat("DTC0406_tagNPCAppear => 想要创建的 NpcID: {0} 在配置表中不存在. ", seen.NPCID);
            return;
        }
        if (npc.NPCType is 23 or 24) { PersonalEnemy.Bind(seen); return; }
        if (BossInfoConfig.IsStone(id)) BossFakeLineUtility.Instance.RecordSawStone(id, Hero.FBID);
        if (GA_PlayerXMZZ.xmzzDict.ContainsKey(id)) { GAMgr.Instance.RequestPlayer<GA_PlayerXMZZ>(seen.ObjID, E_ActorGroup.Player, seen); return; }
        if (WorldBossConfig.Has(id)) BossFakeLineUtility.Instance.RecordSawBoss(id, Hero.FBID);
        if (CreateActor(seen, npc) is { } actor and not GActorPlayerBase) ActorArrival.PlaceLater(actor, seen);
    }

    static GActor? CreateActor(H0406_tagNPCAppear seen, NPCConfig npc)
    {
        var side = npc.Country == HeroCountry ? E_ActorGroup.User : E_ActorGroup.Enemy;
        switch (npc.NPCType)
        {
            case 0 or 1 or 99: return CreatePeacefulNpc<GA_NpcFunc>(seen, E_ActorGroup.FuncNpc);
            case 2 or 18 or 22 when npc.IsBoss >= 2:
                var boss = CreateFighter<GA_NpcFightBoss>(seen, side);
                BossShowModel.Instance.OnNpcAppear(npc.NPCID);
                return boss;
            case 2 or 18 or 22 or 3 or 4: return CreateFighter<GA_NpcFightNorm>(seen, side);
            case 8: return CreateFighter<GA_NpcFightVirtualPlayer>(seen, E_ActorGroup.User);
            case 9 or 14: return CreatePeacefulNpc<GA_NpcCollect>(seen, E_ActorGroup.Collect);
            case 17: return CreatePeacefulNpc<GA_NpcTouchKilled>(seen, E_ActorGroup.Collect);
            case 20: return Helper(seen);
            case 21: return GAMgr.Instance.RequestPlayer<GA_NpcFightSgzcZZ>(seen.ObjID, E_ActorGroup.Player, seen);
            default: return null;
        }
    }

    static T CreateFighter<T>(H0406_tagNPCAppear seen, E_ActorGroup group) where T : GActorNpcFight, new() =>
        GAMgr.Instance.RequestNPCFight<T>(seen.ObjID, seen.NPCID, group, seen);
    static T CreatePeacefulNpc<T>(H0406_tagNPCAppear seen, E_ActorGroup group) where T : GActorNpcNoFight, new() =>
        GAMgr.Instance.RequestNpcNoFight<T>(seen.ObjID, seen.NPCID, group, seen);

    /// <summary>Creates a companion that looks like a player. If the companion's looks are not known yet, a later record brings them.</summary>
    static GA_NpcFightZZPlayer Helper(H0406_tagNPCAppear seen)
    {
        var waiting = GA_NpcFightZZPlayer.s_UnCreateObjIDList;
        bool known = PlayerDatas.Instance.assistModel.GetAssistPlayerInfos().Exists(one => one.ObjID == seen.ObjID)
            || LocalSave.GetString("GA_NpcFightZZPlayer_" + seen.ObjID) != "";
        if (!known && waiting.Contains(seen.ObjID)) DebugEx.LogErrorFormat("不应该存在出现目标再次出现的时候未创建列表中还存在该目标的现象: {0}", seen.ObjID);
        else if (!known) waiting.Add(seen.ObjID);
        return GAMgr.Instance.RequestPlayer<GA_NpcFightZZPlayer>(seen.ObjID, E_ActorGroup.Player, seen);
    }
}

public class H0407_tagNPCDisappear : GameNetPackBasic
{
    [WORD] public ushort Count;
    [DWORD(nameof(Count))] public uint[] NPCID;
}

public class DTC0407_tagNPCDisappear : DtcBasic<H0407_tagNPCDisappear>
{
    public override void Done(H0407_tagNPCDisappear gone)
    {
        foreach (uint id in gone.NPCID ?? [])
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
    public override void Done(H0408_tagPlayerSummonNPCAppear seen)
    {
        var actors = GAMgr.Instance;
        if (actors.GetBySID(seen.ObjID) is not null || NPCConfig.Get((int)seen.NPCID) is not { } npc) return;
        if (npc.NPCType == 23) { PersonalEnemy.Bind(seen); return; }
        GActor summoned = npc.NPCType == 14
            ? actors.RequestNpcNoFight<GA_NpcSummonFunc>(seen.ObjID, seen.NPCID, E_ActorGroup.FuncNpc, seen)
            : actors.RequestNPCFight<GA_NpcSummonFight>(seen.ObjID, seen.NPCID, actors.GetBySID(seen.PlayerID)?.Group ?? E_ActorGroup.Neutral, seen);
        ActorArrival.PlaceLater(summoned, seen);
    }
}

public class H0435_tagPetAppear : GameNetPackBasic
{
    [DWORD] public uint PetID, NPCID, PlayerID, PosX, PosY;
    [BYTE] public byte Rank;
}

public class DTC0435_tagPetAppear : DtcBasic<H0435_tagPetAppear>
{
    public override void Done(H0435_tagPetAppear seen)
    {
        var actors = GAMgr.Instance;
        if (actors.GetBySID(seen.PetID) is GA_Pet before)
        {
            actors.ServerDie(seen.PetID);
            actors.Release(before);
        }
        var master = actors.GetBySID(seen.PlayerID) as GActorPlayerBase;
        if (master is not null) master.petSid = seen.PetID;
        ActorArrival.PlaceLater(actors.RequestNPCFight<GA_Pet>(seen.PetID, seen.NPCID, master?.Group ?? E_ActorGroup.Neutral, seen), seen);
    }
}
