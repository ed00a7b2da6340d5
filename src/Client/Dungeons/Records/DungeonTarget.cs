public enum DungeonTargetType { NPC = 1, Exp, Score, Money, Wave, NpcTotal, Stage, NPCDialogue, VictorySumCnt, StageVictoryCnt, Collect, AttackCount }

/// <summary>Something that a stage asks for: what is counted, of which NPC, and how much; below 1 there is no end to it.</summary>
public struct DungeonTarget(DungeonTargetType type, int condition, int value)
{
    public DungeonTargetType targetType = type;
    public int targetCondition = condition, targetValue = value;
}
