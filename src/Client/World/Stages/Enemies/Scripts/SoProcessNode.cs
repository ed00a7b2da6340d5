/// <summary>What a monster of this client does, step by step. The asset is named after his number in the NPC table.</summary>
public partial class SoProcessNode : DataAsset
{
    public List<Node> nodeList = [];

    public class Node
    {
        public ProcessNode.E_ProcessType nodeType;
        public int param;
    }
}

/// <summary>One step. While it is the present one, those after it wait.</summary>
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
    /// <summary>Most are over as soon as they have begun.</summary>
    public virtual bool IsOver() => true;
}
