public enum DungeonTargetType { NPC = 1, Exp, Score, Money, Wave, NpcTotal, Stage, NPCDialogue, VictorySumCnt, StageVictoryCnt, Collect, AttackCount }

/// <summary>A goal of a dungeon stage: what is counted, for which NPC, and the number to reach. Below 1 there is no limit.</summary>
public struct DungeonTarget(DungeonTargetType type, int condition, int value)
{
    public DungeonTargetType targetType = type;
    public int targetCondition = condition, targetValue = value;
}
