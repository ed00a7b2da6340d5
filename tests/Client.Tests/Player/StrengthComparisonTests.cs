using System.Text.Json;
using System.Text.Json.Nodes;
using PracticeWorld;
using Vexal.UI;
using Packs = PracticeWorld.Features.Packs;

namespace Client.Tests;

/// <summary>The player compares his hero's strength with that of another player, function by function.</summary>
public class StrengthComparisonTests
{
    const int TwinId = 77, GuildArts = 5, Elixirs = 15, Set = 9;

    static JsonNode Copy(Hero hero)
    {
        hero.WriteFeatures();
        return JsonNode.Parse(JsonSerializer.Serialize(hero, SavedState.Json))!;
    }

    /// <summary>A hero who has upgraded all slots of his equipment, used elixirs and learned an art of his guild.</summary>
    static Hero Upgrade(Hero hero)
    {
        int[] slots = [.. Packs.GetPack(hero, PackType.Equip).Where(static one => one.Value.Row is { EquipPlace: > 0 and <= 12, LV: >= 3 })
            .Select(static one => one.Key)];
        JsonObject ForEachSlot(string value) =>
            new() { ["Places"] = new JsonObject(slots.Select(slot => KeyValuePair.Create($"{slot}", JsonNode.Parse(value)))) };
        var (json, saved) = (Copy(hero), (JsonObject)Copy(hero)["Features"]!.DeepClone());
        saved["EquipStrengthening.HeroData"] = ForEachSlot("""{ "Level": 7 }""");
        saved["EquipStars.HeroData"] = ForEachSlot("2");
        saved["EquipTraining.HeroData"] = ForEachSlot("""{ "Level": 1, "Values": [3, 4, 5] }""");
        saved["Gems.HeroData"] = ForEachSlot("[3203, 0, 0, 0]");
        saved["Elixirs.HeroData"] = JsonNode.Parse("""{ "Items": { "8101": { "Count": 3 } } }""");
        saved["Vip.HeroData"] = JsonNode.Parse("""{ "Points": 1000000 }""");
        saved["Guilds.LearnedArts"] = JsonNode.Parse("""{ "Arts": { "1": 2 } }""");
        json["Features"] = saved;
        return json.Deserialize<Hero>(SavedState.Json)!;
    }

    /// <summary>The gems, the strengthening and the training of a piece, as its details show them.</summary>
    static string Describe(ItemTipUtility.TipData piece) => JsonSerializer.Serialize(
        new object?[] { piece.gemInfo, piece.strengthenProperty, piece.trainProperty.properties },
        new JsonSerializerOptions { IncludeFields = true });

    [Fact]
    public void A_twin_has_the_same_strength_in_every_function() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(130, prepare: static player =>
        {
            ModelCenter.Instance.Init();
            player.World.RunAndWait(() =>
            {
                var account = player.World.Accounts.GetOrCreate("Ann");
                player.World.ForEachFeature(feature => feature.OnHeroCreated(account.Hero!));
                account.Hero = Upgrade(account.Hero!);
            });
        });
        player.Play.Wait(5);
        player.World.RunAndWait(() =>
        {
            var twin = Copy(player.World.Heroes.First());
            twin["ID"] = TwinId;
            player.World.Accounts.GetOrCreate("Bai").Hero = twin.Deserialize<Hero>(SavedState.Json);
        });
        var model = RoleParticularModel.Instance;
        model.ViewRoleFightPower(TwinId);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ViewFuncPowerWin>(), 5));
        var (data, progress) = (model.GetViewPlayerData(TwinId)!.rolePropData, model.GetViewPlayerData(TwinId)!.rolePlusData);
        foreach (var row in ViewRoleFuncConfig.GetValues())
        {
            var (mine, theirs) = ViewFuncCell.Compare(row.id, row, data, progress);
            Assert.Equal($"{row.compareTip[0]}: {mine}, {model.GetFuncFightPower(row.id)}",
                $"{row.compareTip[0]}: {theirs}, {progress.GetFightPower(row.id)}");
        }
        Assert.Equal(ViewFuncCell.GetTreasureSkillLevels(), progress.totalSkillLevel);
        Assert.True(model.GetFuncFightPower(GuildArts) > 0 && model.GetFuncFightPower(Elixirs) > 0);

        var gear = OtherPlayerEquipModel.Instance;
        gear.ViewPlayerEquip(new(RoleParticularModel.ProfileView, TwinId, data.Job, data.RealmLV, data.VIPLV, 0, 0, Set));
        Assert.True(player.Sees(() => gear.selectedLevel == Set, 5));
        Assert.Equal(EquipFightPower.Instance.CalculatePower(Set), gear.GetFightPoint());
        Assert.Equal(Describe(ItemTipUtility.CreateNormalEquipData(EquipModel.Instance.GetEquip(new(Set, 1)), false)!),
            Describe(ItemTipUtility.CreateCustomEquipData(gear.GetEquipInfo(Set, 1))!));
    });
}
