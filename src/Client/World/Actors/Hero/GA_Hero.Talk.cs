// Whom the player has clicked on.
public partial class GA_Hero
{
    /// <summary>Marks him; once marked, goes and fights him.</summary>
    public void Attack(GActorNpcFight target)
    {
        bool again = LockTarget == target;
        LockTarget = SelectTarget = target;
        if (again && target.CanAtked()) Behaviour.StartKillUntilDieAI(-1);
        else CallLockTargetChanged(target.ServerInstID);
    }
}
