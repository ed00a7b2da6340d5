using Vexal.UI;

// Reports skills to the server, and calculates the damage of monsters that this client simulates.
public partial class HeroBehaviour
{
    const int ChanceEffectId = 4004, StatusSkillType = 22, ImmortalAIType = 198;

    readonly List<CB405_tagCMSuperAtk.tagSkillPosHurtObj> _serverHurtList = [];

    void ReportSkill(Skill skill, SkillConfig row)
    {
        _serverHurtList.Clear();
        for (int i = 0; i < skill.hitTargetList.Count; i++)
        {
            if (GAMgr.Instance.GetByCID(skill.hitTargetList[i]) is GActorFight target)
            {
                // The simulated opponent dodges the skill.
                if (target is GA_PVPClientPlayer rival && rival.TryDodge(row)) GAStaticDefine.PopHp(hero, rival, (byte)HurtAttackType.Miss, 0);
                else AddHurt(skill, target, i);
            }
            else LogBook.Info("<color=red>找到的目标对象: C:{0} 为空....</color>", skill.hitTargetList[i]);
        }
        if (AdventureStage.IsInAdventureStage) return;
        var (heroCell, targetCell) = (UserInputHandler.ToServerCell(hero.Pos), UserInputHandler.ToServerCell(skill.targetPosition));
        // In a dungeon that this client simulates, the server only knows the position where the hero entered.
        if (ClientDungeonStageUtility.isClientDungeon) heroCell = targetCell = LastServerCell;
        GameNetSystem.Instance.SendToHeroServer(new CB405_tagCMSuperAtk
        {
            SkillID = (ushort)SkillHelper.Instance.GetSkillID(row.SkillTypeID), PosX = heroCell.X, PosY = heroCell.Y, TagPosX = targetCell.X,
                TagPosY = targetCell.Y,
            WorldTick = Data.GetWorldTick(), HurtCount = (ushort)_serverHurtList.Count, HurtList = [.. _serverHurtList],
        });
        skill.WaitForConfirmation();
    }

    static (ushort X, ushort Y) LastServerCell =>
        ((ushort)(int)(GA_Hero.MapOffset.X + GA_Hero.recordServerPos.X), (ushort)(int)(GA_Hero.recordServerPos.Z + GA_Hero.MapOffset.Z));

    void AddHurt(Skill skill, GActorFight target, int hitIndex)
    {
        ClientSceneManager.Instance.lastDeadPos = target.Pos;
        uint linkedServerId = target is GA_NpcClientFightNorm or GA_PVPClientPlayer ? PersonalEnemy.GetPersionEnemySID(target.ServerInstID) : 0;
        var hurt = new CB405_tagCMSuperAtk.tagSkillPosHurtObj
        {
            ObjType = (byte)(target is GA_PlayerXMZZ or GA_PVPClientPlayer ? GameObjType.gotNPC : target.ActorType),
            ObjID = linkedServerId != 0 ? linkedServerId : target.ServerInstID,
        };
        if (m_ClientFightEnable && IsDamagedByClient(target, linkedServerId != 0))
        {
            uint value = 0;
            byte kind = 0;
            AttackHandler.CalculateDamage(hero, target, skill, hitIndex, ref value, ref kind);
            var info = target.ActorInfo;
            info.SyncServerHp = info.Hp >= value ? info.Hp - value : 0;
            (hurt.AttackType, hurt.HurtHP) = (kind, value);
            skill.hurtClientList.Add(CreateHurt(target, kind, value, 0));
        }
        _serverHurtList.Add(hurt);
    }

    static AttackHandler.HurtObjs CreateHurt(GActorFight target, byte kind, uint value, ulong remainingHp) => new()
    {
        ObjType = (byte)target.ActorType, ObjID = target.ServerInstID, clientInstID = target.ClientInstID, AttackType = kind,
        HurtHP = value, RealHurtHP = value, CurHP = remainingHp,
    };

    /// <summary>True if this client calculates the damage. For bosses and other players only the server does.</summary>
    static bool IsDamagedByClient(GActorFight target, bool isLinked)
    {
        // A hit throws a rider off the mount.
        if (target is GA_Player { MovingState: E_MovingState.Ride } rider) rider.SwitchHorse(0);
        return !isLinked && target switch
        {
            GA_NpcFightSgzcZZ or GA_PVPClientPlayer => true,
            GActorNpcFight npc => npc.NpcConfig is { IsBoss: 0 },
            _ => target.ActorType != GameObjType.gotPlayer,
        };
    }

    /// <summary>Monsters that exist only on this client lose health at once and may die.</summary>
    void DamageClientMonsters(Skill skill)
    {
        for (int i = 0; i < skill.hitClientBattleTargetList.Count; i++)
        {
            if (GAMgr.Instance.GetByCID(skill.hitClientBattleTargetList[i]) is not GActorFight target
                || PersonalEnemy.GetPersionEnemySID(target.ServerInstID) != 0)
                continue;
            uint hurt = 0;
            byte kind = 0;
            AttackHandler.CalculateDamage(hero, target, skill, i, ref hurt, ref kind);
            ulong hp = target.ActorInfo.RealHp, remainingHp = hp >= hurt ? hp - hurt : 0;
            target.ActorInfo.SyncServerHp = remainingHp;
            (target as GA_NpcClientFightNorm)?.BeAttacked();
            HandleExpertSkill(skill.id, hero.ServerInstID, target.ServerInstID);
            skill.hurtClntFightNpcList.Add(CreateHurt(target, kind, hurt, remainingHp));
            if (target is not GA_NpcClientFightNorm monster) continue;
            if (hurt >= hp && monster is { lockHp: <= 0, NpcConfig: { AIType: not ImmortalAIType } }) Kill(monster);
            else AddStatuses(skill, monster);
        }
    }

    static void AddStatuses(Skill skill, GActorFight monster)
    {
        StatusMgr.Instance.AddSkillStatus(monster, skill.skillInfo.config);
        StatusMgr.Instance.AddSkillStatus(monster, SkillHelper.Instance.GetExpertSkill(skill.id)?.config);
    }

    /// <summary>Declares a monster dead that only this client knows. The hero's hits then play its death.</summary>
    internal void Kill(GActorFight victim)
    {
        (victim.KillerServerInstID, victim.ActorInfo.serverDie) = (hero.ServerInstID, true);
        GAMgr.Instance.ServerDie(victim.ServerInstID);
        GAMgr.Instance.DoDelayDie(victim);
        hero.ClearTarget(victim);
        if (victim is GA_NpcClientFightNorm { belongEventID: not -1, NpcConfig: { } npc })
            ClientSceneManager.Instance.NpcDead(victim.belongEventID, victim, npc.NPCID);
        ClientSceneManager.Instance.lastDeadPos = victim.Pos;
    }

    /// <summary>An expert skill is an improved form of a main skill. It may put a status on the target.</summary>
    public void HandleExpertSkill(int skillID, uint aSid, uint tSid)
    {
        if (!TreasureSkillModel.Instance.TryGetExpertSkill(skillID, out int expert)) return;
        var info = SkillHelper.Instance.Get(expert);
        if (info.effectValue.TryGetValue(ChanceEffectId, out var chance) && Chance.Int(0, 10000) > chance.value1) return;
        if (info.config is { SkillType: StatusSkillType } row) StatusMgr.Instance.AddClientBuff(tSid, expert, aSid, 0, row.LastTime6);
    }
}
