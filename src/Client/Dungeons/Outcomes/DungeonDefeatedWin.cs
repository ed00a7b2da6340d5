using To = JumpUIType;

namespace Vexal.UI;

/// <summary>Result window of a lost fight: how much was missing, and what would make the hero stronger.</summary>
public class DungeonDefeatedWin : DungeonEndWin
{
    /// <summary>
    /// Ways to become stronger. A function of 0 is always open. The red dot shows that there is something to do. The last value is the jump to
    /// the window.
    /// </summary>
    static readonly (string Key, string Icon, int Function, int Redpoint, To Place)[] advices =
    [
        ("Forge", "anvil", 1, 10601, To.StrengthFunc1), ("Gems", "ruby", 2, 10602, To.StrengthFunc3), ("Skills", "flame", 0, 103, To.SkillFunc1),
        ("Companion", "paw", 8, 105, To.PetFunc1), ("Realm", "realm", 12, 114, To.RealmFunc1), ("Bag", "bag", 0, 10201, To.KnapSackFunc1),
    ];

    Label m_NearWords;
    SmoothSlider m_Near;
    PressButton[] m_Advices = [];

    protected override int EndedMap => Model.GetDataMapIdByMapId(MapId);

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        var mission = Model.mission;
        int total = Math.Max(1, mission.npcTotalNeed), done = Math.Clamp(Math.Max(Result.npcTotal, mission.npcTotal), 0, total);
        m_NearWords.Text = Language.Get("Dungeon_LostNear", $"{done * 100 / total}");
        m_Near.ResetValue(done / (float)total);
        // Advice with a red dot comes first.
        var best = advices.Where(IsAvailable).OrderByDescending(static one => HasRedpoint(one.Redpoint)).Take(m_Advices.Length).ToArray();
        for (int i = 0; i < m_Advices.Length; i++)
        {
            m_Advices[i].SetActive(i < best.Length);
            if (i < best.Length) Show(m_Advices[i], best[i]);
        }
    }

    static bool HasRedpoint(int redpoint) => RedpointCenter.Instance.GetRedpointState(redpoint) != RedPointState.None;
    static bool IsAvailable((string Key, string Icon, int Function, int, To Place) one) =>
        one.Function == 0 || FuncOpen.Instance.IsFuncOpen(one.Function);

    static void Show(PressButton advice, (string Key, string Icon, int Function, int Redpoint, To Place) help)
    {
        var card = advice.Owner;
        card.Find("Icon")?.Get<Picture>()?.Override = UILoader.LoadSprite("look", help.Icon);
        SetText("Title", "Advice_" + help.Key);
        SetText("Why", HasRedpoint(help.Redpoint) ? "Advice_Waits" : $"Advice_{help.Key}_Why");
        card.Find("Gain")?.Active = false;
        advice.SetListener(() => WindowJumpMgr.Instance.WindowJumpTo(help.Place));

        void SetText(string child, string key) { if (card.Find(child)?.Get<Label>() is { } label) label.Text = Language.Get(key); }
    }

    protected override void ExitDungeon()
    {
        base.ExitDungeon();
        CloseClick();
    }
}
