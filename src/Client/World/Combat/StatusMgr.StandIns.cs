public partial class StatusMgr
{
    [StandIn("what statuses forbid")] public bool CanMove(uint sid) => true;
    [StandIn("what statuses forbid")] public bool CanAttack(uint sid, SkillConfig skill) => true;
    [StandIn("what statuses forbid")] public bool CanCastSkill(uint sid) => true;
    [StandIn("what statuses forbid")] public bool IsInvincible(uint sid) => false;
    [StandIn("what statuses forbid")] public bool IsInvisible(uint sid) => false;
    [StandIn("statuses of this client")] public void AddClientBuff(uint sid, int skillID, uint casterSid, int type, int lastTime) { }
    /// <summary>The hero may not use skills for so many seconds; he may again.</summary>
    [StandIn("what statuses forbid")] public event Action<float>? OnGainCantCastSkillStatus { add { } remove { } }
    [StandIn("what statuses forbid")] public event Action? OnReleaseCantCastSkillStatus { add { } remove { } }
}
