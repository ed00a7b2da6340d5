// Whom the player has clicked on.
public partial class GA_Hero
{
    /// <summary>Marks him; once marked, goes and fights him.</summary>
    public void Attack(GActorNpcFight target)
    {
        bool again = LockTarget == target;
        LockTarget = SelectTarget = target;
        if (again && target.CanAtked()) Behaviour.StartKillUntilDieAI(-1);
    }

    /// <summary>Goes to somebody; when he is there, the talk begins.</summary>
    public void TalkTo(GActorNpcNoFight partner)
    {
        LockTarget = SelectTarget = partner;
        float near = Earshot(partner);
        if (MathUtility.DistanceSqrtXZ(partner.Pos, Pos) <= near * near) { Greet(); return; }
        OnPathFindStop -= Greet;
        OnPathFindStop += Greet;
        MoveToTarget(partner, near * 0.9f, false);
    }

    static float Earshot(GActorNpcNoFight partner) => GeneralDefine.CloseNpcDist + (partner.NpcConfig?.ModelRadius ?? 0);

    /// <summary>His way has ended: beside his partner, or because the player took him elsewhere.</summary>
    void Greet()
    {
        const float Spare = 0.6f;
        OnPathFindStop -= Greet;
        MapTransferUtility.Instance.Clear();
        if (SelectTarget is not GActorNpcNoFight { NpcConfig: { } npc } partner || Vector3.Distance(partner.Pos with { Y = Pos.Y }, Pos) > Earshot(partner) + Spare) return;
        Forward = destForward = MathUtility.ForwardXZ(partner.Pos, Pos);
        partner.Forward = -Forward;
        Vexal.UI.ModelCenter.Instance.GetModel<Vexal.UI.TaskModel>().NpcInterac(npc.NPCType, npc.NPCID, partner.ServerInstID);
    }
}
