using Kind = Vexal.UI.TaskFeedbackType;

namespace Vexal.UI;

// Checks the requirement of a quest, and which ways to meet it would help now.
public partial class TaskFeedbackModel
{
    const int Done = 3;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static PackModel Packs => PackModel.Instance;
    static ReikiRootModel Roots => ReikiRootModel.Instance;
    static EquipModel Equips => EquipModel.Instance;

    /// <param name="missingIndex">Index of the missing requirement. It selects the notice and the ways to show.</param>
    public bool IsSatisfyCondition(TaskFeedback feedback, out int missingIndex)
    {
        missingIndex = 0;
        int needed = TaskFeedbackConfig.Get(feedback.taskId)?.condition ?? 0;
        switch (feedback.type)
        {
            case Kind.FightPower or Kind.FightPowerSideTask: return Hero.FightPoint >= (ulong)needed;
            case Kind.SideTask: return IsSatisfySideTask(feedback.sideTasks, out missingIndex);
            case Kind.ReikiPoint:
                if (Roots.GetReikiRootTotalPointWithFree() < needed) return false;
                missingIndex = 1;
                return (feedback.reikiRoots?.GetValueOrDefault(Hero.Job) ?? []).All(static root => Roots.GetReikiRootPoint(root[0]) >= root[1]);
            case Kind.Equip: return feedback.equipCondition is [var level, var quality, ..] && Packs.GetItems(PackType.Item,
                new() { levels = [level], qualitys = [quality], equipTypes = EquipModel.realmEquipTypes, jobs = [Hero.Job] }) is { Count: > 0 };
            case Kind.Copper: return Hero.allCopper >= (ulong)needed;
            case Kind.Guide: return true;
            case Kind.ItemCount:
                return feedback.items?.All(static item => Packs.GetItemCountByID(PackType.Item, item.id, true) >= item.count) != false;
            case Kind.SkyTowerFightPoint:
                bool hasPower = SkyTowerConfig.Get(needed) is { } floor && Hero.FightPoint >= (ulong)floor.fightPower;
                if (!hasPower && feedback.totalPoints > 0 && Roots.GetReikiRootTotalPointWithFree() < feedback.totalPoints) missingIndex = 1;
                return hasPower;
            case Kind.DemonTreasure: return TreasureModel.Instance.CanFaceDemon(needed);
            case Kind.AlchemyItem: return CanUseRecipe(needed);
            case Kind.HasFairy: return Hero.FamilyId != 0;
            default: return false;
        }
    }

    /// <summary>True if the hero has no active quest in any of the ranges.</summary>
    static bool IsSatisfySideTask(int[][]? ranges, out int activeQuest)
    {
        activeQuest = Tasks.SideQuestsDic.Keys.FirstOrDefault(quest => Array.Exists(ranges ?? [], range => range[0] <= quest && quest <= range[1]));
        return activeQuest == 0;
    }

    static bool CanUseRecipe(int recipe)
    {
        var alchemy = AlchemyModel.Instance;
        return alchemy.IsGraspRecipe(recipe) ? alchemy.GetStoveState(recipe) != 0 || alchemy.IsAlchemyEnoughMaterial(recipe, out _)
            : alchemy.TryLearn(recipe, out _);
    }

    static bool TryGetSatisfyConditionFuncs(int[] group, out List<int> functionIds) =>
        (functionIds = [.. group.Where(IsSatisfyFuncConfition)]).Count > 0;

    static bool IsSatisfyFuncConfition(int functionId) => TaskFeedbackFuncConfig.Get(functionId) is { } row && row.type switch
    {
        1 => row.itemCondition.All(static item => Packs.GetItemCountByID(PackType.Item, item.x, true) >= item.y),
        2 => Roots.freePoint > 0,
        3 => Equips.GetUnLockedEquipSets().Exists(static level => Equips.ExistBetterEquip(level)),
        4 => Tasks.TryGetTaskData(row.condition, out var task) && task.MissionState != Done,
        5 => EquipStrengthModel.Instance.ExistAnySatisfyStrengh(),
        6 => CanUseRecipe(row.condition),
        7 => !row.excludeFuncs.Any(other => other != functionId && IsSatisfyFuncConfition(other)),
        10 => row.expertSkills.Any(static skill => TreasureSkillModel.Instance.IsSatisfyLevelUpSkill(skill.x, skill.y, skill.z)),
        11 => row.condition != 0 && TreasureModel.Instance.TryGetTreasure(row.condition, out var treasure)
            && treasure.state != TreasureState.Collected,
        _ => true,
    };
}
