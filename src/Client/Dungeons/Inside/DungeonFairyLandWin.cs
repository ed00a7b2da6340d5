namespace Vexal.UI;

/// <summary>Progress in the fairy land dungeon, and the bonuses that the hero has there.</summary>
public class DungeonFairyLandWin : Window
{
    const int BonusPerMember = 10, UnitsPerPercent = 100, EffectUnit = 10000;

    List<Label> targetTextList = [];
    Label m_FairyLandUpperTip;

    static DungeonModel Model => DungeonModel.Instance;
    static TeamModel Team => TeamModel.Instance;

    protected override void OnPreOpen()
    {
        Model.dungeonFairyLandChangeEvent += DrawMission;
        Model.dungeonInspireLvEvent += DrawInspire;
        BuffModel.Even_ObjAddBuf += OnBuff;
        BuffModel.Even_ObjDelBuff += OnBuff;
        Team.myTeamRefreshEvent += DrawTeam;
        DrawMission();
        DrawInspire();
        DrawPotion();
        DrawTeam();
    }

    protected override void OnPreClose()
    {
        Model.dungeonFairyLandChangeEvent -= DrawMission;
        Model.dungeonInspireLvEvent -= DrawInspire;
        BuffModel.Even_ObjAddBuf -= OnBuff;
        BuffModel.Even_ObjDelBuff -= OnBuff;
        Team.myTeamRefreshEvent -= DrawTeam;
    }

    protected override void OnActived()
    {
        base.OnActived();
        DrawUpperTip();
    }

    void OnBuff()
    {
        DrawPotion();
        DrawUpperTip();
    }

    void DrawMission()
    {
        var mission = Model.mission;
        targetTextList[0].Text = Language.Get("FairyLand_Func8", mission.wheel, mission.passAllCnt);
        targetTextList[1].Text = Language.Get("FairyLand_Func7", mission.npcTotal, mission.npcTotalNeed);
        targetTextList[2].Text = Language.Get("FairyLand_Func6", UIHelper.ReplaceLargeNum(mission.totalExp));
    }

    static string FormatBonus(string nameKey, int percent) => $"{Language.Get(nameKey)}: <color=#00ff00>+{percent}%</color>";
    static string FormatMissingBonus(string nameKey, string reasonKey) => $"{Language.Get(nameKey)}: {Language.Get(reasonKey)}";

    void DrawInspire()
    {
        int level = Model.GetDungeonInspireLevel(0);
        targetTextList[3].Text = level > 0 ? FormatBonus("Courage_Line", level * Model.GetDungeonInspireUpper(MapIds.FairyLand))
            : FormatMissingBonus("Courage_Line", "FairyLand_Func4");
    }

    void DrawPotion()
    {
        int skill = DungeonLiquidModel.Instance.liquidItems.Select(static item => ItemConfig.Get(item)?.AddSkill1 ?? 0)
            .FirstOrDefault(BuffModel.Instance._BuffDic.ContainsKey);
        targetTextList[4].Text = skill != 0 && SkillConfig.Get(skill) is { } row ? FormatBonus("FairyLand_Func1", row.EffectValue11 / UnitsPerPercent)
            : FormatMissingBonus("FairyLand_Func1", "FairyLand_Func2");
    }

    void DrawTeam()
    {
        int mates = Team.myTeam.GetOnlineMemberCount() - 1;
        targetTextList[5].Text = mates > 0 ? $"{Language.Get("FairyLand_Func5")}<color=#00ff00>+{mates * BonusPerMember}%</color>"
            : Language.Get("FairyLand_Func5") + Language.Get("FairyLand_Func2");
    }

    void DrawUpperTip()
    {
        int skill = GeneralDefine.fairyLandBuffId;
        if (SkillConfig.Get(skill) is { } row)
            m_FairyLandUpperTip.Text = UIHelper.ReplaceNewLine(Language.Get("XjmjAddHarm2", GeneralDefine.fairyLandBuffCondition,
                row.EffectValue11 / EffectUnit + 1));
        m_FairyLandUpperTip.SetActive(BuffModel.Instance._BuffDic.ContainsKey(skill));
    }
}
