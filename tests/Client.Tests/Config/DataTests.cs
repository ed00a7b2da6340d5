using System.Text.RegularExpressions;

namespace Client.Tests.Config;

/// <summary>Table rows refer to other rows, pictures, sounds and texts. Every reference must exist.</summary>
public class DataTests
{
    /// <summary>All names that exist, by table or kind of asset.</summary>
    static readonly Dictionary<string, Lazy<HashSet<string>>> knownNames = new()
    {
        ["glyph"] = new(static () => [.. AssetFolder.ReadLines("ui/look/glyphs.txt").Where(static line => line is not ("" or ['#', ..])).Select(static line => line.Split(' ')[0]),
            .. AssetFolder.ReadXml("ui/look/skins.xml").Elements().Select(static skin => skin.Name.LocalName),
            .. AssetFolder.ReadXml("ui/look/paintings.xml").Elements().Select(static one => one.Name.LocalName)]),
        ["sound"] = new(static () => Files("sounds")), ["effect"] = new(static () => Files("effects")), ["scene"] = new(static () => Files("scenes")),
        ["model"] = new(static () => Files("models")),
        ["first words of a boss"] = new(static () =>
            [.. Rows("TASKINFO").Select(static row => Regex.Match(row[0], "^b([0-9]+)_0$").Groups[1].Value)]),
        // A guide step is named by its file, and refers to a target and a text.
        ["guide step"] = new(static () => [.. AssetFolder.FindFiles("data/config/guides", ".xml").SelectMany(static file => AssetFolder.ReadXml(file).Elements()).Select(static step => (string)step.Attribute("stepId")!)
            .Where(static step => NameExists("Language", "guide_new_" + step) || NameExists("Language", "guide_fun_" + step))]),
    };

    /// <summary>
    /// Columns that contain references, and what they refer to: "Table.Column", or "FuncConfig.Key.Column". Without a pattern the whole cell is a
    /// list of names.
    /// </summary>
    static readonly (string From, string To, string Pattern)[] names =
    [
        ("Icon.sprite", "glyph", "^([^@=]+)"), ("Audio.Folder", "sound", ""), ("Effect.packageName", "effect", ""),
        ("Item.IconKey", "Icon", ""), ("Item.AddSkill1", "Skill", ""), ("Item.AddSkill2", "Skill", ""), ("Item.ChangeOrd", "ModelRes", ""),
        ("Skill.IconName", "Icon", ""), ("Skill.EffectName", "Effect", ""), ("Skill.BuffEffectID", "Effect", ""),
        ("Skill.LearnSkillReq", "Skill", ""), ("SkillClassifing.SkillID", "Skill", ""),
        ("NPC.Skill[1-8]", "Skill", ""), ("NPC.HeadPortrait", "Icon", ""), ("NPC.NPCEffect", "Effect", ""), ("NPC.NPCSpeakID", "Audio", ""),
        ("NPC.Sounds", "Audio", ""), ("ActorShow.Dialogue", "first words of a boss", ""), ("StoryMissions.TaskMusic", "Audio", ""), ("Effect.audio", "Audio", ""),
        ("NPC.MODE", "model", ""), ("JobSetup.BaseEquip", "ModelRes", ""), ("JobSetup.(ComAtkIdList|StopAction|.*SkillList)", "Skill", "([0-9]{5})"),
        ("CreateRole.(un)?selectIcon", "Icon", ""), ("CreateRole.jobName", "Icon", ""), ("CreateRole.spirit.*", "Icon", ""),
        ("Realm.Img", "Icon", ""),
        ("Guide.Steps", "guide step", ""), ("FuncOpenLV.Icon", "Icon", ""), ("FunctionForecast.FuncIconKey", "Icon", ""),
        ("FunctionForecast.FuncId", "FuncOpenLV", ""),
        ("Map.MainTaskID", "PyTask", ""), ("MapResources.DataID", "Map", "([0-9]{5})"), ("MapResources.Music", "Audio", ""),
        ("MapResources.MapResources", "scene", ""),
        ("SysInfo.sound", "Audio", ""), ("SysInfo.effect", "Effect", ""), ("Weather.EffectIds", "Effect", ""), ("Weather.MapId", "Map", ""),
        ("PyTask.name", "TASKINFO", ""), ("PyTask.npcId", "NPC", ""), ("PyTask.(rewardList|infoList)", "TASKINFO", "\"([a-z]*[0-9]+_?[0-9]*)\"[,}]"),
        ("PyTask.lightList", "NPC", "\"([0-9]{5})\""),
        ("(TASKINFO|SysInfo|Language)..*", "NPC", "movenpc=([0-9]+)"), ("(TASKINFO|SysInfo|Language)..*", "Item", "info=item id=([0-9]+)"),
        ("(TASKINFO|SysInfo|Language)..*", "Icon", "<Img img=([^ /]+)"),
        ("FuncConfig.(Job[12]Head|PropertyIcon|MuneKado.*Head).Num.*", "Icon", "([A-Z][a-zA-Z]+_?[A-Za-z0-9]*)"),
        // These cells are split at each underscore, so the icons' keys can't contain one.
        ("FuncConfig.(IceCrystalVeinIcon|GuardianOverDueImg).Num.*", "Icon", "[0-9]+_([^_|]+)"),
        ("FuncConfig.(.*TaskType|.*MissionType)..*2", "Language", ""),
        ("FuncConfig.(JobFitterSkill|QuickJobSkill.|XpSkillID|PassiveSkillShow|SkillPlusAttrID).Num.*", "Skill", "([0-9]{5})"),
        ("FuncConfig.SignInPromoteSkill.Num.*", "Skill", "([0-9]+)"),
        ("FuncConfig.(MoneyDisplayModel|TransportPay|AutoOn.*|ShareGameReward).Num.*", "Item", "(?<![0-9])(2[0-9]{3})(?![0-9])"),
        ("FuncConfig.(KillEffects|BuffToHitEffect..*2)", "Effect", ""),
        ("FuncConfig.PreloadSkillEffect.Num.*", "Skill", ""), ("FuncConfig.AutoOnHookMap.Num.*", "Map", ""),
    ];

    static HashSet<string> Files(string folder) =>
        [.. AssetFolder.FindFiles(folder, ".xml").Concat(AssetFolder.FindFiles(folder, ".wav")).Select(static file => Path.GetFileNameWithoutExtension(file))];
    static bool NameExists(string target, string name) =>
        (knownNames.TryGetValue(target, out var found) ? found
            : knownNames[target] = new(() => [.. Rows(target).Select(static row => row[0])])).Value.Contains(name);
    static IEnumerable<string[]> Rows(string table) => Lines(table).Skip(3).Select(static line => line.Split('\t'));
    static IEnumerable<string> Lines(string table) => TableText.ReadLines(Path.Combine(StoreRoots.Assets, "config", table + ".txt"));

    /// <summary>The name of a picture or sound is in the column after the one with its pack.</summary>
    static string GetName(string[] row, int column, string target) => row[target is "sound" or "effect" ? column + 1 : column];

    [Fact]
    public void Every_reference_in_a_table_exists()
    {
        var rules = names.Select(static rule => (Place: new Regex($"^{rule.From}$"), rule)).ToArray();
        (string, string, string)[] RulesOf(string place) => [.. rules.Where(one => one.Place.IsMatch(place)).Select(static one => one.rule)];

        // In FuncConfig the meaning of a column differs from row to row. In all other tables it is the same for the whole column.
        var missing = from table in TableList.All
                      let columns = Lines(table).First().Split('\t')
                      let rulesOfTable = columns.Select(column => table == "FuncConfig" ? [] : RulesOf($"{table}.{column}")).ToArray()
                      from row in Rows(table)
                      from column in Enumerable.Range(0, columns.Length)
                      let place = table == "FuncConfig" ? $"{table}.{row[0]}.{columns[column]}" : $"{table}.{columns[column]}"
                      from (string From, string To, string Pattern) rule in table == "FuncConfig" ? RulesOf(place) : rulesOfTable[column]
                      from Match one in Regex.Matches(GetName(row, column, rule.To), rule.Pattern == "" ? "([^|]+)" : rule.Pattern)
                      let name = one.Groups[1].Value
                      where name != "0" && !NameExists(rule.To, name)
                      select $"{rule.To} {name}, which {place} of {row[0]} names";
        Faults.AssertNone(missing);
    }
}
