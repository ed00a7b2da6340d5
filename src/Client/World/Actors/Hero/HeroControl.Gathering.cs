using Vexal.UI;

// A click on an object to gather: the hero walks there and gathers it.
public sealed partial class HeroControl
{
    /// <summary>
    /// The object on which the player has clicked, its server id, how often the hero may still set out for it, and in real time when he next may.
    /// Null after he has begun to gather it or the player has given another order.
    /// </summary>
    (GActorNpcNoFight Target, uint Id, int Tries, float NextTry)? m_ClickedObject;

    /// <summary>Called when the player has clicked on an object. The hero is already on his way if it isn't beside him.</summary>
    internal void GatherOnArrival(GActorNpcNoFight clicked) => m_ClickedObject = (clicked, clicked.ServerInstID, MaxTries, 0);

    /// <summary>When the hero has reached the object, he gathers it as if the player had pressed the button for it.</summary>
    void CheckClickedObject(GA_Hero hero)
    {
        if (m_ClickedObject is not { } clicked) return;
        bool isAttacking = IsAutoFighting(hero) || hero.aiHandler.currentType == E_HeroAIType.KillUntilDie;
        if (isAttacking || GAMgr.Instance.GetBySID(clicked.Id) != clicked.Target || clicked.Tries == 0)
        {
            m_ClickedObject = null;
            return;
        }
        // If a window has opened meanwhile, he waits. The button doesn't work behind it either.
        if (Clocks.Real < clicked.NextTry || GetControlSource(hero) != HeroControlSource.Nobody || !hero.IsIdle() || !hero.CanMove()
            || hero.SkillMgr.CurCastSkill is { SkillCompelete: false } || PrepareHandler.Instance.isPreparing
            || !WindowCenter.Instance.CanSteerHeroByKeys()) return;
        bool isSimulated = clicked.Target is GA_NpcClientCollect;
        // A hit can have stopped him on his way. He then walks on.
        m_ClickedObject = isSimulated || PrepareHandler.IsInReach(hero, clicked.Target) ? null
            : clicked with { Tries = clicked.Tries - 1, NextTry = Clocks.Real + TripDelay };
        // On a long way he can have lost it as his target.
        hero.LockTarget = hero.SelectTarget = clicked.Target;
        int npcId = clicked.Target.NpcConfig?.NPCID ?? 0;
        if (isSimulated) ClientCollectUtility.HandleCallback((int)E_NpcType.Collect, npcId, clicked.Id);
        else PrepareHandler.Instance.HandleCallback((int)E_NpcType.Collect, npcId, (int)clicked.Id);
    }
}
