namespace Vexal.UI;

/// <summary>A treasure is the hero's from now on. Then it flies to the others.</summary>
public class TreasureNewGotWin : MomentWin
{
    const float Stays = 5;

    Label? m_Name, m_Story, m_SkillName, m_SkillText;
    Picture? m_SkillIcon;
    Box? m_Skill, m_Content;
    FunctionUnlockFlyObjectTarget? m_Corner;
    PropertyBehaviour?[] m_Properties = [];
    float stays;
    FunctionUnlockFlyObject? flies;

    static TreasureModel Model => ModelCenter.Instance.GetModel<TreasureModel>();
    static int Treasure => Model.newGotTreasureId;

    protected override void OnPreOpen()
    {
        (stays, flies) = (Stays, null);
        m_Content.SetActive(true);
        if (!Model.TryGetTreasure(Treasure, out var treasure)) return;
        m_Name.Write(treasure.Row?.Name ?? "");
        m_Story.Write(treasure.Row?.Story ?? "");
        var skill = SkillConfig.Get(treasure.skillId);
        m_Skill.SetActive(skill is not null);
        m_SkillIcon.SetSprite(skill?.IconName ?? "");
        m_SkillName.Write(skill?.SkillName ?? "");
        m_SkillText.Write(skill?.Description ?? "");
        var gives = treasure.treasureStages.Find(static stage => stage.unlockType == TreasureStageUnlock.Property)?.propertyDict;
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < gives?.Count);
            if (i < gives?.Count) m_Properties[i].Live()?.DisplayUpper(gives.GetAt(i).Key, gives.GetAt(i).Value);
        }
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.Below<ModelView>(true) is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(Treasure, stage);
    }

    protected override void LateUpdate()
    {
        if (stays > 0 && (stays -= Clocks.Step) <= 0) GoOn();
    }

    /// <summary>Its icon flies to the button of all treasures; where that isn't seen, to its corner.</summary>
    protected override void GoOn()
    {
        if (flies is not null) return;
        stays = 0;
        if (FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", At) is not { } icon) { CloseClick(); return; }
        flies = icon;
        m_Content.SetActive(false);
        var button = WindowCenter.Instance.Get<MainInterfaceWin>()?.Owner.FindDeep("Container_Treasure");
        var target = button is { ActiveInTree: true } ? button.Below<FunctionUnlockFlyObjectTarget>(true) : null;
        FunctionUnlockFlyObjectTargetCenter.Register(FunctionUnlockType.Treasure, [Treasure], target ?? m_Corner);
        if (Model.TryGetTreasure(Treasure, out var treasure) && treasure.skillId != 0) icon.SetContent(Treasure, treasure.skillId);
        else icon.SetContent(FunctionUnlockType.Treasure, Treasure);
        icon.Begin(CloseClick);
    }

    /// <summary>Whoever hears that the window goes asks whether another treasure waits.</summary>
    protected override void OnPreClose()
    {
        UI3DTreasureExhibition.Instance.Stop();
        flies.Live()?.Owner.Destroy();
        Model.newGotTreasureId = 0;
    }
}

/// <summary>A treasure has learned something new for its owner: the picture of that moment fades, and the new function flies to its button.</summary>
public class TreasureStageUpTriggerWin : Window
{
    const int Kettle = 301;
    const float Fades = 0.5f;

    TexturePicture? m_Picture;
    float left;

    public static Texture? screenShotCut { get; set; }
    static TreasureModel Model => ModelCenter.Instance.GetModel<TreasureModel>();

    protected override void OnActived()
    {
        base.OnActived();
        (Model.treasureStageUpShow, left) = (true, Fades);
        if (m_Picture.Live() is { } picture) picture.Texture = screenShotCut;
    }

    protected override void LateUpdate()
    {
        if (left <= 0) return;
        left -= Clocks.Step;
        if (m_Picture.Live() is { } picture) picture.Colour = new(1, 1, 1, Math.Max(0, left / Fades));
        if (left <= 0) Fly();
    }

    void Fly()
    {
        int function = Model.TryGetTreasure(Kettle, out var kettle) ? kettle.treasureStages.Find(static stage => stage.func != 0)?.func ?? 0 : 0;
        if (function == 0 || FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", At) is not { } icon) { CloseClick(); return; }
        icon.SetContent(FunctionUnlockType.Normal, function);
        icon.Begin(CloseClick);
    }

    protected override void OnAfterClose()
    {
        Model.treasureStageUpShow = false;
        screenShotCut = null;
    }
}

/// <summary>The trail of another treasure begins.</summary>
public class TreasureChapterWin : MomentWin
{
    Label? m_Index, m_Name, m_Text;

    static TreasureModel Model => ModelCenter.Instance.GetModel<TreasureModel>();
    static TaskModel Quests => ModelCenter.Instance.GetModel<TaskModel>();

    protected override void OnPreOpen()
    {
        PlayerDatas.Instance.hero?.StopAll();
        if (TreasureChapterConfig.Get(Model.newChapter) is not { } chapter) return;
        m_Index.Write(Language.Get("Treasure_Chapter", chapter.chapterIndex));
        m_Name.Write(TreasureModel.NameOf(chapter.id));
        m_Text.Write(chapter.description.Replace("<br>", "\n"));
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.Below<ModelView>(true) is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(Model.newChapter, stage);
    }

    protected override void OnPreClose() => UI3DTreasureExhibition.Instance.Stop();
    protected override void OnAfterClose() => Quests.AutomaticTripToTask(Quests.currentMission);
}

/// <summary>The abacus strikes beasts harder from now on.</summary>
public class TreasureRegulusPopWin : Window
{
    const float Stays = 3;

    Label? m_Level, m_Strike;
    float left;

    protected override void OnActived()
    {
        base.OnActived();
        left = Stays;
        int level = ModelCenter.Instance.GetModel<TreasureModel>().vipKillNPCTreasure.level;
        m_Level.Write(Language.Get("Treasure_StrikeLevel", level));
        if (VIPKillNPCConfig.Get(Math.Max(1, level)) is { } row) m_Strike.Write($"+{row.MinAtk} - {row.MaxAtk}");
    }

    protected override void LateUpdate() { if (left > 0 && (left -= Clocks.Step) <= 0) CloseClick(); }
}

/// <summary>What a treasure would do for the hero that comes with a gift.</summary>
public class TreasureEffectWin : Window
{
    TexturePicture? m_Figure;
    Label? m_Name, m_Story, m_Verse, m_FightPower;
    PressButton? m_Close;

    static TreasureEffectModel Model => ModelCenter.Instance.GetModel<TreasureEffectModel>();

    protected override void AddListeners() => m_Close.AddListener(CloseClick);

    protected override void OnActived()
    {
        base.OnActived();
        if (TreasureConfig.Get(Model.treasureId) is not { } row) return;
        if (m_Figure.Live() is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(row.ID, stage);
        m_Name.Write(row.Name);
        m_Story.Write(row.Story);
        m_Verse.Write(FairyTreasureCollect.VerseOf(row.ID));
        m_FightPower.Write($"{Model.GetFightPower(row.ID, row.Verse.Any(static line => line.Contains("{1}")) ? 1 : 2, 1)}");
    }

    protected override void OnPreClose() => UI3DTreasureExhibition.Instance.Stop();
}
