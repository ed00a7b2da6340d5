using Vexal.UI;

namespace Client.Tests;

/// <summary>Windows about players who help each other in dungeons.</summary>
abstract class AssistShow : WindowShow
{
    protected const uint Sweets = 79001, Pass = 10020, Warden = 13016;
    protected static readonly string[] Names = ["Mei of the Ferry", "Old Tanuki Bao", "Salt Sparrow", "Bao", "Wen Three Hats"];

    protected static DungeonAssistModel Help => DungeonAssistModel.Instance;

    protected static void ReceiveHelpRequest() => Help.UpdateAssistInfoByPack(new()
    {
        AssistInfoList = [.. Names.Select(static (name, i) => new HB001_tagGCAssistInfoList.tagAssistInfo
        {
            AssistGUID = "call" + i, PlayerID = (uint)(500 + i), PlayerName = name, Job = 1, LV = 20, MapID = Pass,
            NPCID = i % 2 == 0 ? Warden : 0, ExData = "",
        })],
    });
}

sealed class DungeonAssistPlayerWinShow : AssistShow
{
    public override void Open(string window) => Help.UpdateAssistList(new()
    {
        HelpPlayerList = [.. Names.Select(static (name, i) => new HB207_tagMCHelpBattleList.tagHelpPlayer
        {
            PlayerID = (uint)(500 + i), Name = name, Job = 1, LV = (ushort)(30 + i), FightPower = (uint)(14_000 - 700 * i), Relation = (byte)(i % 3),
            IsNeedGold = (byte)(i == 3 ? 1 : 0),
            ObjID = (uint)(i == 0 ? 70 : 0),
        })],
    });
}

sealed class AssistThanksWinShow : AssistShow
{
    public override void Open(string window) => Help.OnUseAssistThanksGiftPreview(new()
    {
        ItemID = Sweets, MapID = Pass, NPCID = Warden,
        AssistPlayerList = [.. Names.Take(3)
            .Select(static (name, i) =>
                new HB004_tagGCUseAssistThanksGiftPreview.tagAssistPlayer { PlayerID = (uint)(500 + i), PlayerName = name, Job = 1, LV = 30 })],
    });
}

sealed class ReceiveAssistThanksWinShow : AssistShow
{
    public override void Open(string window) =>
        Help.OnGetAssistThanksGiftPreview(new() { ItemID = Sweets, PlayerID = 500, PlayerName = Names[0], Job = 2, LV = 34, MapID = Pass,
            NPCID = Warden });
}

sealed class DungeonAssistWinShow : AssistShow
{
    public override void Open(string window)
    {
        ReceiveHelpRequest();
        base.Open(window);
    }
}

sealed class AssistConfirmwinShow : AssistShow
{
    public override void Open(string window)
    {
        ReceiveHelpRequest();
        (Help.assistGUIDTemp, Help.assistActiveCnt) = ("call0", 10);
        base.Open(window);
    }
}
