/*
 * Turns the coins that the server reports for a dungeon run, a sweep or a help into a result type
 * and a display text. DungeonAssistModel fills the input fields and calls SetNotifyResult, whose
 * steps pass their results on through fields, so their order matters: the VIP percentage goes into
 * the full reward, the earned coins are compared with that to choose the type, and the type
 * decides the text and its arguments.
 */
using Vexal.UI;
using Related = DungeonAssistModel.RelatedToPlayer;

/// <summary>How many assist coins a dungeon run or a help has earned, and the reason if it was less than the full reward.</summary>
public class AssistResult
{
    public const int LiveResult = 1, HistoryResult = 2;

    /// <summary>
    /// The values index texts, and the code adds offsets to them and compares them as ranges. A new
    /// type must fit its group's order and needs its number at the same place in texts:
    /// SelfRealmGetScore is 20 and reads 153.
    /// </summary>
    public enum ResultType
    {
        None, SelfGetScore, SelfGetPartScore, SelfNoGetScoreReason1, SelfNoGetScoreReason2, SelfGetExtraScore, AssistGetScore, AssistGetPartScore,
        AssistNoGetScoreReason2, AssistGetExtraScore, TeamAssistGetScore, TeamAssistGetPartScore, TeamAssistNoGetScoreReason1,
        TeamAssistNoGetScoreReason2,
        TeamAssistGetExtraScore, SweepingGetScore, SweepingGetPartScore, SweepingNoGetScoreReason1, SweepingNoGetScoreReason2, SweepingGetExtraScore,
        SelfRealmGetScore, SelfRealmGetPartScore, SelfRealmNoGetScoreReason1, SelfRealmNoGetScoreReason2, SelfRealmGetExtraScore, AssistRealmGetScore,
        AssistRealmGetPartScore, AssistRealmNoGetScoreReason2, AssistRealmGetExtraScore,
    }

    /// <summary>
    /// Number of the text for each <see cref="ResultType"/>. Its arguments are the caller's name and id, the dungeon, its realm, the coins and
    /// the bonuses. Those that don't apply are left out.
    /// </summary>
    static readonly int[] texts =
    [
        0, 101, 100, 113, 102, 103, 104, 116, 105, 106, 107, 117, 114, 108, 109, 148, 151, 152, 149, 150, 153, 156, 161, 154, 155, 157, 160, 158, 159,
    ];

    public int assistType, callPlayerId, mapId, funcLineId, addXianyuanCoins, addXianyuanCoinsTheory, vipLv, noGetReason, addCoins, addRatioVipLv,
        addRatio;
    public string callPlayerName = "", createTime = "", info = "", addRatioStr = "";
    public Related relatedToPlayer;
    public ResultType resultType;
    public bool isSweep, isNew, isSelf;

    public bool IsAssistOther => callPlayerId != 0;
    /// <summary>
    /// Needs at least one coin, so that nothing earned against a full reward of 0 doesn't count as
    /// full.
    /// </summary>
    public bool IsGetAllAssistCoins => addXianyuanCoins >= addXianyuanCoinsTheory && addXianyuanCoins > 0;
    public bool IsVipAddRatio => addRatioVipLv > 0;
    public bool IsRealmDungeon => mapId == MapIds.RealmFight;

    /// <summary>Chooses the result type and builds the text. Returns false if no table has the dungeon.</summary>
    internal bool SetNotifyResult(DungeonAssistModel model)
    {
        var dungeons = DungeonModel.Instance;
        if (DungeonConfig.Get(dungeons.GetDungeonId(mapId, IsRealmDungeon ? 1 : funcLineId)) is not { } row) return false;
        SetVipBonus();
        CalculateFullReward(model);
        resultType = GetResultType();
        (isNew, isSelf) = (true, resultType is not ResultType.None && !IsAboutOther);
        info = resultType == ResultType.None ? "" : CreateText(model, row.FBName);
        return true;
    }

    void SetVipBonus()
    {
        var levels = VipPrivilegeConfig.GetVipPrivilegeDic((int)VipPrivilegeType.AssistXianYuanCoinsRatioAdd) ?? [];
        if (!levels.Keys.Any(level => level <= vipLv)) return;
        // Takes the highest level in the table that the player has reached: with levels 3 and 6,
        // VIP 5 gets the value of 3. Values are hundredths of a percent, so 2500 becomes 25.
        addRatioVipLv = levels.Keys.Where(level => level <= vipLv).Max();
        addRatio = levels[addRatioVipLv] / 100;
        addRatioStr = addRatio + "%";
    }

    /// <summary>Calculates the full reward, with which the earned coins are compared.</summary>
    void CalculateFullReward(DungeonAssistModel model)
    {
        var rules = DungeonOpenTimeConfig.Get(mapId);
        // Past helps carry no addCoins, so their bonus is derived from the relation.
        int bonus = assistType == HistoryResult ? model.GetAddCoins(relatedToPlayer) : addCoins;
        int common = (assistType == HistoryResult || IsAssistOther ? rules?.HelpPoint : rules?.FBPoint) ?? 0;
        // With 25 percent, 10 common coins and 2 bonus coins this is 1.25 * 12 = 15. A half goes
        // to the even number, so 12.5 gives 12.
        addXianyuanCoinsTheory = (int)MathF.Round((addRatio * 0.01f + 1) * (common + bonus));
    }

    bool IsAboutOther => resultType is >= ResultType.AssistGetScore and <= ResultType.TeamAssistGetExtraScore or >= ResultType.AssistRealmGetScore;
    bool HasBonus => IsVipAddRatio || addCoins >= 1;

    /// <summary>
    /// Each group of result types has the same order: full reward, part of it, none (one or two reasons), full reward with a bonus.
    /// </summary>
    ResultType GetResultType()
    {
        if (isSweep) return ChooseInGroup(ResultType.SweepingGetScore, ResultType.SweepingGetExtraScore, HasBonus);
        if (assistType == LiveResult && IsAssistOther)
            return ChooseInGroup(ResultType.TeamAssistGetScore, ResultType.TeamAssistGetExtraScore, IsVipAddRatio || relatedToPlayer != Related.None);
        if (assistType == LiveResult) return IsRealmDungeon
            ? ChooseInGroup(ResultType.SelfRealmGetScore, ResultType.SelfRealmGetExtraScore, HasBonus)
            : ChooseInGroup(ResultType.SelfGetScore, ResultType.SelfGetExtraScore, HasBonus);
        // The groups for past helps have just one type for no coins, so the bonus type is at
        // offset 3, not 4 as in the groups that ChooseInGroup handles.
        var first = IsRealmDungeon ? ResultType.AssistRealmGetScore : ResultType.AssistGetScore;
        if (!IsGetAllAssistCoins) return first + (addXianyuanCoins < 1 ? 2 : 1);
        return first + (IsVipAddRatio || relatedToPlayer != Related.None ? 3 : 0);
    }

    ResultType ChooseInGroup(ResultType first, ResultType withBonus, bool hasBonus)
    {
        if (IsGetAllAssistCoins) return hasBonus ? withBonus : first;
        if (addXianyuanCoins > 0) return first + 1;
        // Any other reason gives None, for which SetNotifyResult leaves the text empty but still
        // returns true.
        return noGetReason switch { 1 => first + 2, 0 or 2 => first + 3, _ => ResultType.None };
    }

    string CreateText(DungeonAssistModel model, string dungeon)
    {
        List<object?> arguments = [];
        if (IsAboutOther) arguments.AddRange([callPlayerName, callPlayerId]);
        arguments.Add(dungeon);
        if (resultType >= ResultType.SelfRealmGetScore) arguments.Add(GetRealmText());
        // Without coins the bonuses move up one place: AssistGetScore gets name, id, dungeon,
        // coins, bonuses, but AssistNoGetScoreReason2 gets name, id, dungeon, bonuses. The bonuses
        // are passed even if they are empty.
        if (addXianyuanCoins > 0) arguments.Add(addXianyuanCoins);
        arguments.Add(string.Join(", ", GetBonusTexts(model)));
        return Language.Get("DungeonAssist" + texts[(int)resultType], [.. arguments]);
    }

    string GetRealmText() => RealmConfig.Get(funcLineId + 1) is { Name.Length: > 0 } realm
        ? UIHelper.GetRealmColorByLv(funcLineId + 1, $"【{realm.Name}】", true) : "";

    IEnumerable<string> GetBonusTexts(DungeonAssistModel model)
    {
        if (isSelf && addCoins > 0) yield return Language.Get("DungeonAssist115", addCoins);
        // FriendAndAlly takes the friend's text, which matches the coins from GetAddCoins.
        if (IsAssistOther && relatedToPlayer != Related.None)
            yield return Language.Get(relatedToPlayer == Related.Ally ? "DungeonAssist112" : "DungeonAssist111", model.GetAddCoins(relatedToPlayer));
        if (IsVipAddRatio) yield return Language.Get("DungeonAssist110", addRatioVipLv, addRatioStr);
    }
}
