public enum E_SkillCastTarget
{
    None, Self, TeamMate, Friend, CanAttacked, SelfAndFriend, PlayerDeadBody, UnDeadPlayer, CanAttackedMonster, CanAttackedPlayer, All,
    PetToOwner, SummonToOwner, Monster, FriendNpc,
}

public static partial class AttackHandler
{
    [StandIn("whom a skill is for")]
    public static bool CanAttack(E_SkillCastTarget castTarget, GActorFight? caster, GActorFight? target) => target?.CanAtked() == true;
}
