using Vexal.UI;

/// <summary>One goal of a dungeon stage with its text and the hero's progress.</summary>
/// <param name="Npcs">All NPCs that count, for goals about gathering or attacking. Other goals use <paramref name="Npc"/>.</param>
readonly record struct DungeonGoal(DungeonTargetType Type, string Text, int Npc, int[] Npcs, int Value)
{
    const string NpcName = "@NPCName@";

    static DungeonModel Model => DungeonModel.Instance;

    internal static DungeonHintConfig? GetHint(int map, int line) =>
        DungeonHintConfig.Get(Model.GetDungeonHintId(Model.GetDataMapIdByMapId(map), line));
    internal static int Stage => Math.Max(Model.mission.step, 1) - 1;

    /// <summary>Returns the element for a stage. Beyond the end of the list it returns the last or the first element.</summary>
    internal static T? GetForStage<T>(T[]? list, int stage, bool lastStays) => list is not { Length: > 0 } ? default
        : stage < list.Length ? list[stage] : list[lastStays ? ^1 : 0];

    internal static IEnumerable<DungeonGoal> GetGoals(DungeonHintConfig hint, bool lastStays)
    {
        (int Type, string[] Words, int[] Npcs, int[] Values)[] all =
        [
            (hint.targetType1, hint.targetDescription1, hint.NPC1ID, hint.targetValue1),
            (hint.targetType2, hint.targetDescription2, hint.NPC2ID, hint.targetValue2),
            (hint.targetType3, hint.targetDescription3, hint.NPC3ID, hint.targetValue3),
        ];
        int stage = Stage;
        return all.Take(hint.targetNum).Select(goal =>
        {
            int npc = GetForStage(goal.Npcs, stage, lastStays);
            string words = GetForStage(goal.Words, stage, lastStays) ?? "";
            if (npc != 0 && words.Contains(NpcName)) words = words.Replace(NpcName, NPCConfig.Get(npc)?.charName ?? NpcName);
            return new DungeonGoal((DungeonTargetType)goal.Type, words, npc, goal.Npcs ?? [], GetForStage(goal.Values, stage, lastStays));
        });
    }

    internal long Count
    {
        get
        {
            var (mission, npc) = (Model.mission, Npc);
            return Type switch
            {
                DungeonTargetType.NPC => npc == 0 ? 0 : Array.Find(mission.npc ?? [], one => one.NPCID == npc).killCnt,
                DungeonTargetType.Exp => mission.totalExp,
                DungeonTargetType.Score => mission.score,
                DungeonTargetType.Money => mission.money is [var first, ..] ? first.moneyValue : 0,
                DungeonTargetType.Wave => mission.wheel,
                DungeonTargetType.NpcTotal => mission.npcTotal,
                DungeonTargetType.Stage => mission.step,
                DungeonTargetType.NPCDialogue => mission.talkOver,
                DungeonTargetType.VictorySumCnt => HeavenBattleInfo.Instance.WinCnt,
                DungeonTargetType.StageVictoryCnt => mission.winCnt,
                DungeonTargetType.Collect => Npcs.Sum(Model.GetDugneonNpcCollectCount),
                DungeonTargetType.AttackCount => Model.GetDungeonNpcAttackCount(npc),
                _ => 0,
            };
        }
    }

    /// <summary>True if the text still contains the placeholder for an NPC's name, because the tables don't have this NPC.</summary>
    internal bool HasUnknownNpc => Text.Contains(NpcName);

    /// <summary>Note behind the experience when the hero can't gain more.</summary>
    internal string FullExpNote => Type == DungeonTargetType.Exp && Model.mission.isFullExp == 1 ? "  " + Language.Get("FullExp") : "";
    internal float Progress => Value > 0 ? Math.Clamp((float)Count / Value, 0, 1) : 0;
}
