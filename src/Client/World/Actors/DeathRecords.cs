using Vexal.UI;

public class H0608_tagNPCDie : GameNetPackBasic
{
    /// <see cref="Reason"/> is the id of the skill that killed the NPC.
    [DWORD] public uint ObjID, Reason;
    [BYTE] public byte KillerType;
    [DWORD] public uint KillerID;
}

/// <summary>An NPC has died. If a skill that is still playing killed it, the NPC falls when that skill hits; otherwise it falls at once.</summary>
public class DTC0608_tagNPCDie : DtcBasic<H0608_tagNPCDie>
{
    const byte NoKiller = 0, Npc = 2;
    /// <summary>When the boss of the hero's last trip dies, the time of that trip is set to so many seconds from now.</summary>
    const float TripTimeOffset = 61;
    /// <summary>A pet's id is its master's id with one more digit, so dividing by 10 gives the master.</summary>
    const uint PetIdFactor = 10;

    static GAMgr Actors => GAMgr.Instance;
    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    public override void Done(H0608_tagNPCDie death)
    {
        if (PersonalEnemy.m_SBindCDict.TryGetValue(death.ObjID, out uint clientId)) { KillClientActor(clientId); return; }
        if (Actors.GetBySID(death.ObjID) is not { } dead) { LogBook.Info("ID:{0} 是空的", death.ObjID); return; }
        ClientSceneManager.Instance.lastDeadPos = dead.Pos;
        if (dead is GActorNpcFight { NpcConfig: { } npc }) RecordBossDeath(npc, death.KillerID);
        dead.SetAnimatorSpeed(1);
        if (dead is GActorNpcNoFight || !dead.HasState(GAStaticDefine.State_DeadHash)) Actors.Release(dead);
        else if (dead is GActorNpcFight or GA_NpcFightSgzcZZ or GA_PlayerXMZZ) KillActor((GActorFight)dead, death);
        Actors.ServerDie(death.ObjID);
    }

    /// <summary>The server reports the death of an enemy whom this client simulates.</summary>
    static void KillClientActor(uint id)
    {
        if (Actors.GetBySID(id) is not GActorFight dead) return;
        (dead.ActorInfo.SyncServerHp, dead.ActorInfo.SyncServerHpEx) = (0, 0);
        dead.ActorInfo.ReduceHp(GActorInfo.FullHp);
        ClientSceneManager.Instance.lastDeadPos = dead.Pos;
        Actors.ServerDie(id);
        dead.Die();
        dead.ActorInfo.serverDie = true;
        Actors.DoDelayDie(dead);
        if (dead is GA_PVPClientPlayer) GA_PVPClientPlayer.Result(true);
        Hero?.ClearTarget(dead);
    }

    static void RecordBossDeath(NPCConfig npc, uint killer)
    {
        var travel = MapTransferUtility.Instance;
        if (travel.lastMoveToWorldBossNpcID == npc.NPCID)
            (travel.lastMoveToWorldBossNpcID, travel.lastMoveToWorldBossTime) = (0, Clocks.Real + TripTimeOffset);
        var lines = BossFakeLineUtility.Instance;
        if (lines.recordBossId == npc.NPCID) lines.ClearBossRecord();
        if (npc.IsBoss > 1 && killer == PlayerDatas.Instance.PlayerId) lines.RecordBossKillTime(npc.NPCID, Clocks.Now);
    }

    static void KillActor(GActorFight dead, H0608_tagNPCDie death)
    {
        StatusMgr.Instance.ReleaseActor(death.ObjID);
        if (Hero is { } hero)
        {
            if (hero.SelectTarget == dead) SelectionManager.Release(SelectionManager.E_Type.Red);
            if (hero.LockTarget == dead) hero.LockTarget = null;
        }
        if (dead.State == E_ActorState.AutoRun) dead.StopPathFind();
        dead.ActorInfo.serverDie = true;
        dead.ReleaseName();
        dead.ReleaseShadow();
        dead.SkillMgr.Clear();
        Actors.DoDelayDie(dead);
        var killer = Actors.GetBySID(death.KillerID) as GActorFight;
        bool amongNpcs = death.KillerType is NoKiller or Npc && dead.ActorType == GameObjType.gotNPC;
        if (death.Reason != 0 && !amongNpcs && killer is null) { dead.Die(); return; }
        // The killing skill is still playing. Its hit will start the death animation.
        if (death.Reason != 0 && (!amongNpcs || killer is GA_NpcSummonFight) && killer!.SkillMgr.Get((int)death.Reason) is { SkillCompelete: false })
            return;
        dead.Die(killer is GA_Pet ? death.KillerID / PetIdFactor : death.KillerID, 0, (byte)HurtAttackType.Normal);
    }
}

public class H0609_tagPlayerDie : GameNetPackBasic
{
    [DWORD] public uint PlayerID, KillerID;
    [BYTE] public byte KillerType;
}

/// <summary>A player has died. It may be the hero.</summary>
public partial class DTC0609_tagPlayerDie : DtcBasic<H0609_tagPlayerDie>
{
    /// <summary>Effect that plays when the hero is expelled from the dungeon of the elder gods.</summary>
    const int ExpelEffect = 3040;

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(H0609_tagPlayerDie death)
    {
        PlayerDeadModel.Instance.PlayerDie(death.PlayerID);
        if (GAMgr.Instance.GetBySID(death.PlayerID) is not GActorPlayerBase dead) return;
        if (dead.State == E_ActorState.AutoRun) dead.StopPathFind();
        dead.StopRush();
        if (death.KillerID == Data.PlayerId) GA_Hero.KillPlayer(death.PlayerID, dead.ActorInfo.PlayerName);
        if (dead is GA_Hero hero) StopHero(hero);
        dead.ActorInfo.serverDie = true;
        dead.ActorInfo.ResetHp(0, 0, -1, -1);
        dead.Die(0, -1, (byte)HurtAttackType.Normal);
        if (dead is GA_Hero deadHero)
        {
            if (death.KillerType == 0 && DungeonModel.Instance.IsElderGodExpel())
                SFXPlayUtility.Instance.PlayEffectAsync(ExpelEffect, deadHero, 1);
            return;
        }
        (dead as GA_Player)?.StopMoveToPosition();
        Data.hero?.ClearTarget(dead);
    }

    static void StopHero(GA_Hero hero)
    {
        hero.Behaviour.StopKillUntilDieAI();
        Data.ShowHeroHp(0);
    }
}

public class H0419_tagPlayerReborn : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
    [WORD] public ushort PosX, PosY;
}

/// <summary>A player has been revived.</summary>
public partial class DTC0419_tagPlayerReborn : DtcBasic<H0419_tagPlayerReborn>
{
    const byte AtSafePlace = 0, ForDiamonds = 2, ForCharm = 3;

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(H0419_tagPlayerReborn revival)
    {
        PlayerDeadModel.Instance.RebornSuccess(revival);
        if (GAMgr.Instance.GetBySID(revival.PlayerID) is GActorPlayerBase player) RevivePlayer(player, revival);
        if (revival.PlayerID != Data.PlayerId || Data.hero is not { } hero) return;
        CheckAutoFight(hero, revival);
    }

    static void RevivePlayer(GActorPlayerBase player, H0419_tagPlayerReborn revival)
    {
        player.SelectTarget = null;
        // Otherwise another player would walk back to the place where he has died.
        (player as GA_Player)?.StopMoveToPosition();
        player.InitBornPos(revival.PosX, revival.PosY);
        var info = player.ActorInfo;
        info.serverDie = false;
        // An attack that began before the death can still end now. It shows the health that the server last reported.
        (info.SyncServerHp, info.SyncServerHpEx) = (info.MaxHp, info.MaxHpEx);
        info.ResetHp((int)info.MaxHp, (short)info.MaxHpEx, -1, -1);
        player.StopPathFind();
        player.IdleImmediate();
        player.State = E_ActorState.Idle;
    }

    /// <summary>A hero who has fought automatically goes on if his settings and the kind of revival allow it.</summary>
    static void CheckAutoFight(GA_Hero hero, H0419_tagPlayerReborn revival)
    {
        (Data.baseData.PosX, Data.baseData.PosY) = (revival.PosX, revival.PosY);
        hero.LockTarget = null;
        bool openMap = DungeonStage.CurrentMapType == MapType.OpenCountry;
        if (revival.Type == AtSafePlace && !openMap && GeneralDefine.RebornAutoFightMapID.Contains(Data.baseData.MapID))
            HeroControl.Instance.BeginFight(hero);
        else if (revival.Type is not (ForDiamonds or ForCharm)
            || openMap && !HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoReborn))
        {
            hero.Behaviour.StopHandupAI();
            // In a dungeon his order stays. He goes on with it when the player is back.
            if (PlayerDeadModel.Instance.IsUnattendedVictim) hero.Behaviour.StopFighting();
        }
    }
}
