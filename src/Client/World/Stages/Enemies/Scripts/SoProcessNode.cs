/// <summary>Script of a monster that the client simulates. The asset's name contains the monster's NPC id.</summary>
public partial class SoProcessNode : DataAsset
{
    public List<Node> nodeList = [];

    public class Node
    {
        public ProcessNode.E_ProcessType nodeType;
        public int param;
    }
}

/// <summary>One step of a script. The next one starts when it is over.</summary>
public abstract partial class ProcessNode(GA_NpcClientFightNorm npc, int param)
{
    public enum E_ProcessType
    {
        CommonAttack, CastSkill, AutoAI, Die, BeAttackCount, AttackCount, HpPer, LockHp, OpenDialog, ShowMotion, WaitTime, StopAI,
        PlayEffect, StopEffect, StartPlayerAI, ShowSkillTip, DieNoFall, FallAndRelease, ChangeHitSound,
    }

    protected readonly int intParam = param;
    protected readonly GA_NpcClientFightNorm m_Target = npc;

    public virtual void Init() { }
    public virtual void Update() { }
    public virtual void UnInit() { }
    /// <summary>Most steps are over immediately.</summary>
    public virtual bool IsOver() => true;
}
