namespace Vexal.UI;

/// <summary>Damage ranking of a dungeon with many players, and the hero's own row.</summary>
public class DungeonRankBehaviour : Component
{
    List<Label> playerNameTexts = [], valueTexts = [];
    Label? mineRankText, mineNameText;
    Label mineValueText;
    int currentDugeonId;

    static DungeonModel Model => DungeonModel.Instance;

    public void Init(int mapID)
    {
        currentDugeonId = mapID;
        SetMineInfo(0, 0);
        SetDefault();
        Draw();
    }

    public void SetDefault()
    {
        for (int i = 0; i < playerNameTexts.Count; i++) WriteRow(i, "", "");
    }

    void WriteRow(int row, string name, string value)
    {
        (playerNameTexts[row].Text, valueTexts[row].Text) = (name, value);
        playerNameTexts[row].At.Parent!.Owner.Active = name.Length > 0;
    }

    protected override void OnEnabled()
    {
        Model.updateMissionEvent += Draw;
        Draw();
    }

    protected override void OnDisabled() => Model.updateMissionEvent -= Draw;

    void Draw()
    {
        if (currentDugeonId is not (MapIds.GuardSky or MapIds.SablecrestBoss or MapIds.DemonJar)) return;
        string heroName = UIHelper.ServerStringTrim(PlayerDatas.Instance.baseData.PlayerName);
        var filledRows = new HashSet<int>();
        foreach (var hurt in Model.mission.hurtInfo ?? [])
        {
            string name = UIHelper.ServerStringTrim(hurt.playerName ?? "");
            int row = hurt.rank - 1;
            if (row >= 0 && row < playerNameTexts.Count && filledRows.Add(row))
                WriteRow(row, Texts.Escape(name), UIHelper.ReplaceLargeNum(hurt.totalHurt));
            if (name == heroName) SetMineInfo(hurt.rank, hurt.totalHurt);
        }
        for (int i = 0; i < playerNameTexts.Count; i++) if (!filledRows.Contains(i)) WriteRow(i, "", "");
        if (currentDugeonId != MapIds.SablecrestBoss) return;
        if (mineRankText is { } rank) rank.Text = Language.Get("DemonJar16");
        if (mineNameText is { } label) label.Text = "";
    }

    public void SetMineInfo(int rank, long hurt)
    {
        mineValueText.Text = UIHelper.ReplaceLargeNum(hurt);
        if (currentDugeonId == MapIds.SablecrestBoss) return;
        if (mineRankText is { } rankLabel) rankLabel.Text = rank == 0 ? Language.Get("FamilyMatchUnBeOnList") : $"{rank}：";
        if (mineNameText is { } name) name.Text = PlayerDatas.Instance.baseData.PlayerName;
    }
}
