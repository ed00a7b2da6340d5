// Reactions to the player's clicks on other actors.
public partial class GA_Hero
{
    /// <summary>Selects a monster. If it is already locked, the hero attacks it.</summary>
    public void Attack(GActorNpcFight target)
    {
        bool wasLocked = LockTarget == target;
        LockTarget = SelectTarget = target;
        if (wasLocked && target.CanAtked()) Behaviour.StartKillUntilDieAI(-1);
        else CallLockTargetChanged(target.ServerInstID);
    }
}
