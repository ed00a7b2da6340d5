using Client.Tests.Assets;

namespace Client.Tests.HeroData;

public class GeneralDefineTests
{
    static List<string> CollectErrors(Action work)
    {
        using var faults = new Complaints(LogKind.Warning);
        work();
        return faults;
    }

    [Fact]
    public void All_settings_of_the_game_are_valid() => Fresh.Run(static () =>
    {
        Assert.Empty(CollectErrors(() =>
        {
            FuncConfigConfig.Init(sync: true);
            GeneralDefine.Init();
        }));
        Assert.Equal((100, 2, 3f, 1f),
            (GeneralDefine.playerMaxLevel, GeneralDefine.GetPackTypeByItemType(1), GeneralDefine.autoRideHorse, GeneralDefine.ClientPvpAttributePer));
        Assert.Equal("HeadMage", GeneralDefine.GetJobHeadPortrait(2, 0));
        Assert.Equal(4, GeneralDefine.ModeDefaultConfig.Length);
    });

    static void WriteTable(params string[] rows)
    {
        Store.WriteTable("FuncConfig", rows.Select(row => row + new string('\t', 5 - row.Count(sign => sign == '\t'))));
        FuncConfigConfig.Init(sync: true);
    }

    [Fact]
    public void One_invalid_cell_affects_only_its_own_setting() => Fresh.Run(static () =>
    {
        WriteTable("TeamReadyTime\tsoon", "MapLine\t\t10_2|20_1\t\t1|x", "QualityEffectConfig\t10\t20\t40", "ActionTime\t10:00|21:30|9|noon|",
            "SkillPlusAttrID\t\t{\"7\":[100,101],\"8\":[100]}",
            "PutInItemPack\t{\"5\":[10],\"2\":[10]}", "NpcPosOffset\t{\"3001\":[1.5,2]}", "ItemEquipmentEffectItem\t{\"30\":[7,[20,29]]}",
            "BuffToHitEffect\t1|2\t5", "AssistAward\t[1]",
            "DropItemEffectMapID\t{\"2201\":[31190,10010,31190]}");
        var faults = CollectErrors(GeneralDefine.Init);
        Assert.All(["TeamReadyTime", "MapLine", "BuffToHitEffect", "AssistAward", "PlayerMaxLV"],
            key => Assert.Contains(faults, fault => fault.Contains($"\"{key}\"")));
        Assert.DoesNotContain(faults, fault => fault.Contains("QualityEffectConfig") || fault.Contains("NpcDieSetCamera")
            || fault.Contains("NpcPosOffset"));
        Assert.Equal((0, 40), (GeneralDefine.teamReadyTime, GeneralDefine.highQualityEffectCount));
        Assert.Empty(GeneralDefine.neutralMaps);
        Assert.Equal((1, 0), (GeneralDefine.fairyGrabBossMapLines[10], GeneralDefine.fairyGrabBossMapLines[20]));
        Assert.Equal([600, 1290, 540, 0], GeneralDefine.dailyQuestOpenTime);
        Assert.Equal([7, 8], GeneralDefine.GetAttrIdsBySkill(100)!);
        Assert.Equal((5, 2), (GeneralDefine.GetPackTypeByItemType(10), GeneralDefine.GetPackTypeByItemType(11)));
        Assert.Equal(new(1.5f, 0, 2), GeneralDefine.NpcPosOffset[3001]);
        Assert.Equal([31190, 10010], GeneralDefine.DropItemEffectMapID[2201]);
        Assert.Equal([[7], [20, 29]], GeneralDefine.customDropEffect[30]);
    });
}
