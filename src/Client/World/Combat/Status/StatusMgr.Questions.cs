using EffectValue = SkillHelper.EffectValue;

// Questions about an actor's statuses. They are asked several times a frame, so they don't allocate memory.
public partial class StatusMgr
{
    List<Status_Base> GetStatuses(uint sid) => m_StatusDict.GetValueOrDefault(sid) ?? noStatuses;
    static readonly List<Status_Base> noStatuses = [];

    public Status_Base? Get(uint sid, int buffID)
    {
        foreach (var status in GetStatuses(sid)) if (status.SkillID == buffID) return status;
        return null;
    }

    public bool IsExist(uint sid, int buffID) => Get(sid, buffID) is not null;
    /// <summary>True if the items of a boss belong to this player.</summary>
    public bool IsExistBossBelong(uint sid) => IsExist(sid, bossBelongBuffID);

    /// <summary>Adds the skill ids of all statuses on an actor to the list.</summary>
    public void GetBuffIds(uint sid, List<int>? buffList) { if (buffList is not null) foreach (var status in GetStatuses(sid)) buffList.Add(status.SkillID); }

    public bool CanMove(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanMove()) return false; return true; }
    [PublicApi] public bool CanRide(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanRide()) return false; return true; }
    [PublicApi] public bool CanCollect(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanCollect()) return false; return true; }
    public bool CanSit(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanSit()) return false; return true; }
    [PublicApi] public bool CanCatch(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanCatch()) return false; return true; }
    [PublicApi] public bool CanFish(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanFish()) return false; return true; }
    [PublicApi] public bool CanDance(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanDance()) return false; return true; }
    [PublicApi] public bool CanLook(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanLook()) return false; return true; }
    [PublicApi] public bool CanUseItem(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanUseItem()) return false; return true; }
    public bool CanCastSkill(uint sid) { foreach (var status in GetStatuses(sid)) if (!status.CanUseSkill()) return false; return true; }

    /// <summary>True if no status forbids skills of this skill's series.</summary>
    public bool CanAttack(uint sid, SkillConfig? config)
    {
        foreach (var status in GetStatuses(sid)) if (!status.CanAttack(config?.SkillOfSeries ?? 0)) return false;
        return true;
    }

    public bool IsInvincible(uint sid) => TryGetSkillEffectValue(sid, InvincibleEffect, out _);
    public bool IsInvisible(uint sid) => TryGetSkillEffectValue(sid, InvisibleEffect, out _);

    public bool TryGetSkillEffectValue(uint sid, int skillEffectID, out EffectValue effectValue)
    {
        foreach (var status in GetStatuses(sid)) if (GetEffects(status.SkillID).TryGetValue(skillEffectID, out effectValue)) return true;
        effectValue = default;
        return false;
    }

    /// <param name="attackSID">Server id of the attacker who caused the burning; 0 for any.</param>
    public bool IsBurning(uint targetSID, uint attackSID)
    {
        foreach (var status in GetStatuses(targetSID))
            if ((attackSID == 0 || status.CasterSid == attackSID) && GetEffects(status.SkillID).ContainsKey(BurningEffect)) return true;
        return false;
    }
}
