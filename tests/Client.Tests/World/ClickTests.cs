using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.World;

/// <summary>When the player clicks on an object, the hero walks there, and the button for gathering is for this object.</summary>
public class ClickTests
{
    static GA_Hero Hero => PlayerDatas.Instance.hero!;

    [Fact]
    public void The_player_gathers_the_object_on_which_he_has_clicked() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(20);
        NewBieCenter.Instance.CompleteAllGuides();
        HeroControl.Instance.PauseQuests();
        player.Play.Wait(2);
        var (home, id) = (Hero.Pos, 1_500_000_000u);
        List<uint> gathered = [];
        NPCInteractProcessor.s_NpcInteractEvent += (_, _, clicked) => gathered.Add(clicked);
        List<string> wrong = [];
        int[] kinds = [.. NPCConfig.GetValues().Where(static row => row.NPCType is (int)E_NpcType.Flag or (int)E_NpcType.Collect
            && row.NPCID != GeneralDefine.GatherSoulDZ && TaskModel.Instance.IsGather(row.NPCID)).Select(static row => row.NPCID)];
        foreach (int kind in kinds)
        {
            var clicked = Click(kind);
            player.Play.Wait(2).Key(Key.F).Wait(1);
            if (!gathered.SequenceEqual([clicked])) wrong.Add($"{kind}: {gathered.Count} gathered, {Hero.State}");
        }
        Assert.True(wrong.Count == 0, $"{kinds.Length} kinds\n{string.Join('\n', wrong)}");

        // Another object of its kind is nearer to the hero.
        uint Click(int kind)
        {
            Hero.StopAll();
            Hero.Pos = home;
            for (uint old = id - 1; old <= id; old++) TestClient.Receive(new H0407_tagNPCDisappear { NPCID = [old] });
            gathered.Clear();
            Show(kind, 6.5f);
            var clicked = Show(kind, 8);
            player.Play.Wait(0.3);
            clicked.OnClick();
            return clicked.ServerInstID;
        }

        GA_NpcCollect Show(int kind, float distance)
        {
            var (x, y) = UserInputHandler.ToServerCell(home + new Vector3(distance, 0, 0));
            TestClient.Receive(new H0406_tagNPCAppear
            {
                ObjID = ++id, NPCID = (uint)kind, NPCHP = 1, MaxHP = 1, CurLV = 1, PosX = x, PosY = y, Speed = 500,
            });
            return (GA_NpcCollect)GAMgr.Instance.GetBySID(id)!;
        }
    });
}
